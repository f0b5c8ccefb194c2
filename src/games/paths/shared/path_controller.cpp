/*
 * Runs a round of a line game, from loading a level to the banner that ends it. OnStart connects
 * the sequencer, restores the saved state and loads the level; after that OnFrame feeds the
 * touches in, and the sequencer's callbacks report cells and lifted fingers. A finished stroke,
 * like a restart, ends in OnLinesChanged, which saves and then checks for completion. isDrawing_
 * follows the sequencer's drag and holds back saving, a change of difficulty, hints and restarts.
 */
#include "games/paths/shared/path_controller.h"

#include "foundation/log/timed_log.h"
#include "framework/haptic.h"
#include "gameframework/loaders/new_level_loader.h"
#include "gameframework/widgets/level_banner.h"
#include "gameframework/widgets/power_button.h"
#include "gameframework/widgets/toasts_at_bottom.h"
#include "models/ab_settings.h"
#include "models/debug_options.h"
#include "platform/draw/screen.h"
#include "ui/smart_toast.h"
#include "ui/touch/touch_extensions.h"

namespace lumidor::paths {
namespace {

constexpr Vec2 boardAt{0, 88}, hintAt{0, -655};  // with room for a toast below it
constexpr int longestTapMs = 149;

}  // namespace

// Has to run before OnStart, which points a toast at the hint button and, through LoadLevel, sets
// its number. CheckForCompletion needs the banner made here.
SceneObject& PathController::AddBoard(SceneObject& canvas, Tint tint)
{
    auto& board = canvas.Add("Board", {.at = boardAt});
    hintButton = AddPowerButton(canvas, "Hint", {.icon = "hint", .radius = 62}, {.at = hintAt},
                                [this] { OnHintClick(); });
    nextLevelPopup_ = canvas.Add("Banner").With<LevelBanner>(tint);
    object.With<ToastsAtBottom>();
    return board;
}

// --- starting and loading ---------------------------------------------------------------------------

void PathController::OnStart()
{
    PrefixedLogWithTimer log("OnStart");
    LevelControllerExt::OnStart();
    options_ = DoAbSettingsInit();
    ConnectSequencer();
    if (options_.showRestartButton)
        ActivateRestartButton(
            {}, [this] { OnRestartButtonTapped(); }, [] {});
    // Comes before LoadLevel, which already uses hintToast_.
    CreateToasts();

    LoadState();
    // With true, ResetProgress leaves the loading to the LoadLevel below.
    if (PendingProgressReset(true)) ResetProgress(true);
    LoadLevel(false);

    if (JustShowedBetweenLevelAd() && Enforce::GreaterThan(Level(), 0))
        DoAfterDelay(0.25f, [this] { TriggerLevelUpAnimation(); });
    for (const char* category : {"Settings", "Current Level", "Overall Progress"})
        DebugOptions::CreateCategory(category);
    // Asked only now, because the lines of a resumed round are there only after loading.
    if (options_.showRestartToastOnStart && restartToast_->NumShows() == 0 && HaveAnyLinesReally())
        restartToast_->JustShowToast();
}

void PathController::ConnectSequencer()
{
    auto& sequencer = Board().sequencer;
    sequencer.isTouching = [this](Vec2i tile, Vec2 world, float) {
        return IsTouching(tile, Board().FingerAt(world));
    };
    sequencer.onSelected = [this](Vec2i tile) {
        Haptic::TrulyLightFeedback();
        OnSelected(tile);
        OnSelectionChanged();
    };
    // The end of a touch is left to onTouchEnded, which deals with the whole selection at once.
    sequencer.onDeselected = [this](Vec2i, bool isTouchEnd) {
        if (!isTouchEnd) OnSelectionChanged();
    };
    sequencer.onDeselectedMultiple = [this](const Path&) { OnSelectionChanged(); };
    sequencer.onTouchEnded = [this] { OnTouchEnded(); };
}

void PathController::CreateToasts()
{
    dragToast = CreateSmartToast("dragFinger", texts_.howToDraw, 6);
    hintToast_ = CreateSmartToast("hint", texts_.whatHintsDo, 6);
    hintToast_->PointAt(hintButton.get(), PointDir::DownRight);
    restartToast_ = CreateSmartToast("restart", "Tap here to reset the puzzle back to the beginning position",
                                     7, {.yOffset = 150});
    restartToast_->PointAt(RestartButton(), PointDir::UpRight);
}

void PathController::LoadState()
{
    auto write = [this] {
        // Moves the time since the last write into the total and restarts the timer, so that
        // repeated saves count no time twice.
        State().timeSoFarOnThisPuzzleMs += puzzleTimer_.GetMsAndReset();
        return WriteState();
    };
    // After a change of difficulty the old round is still in place, and nothing of it may carry
    // over into the new one. The key contains the difficulty, so each has its own save.
    ClearState();
    KeepSaved({.key = Format("{0}_{1}", texts_.game, difficultySetting),
               .write = write,
               .read = [this](auto& text) { ReadState(text); },
               .isAtRest = [this] { return !isDrawing_; }});
}

void PathController::LoadLevel(bool needToGetNext)
{
    PrefixedLogWithTimer log(Format("{0}.LoadLevel(#LOAD)", texts_.logName));
    log.Info(Format("needToGetNext:{0}", needToGetNext));
    UpdateLevel(Level() + 1, false);
    hintToast_->OnLevelStartForStuckConsideration();
    // A round is resumed only if the state holds a level and nobody asked for the next. It then
    // keeps its time and its hints.
    bool isNew = needToGetNext || !HasLevel();
    if (isNew) {
        ChooseLevel();
        State().timeSoFarOnThisPuzzleMs = State().hintsUsed = 0;
    }
    ShowLevel();
    isDrawing_ = false;
    // Must come before Save, whose `write` adds the timer's reading to the total; otherwise time
    // from the previous level would count towards the new one.
    puzzleTimer_.Reset();
    UpdateHintButton(false);
    UpdateRestartButton();
    if (isNew) {
        Save();
        TrackLevelStart();
    } else {
        TrackLevelResume();
        // A resumed round may be complete already, as when the game was left while the banner was
        // up: OnLinesChanged saves before it checks.
        DoAfterDelay(0.2f, [this] { CheckForCompletion(); });
    }
}

void PathController::ResetProgress(bool doingResetFromMinigameSettings)
{
    auto& loader = LoadLevelLoader();
    Log::Info(Format("Resetting user progress for diff:{0}, diffCurve:{1}!", difficultySetting,
                     loader.DiffCurve()));
    loader.ResetProgressForDiff();
    ClearState();
    // The state has just been cleared, so the caller either loads a level itself or gets a new one
    // here.
    if (!doingResetFromMinigameSettings) LoadLevel(true);
}

void PathController::SwitchDifficulty()
{
    // Saving and tracking need the old round, so both come before LoadState clears it.
    Save();
    TrackLevelQuit();
    LoadState();
    LoadLevel(false);
}

// --- drawing ----------------------------------------------------------------------------------------

void PathController::OnFrame()
{
    if (!HasLevel()) return;
    // A canvas 1080 wide gives just boardRoom; one of 1200 adds 120 to the width. The height stays
    // the same.
    Board().SetRoom(boardRoom + Vec2{Screen::CanvasSize().x - 1080, 0});
    if (canTap()) {
        CheckStuck();
        // Not during a stroke, as the switch replaces the whole round.
        if (!isDrawing_ && CheckForDifficultyChange()) SwitchDifficulty();
        FollowFinger();
    } else {
        CommitDrag();  // a popup may have opened during a drag
    }
    Board().UpdateFingerCircle();
}

void PathController::CheckStuck()
{
    if (!stuckCheckTimer_.Finished()) return;
    stuckCheckTimer_.Reset();
    // A player who has used a hint knows the button.
    hintToast_->OnTickForStuckConsideration(std::min(1.f, Stuckness() - (State().hintsUsed >= 1 ? 5 : 0)));
}

void PathController::FollowFinger()
{
    // Read before CheckTouches, which may end the drag and so run OnTouchEnded, where isDrawing_
    // is cleared.
    bool wasDrawing = isDrawing_;
    CheckTouches();
    isDrawing_ = Board().sequencer.InDrag();
    // The sequencer reports only touches that drew a line.
    auto endsOnBoard = [](auto& touch) { return touch.IsOver() && !TouchExtensions::IsOverUI(touch); };
    // The test of wasDrawing keeps the end of a drag from being handled a second time here.
    if (!wasDrawing && !isDrawing_ && std::ranges::any_of(Input::Touches(), endsOnBoard)) OnTouchEnded();
    if (isDrawing_) UpdateRestartButton();
}

void PathController::OnTouchEnded()
{
    auto& sequencer = Board().sequencer;
    // Empties the sequencer's selection before the game handles the stroke, so that code which
    // looks there no longer finds the finished line.
    Path selection = std::exchange(sequencer.selectedObjs, {});
    isDrawing_ = false;
    bool wasUnderstood = OnTouchEndedInner(selection);
    // Two cells or more make a line. A touch that drew none and wasn't understood counts as
    // confusion only up to 149 ms; a longer press tells nothing.
    if (selection.size() > 1) {
        dragToast->OnCorrectEvent();
        hintToast_->OnCorrectInputForStuckConsideration();
    } else if (!wasUnderstood && sequencer.timeSinceLastTouchBeginTimer.Ms() <= longestTapMs) {
        dragToast->OnConfusedInputEvent();
    }
    // A stroke of a single cell is saved too, but a tap without any effect is not.
    if (wasUnderstood || !selection.empty()) OnLinesChanged();
}

// Commits the line being drawn, as if the finger had lifted.
void PathController::CommitDrag()
{
    if (!Board().sequencer.InDrag()) return;
    OnTouchEnded();
    // Comes last, because OnTouchEnded still reads the selection and the touch timer from the
    // sequencer.
    Board().sequencer.Reset();
}

void PathController::OnLinesChanged()
{
    UpdateRestartButton();
    // Saved before the check, so that a finished board is kept even if the game closes during the
    // celebration.
    Save();
    CheckForCompletion();
}

// --- the buttons ------------------------------------------------------------------------------------

bool PathController::IsFingerBusy()
{
    // Counts a finger anywhere on the screen, even one that draws nothing.
    return isDrawing_ || std::ranges::any_of(Input::Touches(), [](auto& touch) { return !touch.IsOver(); });
}

void PathController::OnHintClick()
{
    // HintWaitsForFingers decides whether any finger on the screen holds the hint back, or only
    // one that is drawing.
    if (!canTap() || (HintWaitsForFingers() ? IsFingerBusy() : isDrawing_)) return;
    dragToast->OnCorrectEvent();
    OnPowerUpButtonClick({.button = hintButton,
                          .reason = RewardedAdReason::Hint,
                          .givePowerUp = [this](auto onGaveHint) { GiveHintIfNeeded(std::move(onGaveHint)); },
                          .freeUses = &State().numHintsRemaining});
}

// The hint for a video comes some time after its tap, so the player may be drawing again.
void PathController::GiveHintIfNeeded(PowerUpUse::Consume onGaveHint)
{
    CommitDrag();
    // Committing the line may just have solved the level. Then no hint is given and onGaveHint
    // isn't passed on.
    if (!IsComplete()) GiveHint(std::move(onGaveHint));
}

void PathController::UpdateHintButton(bool justGotAHint)
{
    hintButton->SetNumber(State().numHintsRemaining, justGotAHint);
}

void PathController::OnRestartButtonTapped()
{
    if (!canTap() || IsFingerBusy()) return;
    Restart();
    Haptic::LightFeedback();
}

void PathController::Restart()
{
    // Drops the line being drawn instead of committing it, so that nothing of it returns after
    // ClearLines.
    Board().sequencer.Reset();
    isDrawing_ = false;
    ClearLines();
    OnLinesChanged();
}

void PathController::UpdateRestartButton()
{
    // Grey while there is nothing to take back: a selection of one cell isn't a line yet.
    if (options_.greyRestartButton) SetRestartButtonGreyed(Selection().size() < 2 && !HaveAnyLinesReally());
}

// --- the next level ---------------------------------------------------------------------------------

void PathController::CheckForCompletion()
{
    // Both a stroke and the delayed check after a resume lead here; IsDue keeps one solved level
    // from being counted twice.
    if (!IsComplete() || nextLevelPopup_->IsDue()) return;
    TrackLevelSuccess();
    // Lifted in OnNextLevelPopupComplete, when the banner is done.
    Block(Celebrating);
    nextLevelPopup_->Show(DoLevelComplete(), [this] { OnNextLevelPopupComplete(); });
}

void PathController::OnNextLevelPopupComplete()
{
    // The new level is in place before the block is lifted and an ad may appear.
    NextLevel();
    Unblock(Celebrating);
    ShowBetweenLevelsInterstitialMaybe(0, true);
}

void PathController::PlayWinSound()
{
    // For values from 0 to 1 the pitch lies between 1.1 and 0.75, so that repeated wins don't
    // sound alike.
    PlayAudio(winSound, {.pitch = 1.1f - 0.35f * Random::Effects().Value()});
    DoAfterDelay(0.2f, Haptic::HeavyFeedback);
}

void PathController::NextLevel()
{
    // The state moves on first, so that the save in LoadLevel includes its changes. The result
    // tells whether to show a gained hint.
    if (State().NextLevel(options_.hintEveryMaxAdd)) UpdateHintButton(true);
    LoadLevel(true);
}

// --- reports ----------------------------------------------------------------------------------------

Json PathController::GetGeneralTrackingInfo(bool isStart)
{
    Json info;
    info.Set("game", texts_.game).Set("level_id", LevelHash()).Set("level_n", Level());
    // At the start both figures would be zero or left from before, so only later reports have
    // them. The time is sent in seconds: 90500 ms becomes 90.5.
    if (!isStart) {
        info.Set("play_time_total", float(TimeSoFarOnThisPuzzle()) / 1000);
        info.Set("hints_used", State().hintsUsed);
    }
    if (abSettings()) abSettings()->AddToExtraInf(info, false);
    return info;
}

std::string PathController::DescribeState()
{
    return State().ToString() + "\n" + DescribeRound();
}

}  // namespace lumidor::paths
