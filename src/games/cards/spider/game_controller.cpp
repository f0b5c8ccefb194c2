/*
 * Drives the round and keeps the table in step with it. A move changes round_ first, then table_
 * animates it and takeoverAnimationsEndTime is extended, and onChanged comes last. PlaySequence
 * runs beside the player's input: it deals, sends complete runs home and ends the game, waiting
 * while focus is missing or an animation is running. Undo and redo go through Ask, which performs,
 * queues or drops a request.
 */
#include "games/cards/spider/game_controller.h"

#include "foundation/log/enforce.h"
#include "foundation/scene_util.h"
#include "games/cards/shared/solitaire/stage.h"
#include "platform/scene/time.h"

namespace lumidor::spider {
namespace {

constexpr const char* newColumnSound = unlockSound;
constexpr float undoOverlapWithPrevAnimation = 0.13f;
constexpr float shortestQueuedRepeat = 0.23f;  // a press that follows the last step sooner is dropped

}  // namespace

// The table is built from round_, so round_ has to stay declared before table_.
SpiderGameController::SpiderGameController(bool useSingleDeck)
    : round_({.nDecks = useSingleDeck ? 1 : 2}),
      table_(object.Add("Piles").With<SpiderTable>(round_)),
      cardSoundFx(object.With<CardSoundFx>())
{}

const Round& SpiderGameController::RoundWithTime()
{
    // Moves the time since the last call into the round and restarts the timer, so repeated calls
    // count no time twice.
    round_.timeSoFarOnThisPuzzleMs += puzzleTimer.GetMsAndReset();
    return round_;
}

bool SpiderGameController::IsAnimating() const
{
    return takeoverAnimationsEndTime >= Time::Now();
}

// Takes the later end and does not add up: 0.3 s and 0.5 s asked for at time 10 end at 10.5.
void SpiderGameController::AddTakeoverAnimationDuration(float seconds)
{
    takeoverAnimationsEndTime = std::max(takeoverAnimationsEndTime, Time::Now() + seconds);
}

// --- from the deal to the win -----------------------------------------------------------------------

void SpiderGameController::ResetPlay(Round round)
{
    // The old PlaySequence must stop before the round is replaced, or it would go on with the new
    // one.
    StopAllRoutines();
    cardSoundFx.Stop();
    if (winEffect) winEffect->object.SetActive(false);
    // PressCancel would also arrange the source column, although the cards are about to be
    // gathered.
    if (press_) TakePress();
    steps_ = {};
    takeoverAnimationsEndTime = 0;
    puzzleTimer.Reset();
    round_ = std::move(round);
    table_.GatherCards();
}

void SpiderGameController::PlayNewGame(SpiderRuleSet ruleSet, int seed)
{
    ResetPlay(Round(ruleSet, seed));
    // Set before the routine starts, which reads it to decide whether to deal.
    state_ = GameState::ReadyToDeal;
    StartRoutine(PlaySequence());
    onChanged();
}

void SpiderGameController::PlayFromCheckPoint(Round round)
{
    ResetPlay(std::move(round));
    state_ = GameState::Playing;
    int inColumns = 0;
    for (auto& column : round_.columns) inColumns += column.Count();
    // Of 104 cards, 54 in the columns leave 50 for the rows.
    int inRows = round_.ruleSet.nDecks * deckSize - inColumns;
    float delay = table_.DealRows();
    AddTakeoverAnimationDuration(std::max(delay, table_.DealColumns(delay)));
    if (inRows > 0) cardSoundFx.PlayCardMoveSfx(inRows);
    if (inColumns > 0)
        DoAfterDelay(*this, delay, [this, inColumns] { cardSoundFx.PlayCardMoveSfx(inColumns); });
    StartRoutine(PlaySequence());
    onChanged();
}

void SpiderGameController::DealCards()
{
    AddTakeoverAnimationDuration(table_.DealRows());
    AddTakeoverAnimationDuration(table_.DealColumns(0));
    cardSoundFx.PlayCardMoveSfx(deckSize);
    state_ = GameState::Playing;
    // Set before onChanged, as the listener saves and would clear the checkpoint of an untouched
    // game.
    round_.HasSomethingHappened = true;
    onChanged();
}

Routine SpiderGameController::PlaySequence()
{
    auto isFree = [this] { return hasFocus && !IsAnimating(); };
    if (state_ == GameState::ReadyToDeal) {
        co_await Until(isFree);
        DealCards();
    }
    while (!round_.IsGameFinished()) {
        // A won round keeps looping here until its last runs are home, as IsWon can hold before
        // IsGameFinished does.
        co_await Until(
            [this, isFree] { return isFree() && (round_.tableauNeedsCompletionCheck || round_.IsWon()); });
        co_await CheckForCompleteSequences();
    }
    co_await Until(isFree);
    state_ = GameState::GameOver;
    co_await Seconds(gameOverPauseSeconds);
    // Asked again, because focus can be lost during the pause.
    co_await Until(isFree);
    onGameComplete();
}

Routine SpiderGameController::CheckForCompleteSequences()
{
    // Cleared before the scan: if it is set again during the waits, PlaySequence makes another
    // pass.
    round_.tableauNeedsCompletionCheck = false;
    for (int column = 0; column < round_.NumActiveColumns(); ++column) {
        if (!round_.columns[column].IsTopSequenceComplete()) continue;
        co_await Seconds(delayBeforeMoveCompletedSequenceToTop);
        // Tests the run again, since the player may have moved cards during the wait.
        MoveToFoundationIfTopSequenceComplete(column);
    }
}

bool SpiderGameController::MoveToFoundationIfTopSequenceComplete(int column)
{
    if (!round_.columns[column].IsTopSequenceComplete()) return false;
    // A press that holds a card of this column, or has the column as its target, has to end before
    // the run leaves.
    if (press_ && (press_->dragHighlightColumn == column ||
                   round_.TableauColumnIndex(press_->pressedCard->Card()) == column))
        PressCancel();
    Play(round_.MoveToFoundation(column));
    return true;
}

void SpiderGameController::Play(const UndoableMove& move, MovedBy movedBy)
{
    AddTakeoverAnimationDuration(table_.Play(move, movedBy));
    cardSoundFx.PlayCardMoveSfx(int(move.Cards.size()));
    if (move.SrcFlipped) PlayFlipSound(move, movedBy);
    if (round_.IsGameFinished()) {
        if (winEffect) PlayEffect(*winEffect);
        AudioManager::Play(winGameSound);
    }
    round_.HasSomethingHappened = true;
    onChanged();
}

void SpiderGameController::PlayFlipSound(const UndoableMove& move, MovedBy movedBy)
{
    if (movedBy == MovedBy::Redo && !move.IsToFoundation()) return;
    bool isLate = move.IsToFoundation() || movedBy == MovedBy::Drag;
    DoAfterDelay(*this, isLate ? flipDelayWhenMovingToFoundation : flipDelayGeneral,
                 [this] { cardSoundFx.PlayCardFlipSfx(); });
}

// --- the extra column -------------------------------------------------------------------------------

void SpiderGameController::AddColumn()
{
    if (!Enforce::False(round_.unlockedExtraPile)) return;
    PressCancel();
    round_.unlockedExtraPile = true;
    table_.UpdateActiveColumns();
    AddTakeoverAnimationDuration(table_.ArrangePiles());
    table_.ShowNewColumnEffect();
    AudioManager::Play(newColumnSound);
    onChanged();
}

void SpiderGameController::UpdateMaxColumnHeights(float lowestY)
{
    // Called in each frame; without this test a drag would be cancelled at once.
    if (!table_.UpdateMaxColumnHeights(lowestY)) return;
    PressCancel();
    table_.ArrangePiles();
}

// --- undo and redo ----------------------------------------------------------------------------------

void SpiderGameController::ClearUndoStack()
{
    if (!round_.HasUndoableMove()) return;
    round_.undoStack.clear();
    onChanged();
}

bool SpiderGameController::HasMoveFor(Step step) const
{
    return step == Step::Undo ? round_.HasUndoableMove() : round_.HasRedoableMove();
}

bool SpiderGameController::IsReadyForStep() const
{
    // If the animations end at 10.00, a step is accepted after 9.87.
    return Time::Now() > takeoverAnimationsEndTime - undoOverlapWithPrevAnimation;
}

void SpiderGameController::Ask(Step step)
{
    if (IsDraggingCards() || round_.IsWon()) return;
    if (!HasMoveFor(step)) return onStep(step, false);
    auto& queue = steps_[int(step)];
    if (!IsReadyForStep()) {
        // While cards still move, a request 0.3 s after the last such step is kept and one after
        // 0.1 s is dropped, so a hasty double press does not count twice.
        queue.isQueued |= queue.sinceLast.IsStarted() && queue.sinceLast.Seconds() > shortestQueuedRepeat;
        return;
    }
    onStep(step, true);
    queue.sinceLast.Reset();
    // Ends a press that is not yet a drag, so that it can't turn into a move on the changed round.
    PressCancel();
    if (step == Step::Redo) return Play(round_.Redo(), MovedBy::Redo);

    UndoableMove move = round_.Undo();
    AddTakeoverAnimationDuration(table_.PlayBack(move));
    cardSoundFx.PlayCardUndoSfx(int(move.Cards.size()));
    onChanged();
}

void SpiderGameController::OnFrame()
{
    for (Step step : {Step::Undo, Step::Redo}) {
        bool& isQueued = steps_[int(step)].isQueued;
        // A waiting step lapses when a drag begins or no move is left for it.
        isQueued &= !IsDraggingCards() && HasMoveFor(step);
        if (!isQueued || !IsReadyForStep()) continue;
        isQueued = false;
        Ask(step);
    }
}

}  // namespace lumidor::spider
