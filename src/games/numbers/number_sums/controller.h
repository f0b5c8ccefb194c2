// Plays number sums: level after level, with three lives for each.
#pragma once
#include "games/numbers/number_sums/coach.h"
#include "games/numbers/number_sums/saved_game.h"

namespace lumidor {
class IconSwitch;
class LevelBanner;
class LivesView;
class PopupWords;
}  // namespace lumidor

namespace lumidor::number_sums {

enum class AutoFinishMode { disabled, enable };
enum class AutoFinishAnimationStyle { NoAnimation, AllAtOnce, Stagered };

class NumberSumsController : public LevelControllerExt {
public:
    // Set by the scene.
    Ref<NumberCellsGridController> view;
    Ref<LivesView> livesView;
    Ref<IconSwitch> toggle;
    Ref<SceneObject> toggleHint;
    Ref<PowerButton> hintButton;
    Ref<PopupWords> levelCompletePopup;
    Ref<LevelBanner> nextLevelPopup;
    AutoFinishAnimationStyle autoFinishAnimationStyle = AutoFinishAnimationStyle::Stagered;

    void OnStart() override;
    bool CanRestart() override { return true; }
    bool CanRestartRightNow() override { return !isCelebrating_; }
    void Restart() override;
    void GameIsAboutToExit() override;
    bool HasBanners() override { return true; }
    int Level() override { return game_.currentLevel; }
    Json GetGeneralTrackingInfo(bool isStart) override;
    std::string DescribeState() override;

    void HandleTap(Vec3 world);
    void HandleLongPress(Vec3 world);  // uses the other tool
    void HandleHintPowerButtonTap();
    const SavedGame& Progress() const { return game_; }
    std::int64_t GetCurrentLevelHash() const { return game_.currentLevelHash; }

    Variants variants() const { return {*abSettings(), difficultySetting}; }
    void ApplyAbSettings();  // after a change of them

    // --- for games to come ---
    // Until the game is left, instead of what the player chose.
    void SetAutoFinishMode(AutoFinishMode mode, bool alsoAutoErase);
    int GetCurrentLevelId() const { return game_.currentLevelId; }
    void JumpForwardLevelBy(int levels) { JumpTo(std::max(0, Level() + levels)); }
    void LoadPrevLevel();  // before the first comes the last
    void LoadFirstLevel() { JumpTo(0); }
    void ForceResetState();  // the level's number, id, hash, time and hints used; the board stays

private:
    enum Reason { AfterWrongAction = 1, Celebrating };

    void DoAbSettingsInit();
    void ReadOptions();
    void LoadState();
    void SaveState();
    NumberSumsLevelLoader& EnsureLevelLoaderLoaded();
    void LoadLevel(int index);
    void JumpTo(int index);
    int LevelOfDamagedSave(const std::string& text);
    void ShowBoard();
    std::int64_t GetTotalTimeInLevelMs() const { return puzzleTimer_.Ms() + game_.timeSoFarOnThisPuzzleMs; }

    NumberSumsAction ActionSelected() const;
    void Act(Vec2i at, NumberSumsAction action, bool isLongPress, bool isHint);
    void ShowSolved(Vec2i at, bool isAutomatic);
    void WrongActionPerformed(Vec2i at);
    void SetLives(int lives);
    void IncreaseLives() { SetLives(game_.lives + 1); }
    void DecreaseLives() { SetLives(game_.lives - 1); }
    void CheckLives();
    void HandleHintRequested();
    void PerformHint(std::optional<StrategyInfo> move);  // a copy: the move replaces the coach's
    void DoRandomSolveMove();
    void CheckGoal();
    void HandleOnWin(bool isAutoWin);
    Routine PerformGameCompleteCelebration(bool isAutoWin);
    Routine PerformAutoAction(NumberSumsAction action);
    void LoadNextLevel();

    SavedGame game_;
    std::optional<StateLoader> stateLoader_;
    std::optional<NumberSumsLevelLoader> levelLoader_;
    Ref<Coach> coach_;
    TimerExcludingAppPauses puzzleTimer_;
    AutoFinishMode autoFinishMode_ = AutoFinishMode::disabled;
    bool autoFinishModeAlsoAutoErase_ = false;
    bool isCelebrating_ = false;
};

}  // namespace lumidor::number_sums
