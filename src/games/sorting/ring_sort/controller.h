// Ring sort: nuts are screwed from bolt to bolt until each bolt holds one colour.
#pragma once
#include "games/sorting/ring_sort/layout.h"
#include "games/sorting/ring_sort/level_loader.h"
#include "games/sorting/ring_sort/nut.h"
#include "games/sorting/ring_sort/saved_game.h"
#include "games/sorting/ring_sort/variants.h"
#include "games/sorting/shared/sort_controller.h"

namespace lumidor::ring_sort {

// Supplies the shared sorting controller with what is particular to this game: its state and how
// it is saved, its levels, its bolts and its hints. The overrides work on the one `state`, so
// replacing it changes level, board and moves together.
class RingSortController : public sorting::SortController {
public:
    // BuildScene sets it before play starts; OnStart needs it in either variant, if only to hide
    // it.
    Ref<PowerButton> unlockPowerButtonAtBottom;  // some players have it instead of the one on the bolt

    RingSortController();
    void OnStart() override;
    void OnUndoButtonTapped() override;
    void SetAltColors(bool on);

private:
    // Made anew on each call, so it carries the difficulty of that moment; don't keep the result
    // across a change of difficulty.
    Variants variants() const { return {*abSettings(), difficultySetting}; }
    void DoAbSettingsInit();

    sorting::Progress& State() override { return state; }
    void MakeNewState(const sorting::Settings& settings) override { state = StateForDiff(settings); }
    std::string SerializeState() const override { return ring_sort::SerializeState(state); }
    void DeserializeState(const std::string& text) override { state = ring_sort::DeserializeState(text); }
    void ForgetChosenLevels() override;

    const sorting::LevelBase& CurrentLevel() const override { return state.currentLevel; }
    bool TakeLevel(int id) override;
    void TakeNextLevel() override;
    void DealBoard(bool isUndoingAll) override;
    void BuildVessel(SceneObject& made) override;
    void LayOut() override;
    Layout GetLayout() const;
    void AddShelves(const Layout& layout);
    void OnScreenResized();

    sorting::Vessel* VesselAt(Vec3 world) override;
    void OnLockedVesselTapped() override;
    void OnUnlockAsked() override { unlockButtonAtBottomToast.OnCorrectEvent(); }
    void ShowToastsOnResume(double hoursSinceSave) override;
    void UpdateUnlockButton() override;
    void OnPlayableFrame() override;

    sorting::HintSearches SearchesForHint() override;
    std::optional<sorting::FullSolutionInf> RememberedSolution() const override;
    void RememberSolution(const sorting::FullSolutionInf& solution) override
    {
        state.rememberedSolution = solution;
    }
    void OnMoveMade() override { state.FollowRememberedSolution(); }
    void OnMoveUndone() override;

    RingSortLevelLoader& LoadLevelLoader();
    void SetCurrentLevel(const RingSortLevel& level);
    // With a HideEveryN of 5, for example, the levels numbered 4, 9 and 14 in `state.level` would
    // hide nuts.
    bool HidesNuts() const { return (state.level + 1) % Variants::HideEveryN == 0; }
    void UpdateButtonsLayout();
    float TapPriority(const sorting::Vessel& bolt, Vec3 world) const;

    StateForDiff state;
    // Bolts keep a reference to this pool and give their nuts back to it, so it has to outlive
    // them.
    NutPool& nutPool = object.With<NutPool>();
    // Empty until LoadLevelLoader() is first called and again after ForgetChosenLevels; go through
    // LoadLevelLoader() to use it.
    std::optional<RingSortLevelLoader> levelLoader;
    SmartToast& nothingMoreToUndoToast =
        CreateSmartToast("noMoreUndo", "No moves to undo!", 7, {.yOffset = -150});
    SmartToast& unlockButtonAtBottomToast =
        CreateSmartToast("unlockButtonAtBottom", "Tap here to unlock the locked bolt!", 7, {.yOffset = -130});
    // Set by OnUndoButtonTapped, spent by OnPlayableFrame and cleared by DealBoard.
    int undosQueued = 0;  // a tap that came while the last move's nuts were still on their way; one at most
    // Restarted by each undo tap that finds a move to take back; it holds back the toast about
    // having none.
    TimerExAppPauses lastSuccessfulUndoTimer;
};

}  // namespace lumidor::ring_sort
