/*
 * Runs the game on three levels: round_ holds the position, boardView shows it, and state_ decides
 * when input counts. A swipe goes through LookForSwipe and OnSwipe to Shift, which changes and
 * saves the round at once and lets the view catch up; OnMoved then opens input again or ends the
 * game. Undo takes the same course through DoUndo and OnUndone, while doingUndo_ holds off
 * restarting and closing. OnStart has to come first, as it creates gameState_ and the toasts that
 * the other methods use without a check.
 */
#include "games/numbers/merge_2048/controller.h"

#include "foundation/log/enforce.h"
#include "foundation/log/log.h"
#include "foundation/log/timed_log.h"
#include "foundation/text/format.h"
#include "framework/haptic.h"
#include "gameframework/widgets/power_button.h"
#include "games/numbers/merge_2048/variants.h"
#include "models/ab_settings.h"
#include "models/debug_options.h"
#include "ui/touch/swipe_detector.h"
#include "ui/touch/touch_extensions.h"

namespace lumidor::merge_2048 {
namespace {

constexpr float secondsBeforeResult = 0.75f;
constexpr const char *slideSound = "slide", *mergeSound = "merge", *undoSound = "undo",
                     *newHighSound = "new_high";

struct Settings {
    int numUndos;  // free ones in each game
    int winScore;  // the tile to aim for; reaching it doesn't end the game
};
constexpr Settings easySettings{2, 1024}, mediumSettings{1, 2048}, hardSettings{0, 2048};

const Settings& GetSettings(Difficulty difficulty)
{
    if (difficulty == Difficulty::Medium) return mediumSettings;
    if (difficulty == Difficulty::Hard) return hardSettings;
    // Should Enforce::Fail return, an unexpected difficulty plays by the easy settings.
    if (difficulty != Difficulty::Easy)
        Enforce::Fail(Format("Unexpected difficultySetting: {0}", difficulty));
    return easySettings;
}

}  // namespace

void Z048Controller::OnStart()
{
    PrefixedLogWithTimer log("Z048Controller.Start()");
    LevelControllerExt::OnStart();
    // CreateToasts reads the experiments, so they have to be set up before it.
    InitAbSettings(experiments);
    abSettings()->ExcludeValue(EasyAggressiveness, 3, AbSettings::UserSet::OnlyNewUsers);
    CreateToasts();
    ActivateRestartButton([this] { OnRestartPopupNo(); });

    // Has to exist before LoadState, which reads the saved game through it.
    gameState_.emplace("2048", difficultySetting, [](Difficulty) { return StateForDiff(); });
    KeepSavedBy([this] { SaveState(); });
    if (!LoadState()) Restart();
    DebugOptions::CreateCategory("Z048").Add(playAutomaticallyRandomMoves, difficultyAggressiveness);
}

bool Z048Controller::LoadState()
{
    auto& saved = gameState_->CurState();
    // Only a finished game may come without tiles.
    if (!saved.gameIsFinished) Enforce::GreaterThan(int(saved.blocks.size()), 0);
    auto round = Round::Load(saved);
    // On false, OnStart begins a new game instead.
    if (!round) return false;
    ResetValues(*round);
    boardView->ApplyGameState(round_.board);
    if (round->score > 0) OnDidLoad();
    return true;
}

void Z048Controller::SaveState()
{
    gameState_->CurState() = round_.Save();
    gameState_->SaveState();
}

void Z048Controller::CreateToasts()
{
    // 1 in the old setting turns the hint on and 0 turns it off; with no value or another one, the
    // newer experiment decides.
    auto oldSwitch = abSettings()->TryGetAbSetting(OldSwipeAnotherDirHint);
    showingSwipeAnotherDirToast_ =
        oldSwitch == 1 || (oldSwitch != 0 && abSettings()->GetAbSetting(SwipeAnotherDirHint) > 0);

    // Shifts the times of all four hints alike: an offset of 1 turns 4, 5, 6 and 8 into 5, 6, 7
    // and 9.
    float offset = hintDurationOffset.In(abSettings()->Values());
    swipeToast_ = &CreateSmartToast(
        "swipeFinger",
        "**SWIPE** your finger to move all tiles in the desired direction\n(up, down, left or right).",
        4 + offset, {.extendHeight = 10});
    undoNotPossibleToast_ = &CreateSmartToast(
        "undoNotPossible", "No undo is possible right now, as you haven't made any moves yet!", 5 + offset);
    notDiagonalSwipeToast_ = &CreateSmartToast(
        "notDiagonalSwipe",
        "Swipe your finger left, right, up, or down.\nDiagonal swipes don't do anything in this game.",
        6 + offset, {.extendHeight = 10});
    swipeAnotherDirToast_ = &CreateSmartToast(
        "swipeAnotherDir",
        "The tiles can't move any further in this direction.\n\nTry swiping in a different direction!",
        8 + offset, {.extendHeight = 50});
}

void Z048Controller::OnRestartPopupNo()
{
    swipeToast_->OnCorrectEvent();
    if (showingSwipeAnotherDirToast_) swipeAnotherDirToast_->OnCorrectEvent();
}

DifficultyAggressiveness Z048Controller::GetAggressiveness() const
{
    // Medium takes no part in the experiments; easy and hard fall back to the same value when the
    // player has no variant.
    if (difficultySetting == Difficulty::Medium) return difficultyAggressiveness;
    auto& experiment = difficultySetting == Difficulty::Easy ? easyAggressiveness : hardAggressiveness;
    return experiment.In(abSettings()->Values()).value_or(difficultyAggressiveness);
}

Z048GameLogic& Z048Controller::Logic()
{
    NewTileSettings settings(difficultySetting, GetAggressiveness());
    // Made on first use and then kept, so its random sequence runs on from game to game. Only the
    // settings are renewed on each call, as the difficulty may have changed since.
    if (!logic_) logic_.emplace(settings, SeededRandom(std::int32_t(Random::Current().Bits())));
    logic_->SetSettings(settings);
    return *logic_;
}

void Z048Controller::Restart()
{
    ResetValues(Round::Start(Logic(), GetSettings(difficultySetting).numUndos));
    ChangeState(State::SpawningBlocks);
}

void Z048Controller::ResetValues(const Round& round)
{
    round_ = round;
    doingUndo_ = false;
    SetScore(double(round_.score));
    UpdateUndoButton();
}

void Z048Controller::ChangeState(State newState)
{
    state_ = newState;
    if (newState == State::SpawningBlocks) {
        boardView->SpawnBlocks(round_.board);
        // Input is open at once, while the tiles are still growing in.
        state_ = State::WaitingInput;
    } else if (newState == State::Lose) {
        GameFinishedSingle(GameFinishedState::SINGLE_GAME_OVER, secondsBeforeResult);
    }
}

// --- moves ------------------------------------------------------------------------------------------

void Z048Controller::OnFrame()
{
    // The old round ends while gameState_ still belongs to the old difficulty; the new one starts
    // only after the switch.
    if (CheckForDifficultyChange()) {
        Log::Warning("Restarting, as difficulty was changed!");
        EndRound();
        gameState_->UpdateDifficulty(difficultySetting);
        Restart();
    }
    // The first match wins: a move, by swipe or automatic, is considered only when taps are
    // allowed and no other move is under way.
    if (!canTap())
        swipeDetector->EndAnyDrag();
    else if (state_ != State::WaitingInput)
        swipeDetector->KeepLatestArrow();
    else if (playAutomaticallyRandomMoves)
        Shift(Z048GameLogic::GetRandomDirNonMT());
    else
        LookForSwipe();
}

void Z048Controller::LookForSwipe()
{
    auto onDiagonalSwipe = [this] { notDiagonalSwipeToast_->OnConfusedInputEvent(); };
    Vec2i direction =
        swipeDetector->GetSwipe(SwipeDetector::AllowedPlanes::Both, false, {}, {}, onDiagonalSwipe);
    if (direction != Vec2i{}) {
        // Kept until the next touch begins, so that lifting this finger isn't taken for a tap.
        touchHasSwiped_ = true;
        return OnSwipe(direction);
    }
    for (auto& touch : Input::Touches()) {
        if (touch.phase == TouchPhase::Began) touchHasSwiped_ = false;
        bool isTap = touch.phase == TouchPhase::Ended && !touchHasSwiped_;
        if (isTap && !TouchExtensions::IsOverUI(touch)) swipeToast_->OnConfusedInputEvent();
    }
}

void Z048Controller::OnSwipe(Vec2i direction)
{
    bool hasMoved = Shift(direction);
    // Even a swipe that moves nothing shows that the player knows how to swipe, so both hints
    // about swiping count it as correct.
    swipeToast_->OnCorrectEvent();
    notDiagonalSwipeToast_->OnCorrectEvent();
    if (!showingSwipeAnotherDirToast_) return;
    if (hasMoved)
        swipeAnotherDirToast_->OnCorrectEvent();
    else
        ConsiderSwipeAnotherDirHint();
}

bool Z048Controller::Shift(Vec2i direction)
{
    // From here on round_ is ahead of the view, which gets there only when the slide ends.
    Turn turn = round_.Move(direction, Logic());
    // Without moves no tile could slide this way: nothing is saved and state_ stays at
    // WaitingInput.
    if (turn.moves.empty()) return false;
    ChangeState(State::Moving);
    // The last points count at once: the app may be closed while the tiles slide.
    if (round_.IsLost()) SetScore(double(round_.score));
    Save();
    boardView->AnimateChanges(turn, [this, turn] { OnMoved(turn); });
    return true;
}

void Z048Controller::OnMoved(const Turn& turn)
{
    // Points come only from merges, so a gain tells that tiles came together.
    PlayAudio(turn.gained > 0 ? mergeSound : slideSound);
    if (turn.gained > 0) DoAfterDelay(0.1f, Haptic::MediumFeedback);
    if (turn.newHigh) {
        PlayAudio(newHighSound, {}, 0.35f);
        DoAfterDelay(0.5f, Haptic::HeavyFeedback);
    }
    SetScore(double(round_.score));
    UpdateUndoButton();
    ChangeState(round_.IsLost() ? State::Lose : State::WaitingInput);
}

void Z048Controller::ConsiderSwipeAnotherDirHint()
{
    // The old switch may have turned it on where the newer experiment has no variant.
    auto variant = swipeAnotherDirHint.In(abSettings()->Values());
    // The count is compared before the event is reported, so a variant with maxShows 0 never
    // brings up the hint.
    if (swipeAnotherDirToast_->NumShows() < variant.maxShows)
        swipeAnotherDirToast_->OnConfusedInputEvent(
            {.waitExtraNEventsBeforeConsider = variant.waitExtraEvents});
}

// --- undo -------------------------------------------------------------------------------------------

void Z048Controller::UndoLastMove()
{
    swipeToast_->OnCorrectEvent();
    // Comes before the check for input, so that the player gets a reason even while tiles move.
    // The default text is for a game without moves, the override for a second undo in a row.
    if (!round_.canUndo()) {
        ConfusedInput input{.limitForSecondCase = 999999, .limitForSecondCasePerGame = 999999};
        if (round_.hasMoved)
            input.textOverride = "No undo is possible right now, as you just undid the last move already.";
        return undoNotPossibleToast_->OnConfusedInputEvent(input);
    }
    if (!canTap() || state_ != State::WaitingInput) return;
    undoNotPossibleToast_->OnCorrectEvent();
    OnPowerUpButtonClick({
        .button = undoButton,
        .reason = RewardedAdReason::Undo,
        .givePowerUp = [this](auto onGaveUndo) { DoUndo(onGaveUndo); },
        .freeUses = &round_.numUndosRemaining,
    });
}

void Z048Controller::DoUndo(const PowerUpUse::Consume& onGaveUndo)
{
    // This runs as a callback of the power-up button, so what held when the button was tapped is
    // checked again.
    if (DidShutdown()) return Log::Warning("Shutdown already so will do nothing - aborting!");
    if (!round_.canUndo()) return;
    // Copied before round_ goes back, as the view needs the turn to play it in reverse.
    Turn turn = *round_.lastTurn;
    round_.Undo();
    SetScore(double(round_.score));
    // Comes before the button is updated, so that a free use spent here shows in its number.
    onGaveUndo();
    UpdateUndoButton();
    PlayAudio(undoSound);
    doingUndo_ = true;
    ChangeState(State::Moving);
    boardView->TakeBack(turn, [this] { OnUndone(); });
}

void Z048Controller::OnUndone()
{
    if (DidShutdown()) return Log::Warning("DidShutdown is true, so aborting!");
    doingUndo_ = false;
    ChangeState(State::WaitingInput);
    // The view got here by moving single tiles, apart from round_, so the two are compared. If
    // they differ and Enforce::Fail returns, the view is rebuilt from round_.
    Board boardNow = boardView->Shown();
    if (boardNow == round_.board) return;
    Enforce::Fail(Format("Boards differ following undo - expected: {0}, ", round_.board.ArrToString()) +
                  Format("got boardNow: {0}", boardNow.ArrToString()));
    Log::Warning("Undoing got confused in some way - just applying previousBoardState!");
    boardView->ApplyGameState(round_.board);
}

void Z048Controller::UpdateUndoButton()
{
    undoButton->SetNumber(round_.numUndosRemaining);
    // A lost game leaves the button inactive, even where the round itself could still go back.
    undoButton->SetInactive(!round_.canUndo() || round_.IsLost());
}

// --- for scripts ------------------------------------------------------------------------------------

std::string Z048Controller::DescribeState()
{
    return Format("score {0}, highest tile {1}, free undos {2}\n{3}", round_.score,
                  round_.board.HighestTile(), round_.numUndosRemaining, round_.board.ToString());
}

}  // namespace lumidor::merge_2048
