// Water sort: liquid is poured from bottle to bottle until each holds one colour.
#pragma once
#include "games/sorting/shared/sort_controller.h"
#include "games/sorting/water_sort/level_loader.h"
#include "games/sorting/water_sort/saved_game.h"
#include "games/sorting/water_sort/variants.h"

namespace lumidor::water_sort {

// Joins the shared sorting controller to the levels, saved state and variants of this game. The
// base class calls the overrides, and these work on one `state`, which holds the level, the board
// and the progress together. The loader is made on first use and can be thrown away to start
// afresh.
class WaterSortController : public sorting::SortController {
public:
    // On the unlock button: one for each number of open segments.
    std::vector<Ref<SceneObject>> unlockBottlePowerButtonIconFills;

    WaterSortController();
    void OnStart() override;
    void OnUndoButtonTapped() override;
    void SetUsePennickColors(bool on);

private:
    // Made anew for each call, so it follows a change of difficultySetting.
    Variants variants() const { return {*abSettings(), difficultySetting}; }
    void DoAbSettingsInit();

    sorting::Progress& State() override { return state; }
    void MakeNewState(const sorting::Settings& settings) override { state = StateForDiff(settings); }
    std::string SerializeState() const override { return water_sort::SerializeState(state); }
    void DeserializeState(const std::string& text) override { state = water_sort::DeserializeState(text); }
    void ForgetChosenLevels() override;

    const sorting::LevelBase& CurrentLevel() const override { return state.currentLevel; }
    bool TakeLevel(int id) override;
    void TakeNextLevel() override;
    void DealBoard(bool isUndoingAll) override;
    void BuildVessel(SceneObject& made) override;
    void LayOut() override;

    sorting::Vessel* VesselAt(Vec3 world) override;
    void UpdateUnlockButton() override;
    bool IsWon() override;
    void ShowToastsOnResume(double hoursSinceSave) override;
    sorting::HintSearches SearchesForHint() override;

    WaterSortLevelLoader& LoadLevelLoader();
    // Levels count from 0: with HideEveryN() at 5, levels 4, 9 and 14 hide their colours. It must
    // not return 0, as it is the divisor.
    bool HidesColors() const { return (state.level + 1) % variants().HideEveryN() == 0; }

    // State() and CurrentLevel() return references into this object, so what they refer to changes
    // when a level is taken or a save is read.
    StateForDiff state;
    std::optional<WaterSortLevelLoader> levelLoader;
};

}  // namespace lumidor::water_sort
