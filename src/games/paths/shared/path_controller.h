// The level flow of both games: choose or restore a level, take input until it is solved, play the win
// animation, load the next. There is no losing, and each difficulty has its own saved game.
#pragma once
#include "gameframework/controller/level_controller_ext.h"
#include "gameframework/widgets/countdown_timer.h"
#include "games/paths/shared/board_view.h"
#include "games/paths/shared/progress.h"

namespace lumidor {
class LevelBanner;
class LevelLoader;
}  // namespace lumidor

namespace lumidor::paths {

class PathController : public LevelControllerExt {
public:
    static constexpr Vec2 boardRoom{980, 1260};

    // The board's object, with the hint button and the banner around it.
    SceneObject& AddBoard(SceneObject& canvas, Tint tint);

    void OnStart() override;
    void OnFrame() override;
    bool CanRestart() override { return true; }
    void Restart() override;  // of this level
    void GameIsAboutToExit() override { TrackLevelQuit(); }
    int Level() override { return State().level; }
    Json GetGeneralTrackingInfo(bool isStart) override;
    std::string DescribeState() override;

protected:
    enum Reason { GivingHint = 1, Celebrating = 2 };
    static constexpr const char *pianoSound = "note_piano_c", *winSound = "win";

    struct Texts {
        const char* game;  // in keys and events
        const char* logName;
        const char *howToDraw, *whatHintsDo;
    };
    struct Options {
        bool showRestartButton = true, greyRestartButton = true, showRestartToastOnStart = true;
        bool hintEveryMaxAdd = false;
    };
    explicit PathController(const Texts& texts) : texts_(texts) {}

    // --- what a game supplies -----------------------------------------------------------------------
    virtual Options DoAbSettingsInit() = 0;
    virtual void CreateToasts();  // an override adds its own
    virtual BoardView& Board() = 0;
    virtual LevelLoader& LoadLevelLoader() = 0;

    virtual Progress& State() = 0;
    virtual void ClearState() = 0;
    virtual std::string WriteState() const = 0;
    virtual void ReadState(const std::string& text) = 0;

    virtual bool HasLevel() const = 0;
    virtual void ChooseLevel() = 0;  // for Level()
    virtual void ShowLevel() = 0;
    virtual std::int64_t LevelHash() const = 0;
    virtual std::string DescribeRound() const = 0;

    virtual void CheckTouches() = 0;                       // runs the sequencer for one frame
    virtual bool IsTouching(Vec2i tile, Vec2 finger) = 0;  // the finger is in cells
    virtual void OnSelected(Vec2i tile) = 0;
    virtual void OnSelectionChanged() = 0;  // after OnSelected too
    // `selection` is the drawn line, and may be empty. Returns whether the game gave the touch a meaning of
    // its own.
    virtual bool OnTouchEndedInner(const Path& selection) = 0;
    virtual bool HaveAnyLinesReally() const = 0;  // that a restart would remove
    virtual void ClearLines() = 0;
    virtual float Stuckness() const = 0;
    virtual bool HintWaitsForFingers() const { return false; }  // also for those that draw nothing
    virtual void GiveHint(PowerUpUse::Consume onGaveHint) = 0;
    virtual bool IsComplete() const = 0;
    virtual float DoLevelComplete() = 0;  // returns the seconds until the banner

    // --- what it may call ---------------------------------------------------------------------------
    const Path& Selection() { return Board().sequencer.selectedObjs; }
    void OnLinesChanged();  // saves, and goes on to the next level when this one is solved
    void PlayWinSound();
    void ResetProgress(bool doingResetFromMinigameSettings);

    Ref<PowerButton> hintButton;
    Ref<SmartToast> dragToast;

private:
    void ConnectSequencer();
    void LoadState();
    void LoadLevel(bool needToGetNext);
    void SwitchDifficulty();
    void CheckStuck();
    void FollowFinger();
    void OnTouchEnded();
    void CommitDrag();
    bool IsFingerBusy();
    void OnHintClick();
    void GiveHintIfNeeded(PowerUpUse::Consume onGaveHint);
    void UpdateHintButton(bool justGotAHint);
    void OnRestartButtonTapped();
    void UpdateRestartButton();
    void CheckForCompletion();
    void OnNextLevelPopupComplete();
    void NextLevel();
    std::int64_t TimeSoFarOnThisPuzzle() { return State().timeSoFarOnThisPuzzleMs + puzzleTimer_.Ms(); }

    Texts texts_;
    Ref<SmartToast> hintToast_, restartToast_;
    Options options_;
    Ref<LevelBanner> nextLevelPopup_;
    TimerExcludingAppPauses puzzleTimer_;  // on this level since the last save
    CountdownTimer<TimerExcludingAppPauses> stuckCheckTimer_{250};
    bool isDrawing_ = false;  // kept here, because the board is gone before the last save
};

}  // namespace lumidor::paths
