// Cards that go home by themselves, and moves that are taken back.
#include "foundation/log/log.h"
#include "framework/haptic.h"
#include "games/cards/freecell/controller.h"
#include "models/minigame_settings.h"

namespace lumidor::freecell {
namespace {

// Automatic moves follow each other faster and faster.
constexpr float firstPause = 0.4f, firstPauseOfAFinish = 0.3f, pauseStep = 0.025f, shortestPause = 0.14f;
constexpr float celebrationBeforeFinish = 0.7f;
// Its own reason lets the batch release its locks without touching those held for other reasons.
constexpr int reservedForAutoMoves = 1;  // a pile's lock reason
constexpr float pauseAfterUndo = 0.15f, longestWaitOfAnUndo = 4;

}  // namespace

// The score changes at once, the haptic feedback for a foundation waits until the cards have
// landed. PlayBatchCo passes false, because the loop that called it looks for further moves
// itself.
Routine FreecellController::AfterMoveCo(Move move, bool checkAutoMoveAfter)
{
    ScoreMove(move.sourcePile, move.destinationPile);
    co_await LandingCo(move);
    if (move.destinationPile.IsTargetPile()) Haptic::MediumFeedback();
    if (checkAutoMoveAfter) co_await CheckAutoMovesRoutine(0);
}

// While the cards were held, their pile may have kept one from going home.
Routine FreecellController::AfterReturnCo(PileId origin)
{
    PileBase* pile = &View()[origin];
    co_await Until([pile] { return !pile->HasCardsInFlight(); });
    co_await CheckAutoMovesRoutine(0);
}

Routine FreecellController::CheckAutoMovesRoutine(float delayIfFindMoves)
{
    // The first condition keeps a second loop from starting beside a running one. After an undo
    // nothing goes home by itself, or the move just taken back could be repeated.
    if (isDoingAutoMoves || isShowingEnd_ || round_.wasJustUndone) co_return;
    bool autoMoves = MinigameSettings::Instance().FreecellAutoMove;
    // With automatic moves off, the cards still go home when the columns are in order and the
    // setting allows it. If neither applies, the loop is skipped and only the end is checked.
    bool finishes = !autoMoves && stillAutoFinishWhenNotAutoMoving && round_.ColumnsAreInOrder();
    isDoingAutoMoves = autoMoves || finishes;
    autoMovePause_ = finishes ? firstPauseOfAFinish : firstPause;
    if (finishes) {
        Celebrate();
        co_await Seconds(celebrationBeforeFinish);
    }
    while (isDoingAutoMoves) {
        // Planned anew after each batch, since the player may have moved meanwhile and cards gone
        // home may free others. Locked piles are reported to the planner.
        auto batch = round_.PlanAutoMoves([this](PileId pile) { return IsLocked(pile); });
        isDoingAutoMoves = !batch.empty();
        // The exchange leaves 0 behind, so the delay applies to the first batch alone.
        if (isDoingAutoMoves) co_await PlayBatchCo(batch, std::exchange(delayIfFindMoves, 0));
    }
    CheckIfGameEnded();
}

// The player may go on meanwhile, but not on the piles that the batch still needs.
Routine FreecellController::PlayBatchCo(std::vector<Move> batch, float delay)
{
    Reserve(batch);
    if (delay > 0) co_await Seconds(delay);
    RoutineHandle landing;
    for (std::size_t i = 0; i < batch.size(); ++i) {
        PileBase* home = &View()[batch[i].destinationPile];
        // Cards for the same foundation land one after the other, even if the pause is shorter
        // than the flight.
        co_await Until([this, home] { return !home->HasCardsInFlight() && !IsHeldByApp(); });
        round_.MoveCards(batch[i], true);
        hints_->OnCorrectMove(home->id);
        ShowRound();
        Save();
        PlayMoveSoundOf(batch[i]);
        landing = StartRoutine(AfterMoveCo(batch[i], false));
        co_await Seconds(autoMovePause_);
        // The pauses go 0.4, 0.375, 0.35 and so on, reaching 0.14 after eleven moves. The value is
        // a member, so a following batch goes on at the speed reached.
        autoMovePause_ = std::max(autoMovePause_ - pauseStep, shortestPause);
        // The source is released for the player as soon as its move is done. Reserving the
        // remaining moves locks it again if one of them still needs it.
        View()[batch[i].sourcePile].RemoveLock(reservedForAutoMoves);
        Reserve(std::span(batch).subspan(i + 1));
    }
    co_await landing;
    // Clears what the loop left, such as the locks on the foundations.
    for (auto* pile : View().AllPiles()) pile->RemoveLock(reservedForAutoMoves);
}

void FreecellController::Reserve(std::span<const Move> moves)
{
    for (auto& move : moves)
        for (PileId pile : {move.sourcePile, move.destinationPile})
            View()[pile].AddLock(reservedForAutoMoves);
}

void FreecellController::OnUndoButtonClick()
{
    // The undo hint itself points at this button and must not block it; any other toast does.
    bool otherToastShows = ToastIsShowing() && lastShownToastKey != hints_->undoToast.toast.Key();
    if (!canTap() || isDoingAutoMoves || IsDragging() || otherToastShows || round_.lastMoves.empty()) return;
    if (unlimitedUndos || numUndosRemaining > 0) return DoUndo();
    ShowRewardedAd([this] { IncUndosAndDoUndo(); }, RewardedAdReason::Undo);
}

void FreecellController::IncUndosAndDoUndo()
{
    ++numUndosRemaining;
    DoUndo();
}

void FreecellController::DoUndo()
{
    // A running routine picks up the higher count by itself, so there is one routine at a time and
    // moves are taken back in order.
    ++undosQueued_;
    numUndosRemaining = std::max(0, numUndosRemaining - 1);
    if (!undoing_.IsRunning()) undoing_ = StartRoutine(DoUndoRoutine());
}

bool FreecellController::MayUndoNow(bool pilesAreFree) const
{
    if (isEnding) return false;
    if (round_.lastMoves.empty()) {
        Log::Warning("lastMoves empty - this can happen if the user spam tapped undo...");
        return false;
    }
    // No error: a player who holds a card for that long gets here too.
    if (!pilesAreFree)
        Log::Warning(
            Format("sourcePile and/or destPile still locked after waiting 4s for them to be unlocked!? - "
                   "lastMove:{0}",
                   round_.lastMoves.back()));
    return pilesAreFree;
}

// Quick taps are taken back one after the other, each once its cards have landed.
Routine FreecellController::DoUndoRoutine()
{
    auto isReady = [this] {
        // With no move left there is nothing to wait for; MayUndoNow then ends the loop.
        if (round_.lastMoves.empty()) return true;
        auto& move = round_.lastMoves.back();
        return !isDoingAutoMoves && !IsDragging() && !IsLocked(move.sourcePile) &&
               !IsLocked(move.destinationPile);
    };
    for (; undosQueued_ > 0; --undosQueued_) {
        co_await Until(isReady, longestWaitOfAnUndo);
        // Readiness is asked again because the wait also ends after four seconds. A refusal drops
        // the remaining taps too.
        if (!MayUndoNow(isReady())) break;
        Move move = round_.Undo();
        // Undo returns the move as it was played, so the piles are swapped here to take its points
        // back.
        ScoreMove(move.destinationPile, move.sourcePile);
        hints_->OnCorrectMove(move.sourcePile);
        ShowRound();
        Save();
        PlayAudio(undoSound);
        PlayMoveSoundOf(move);
        co_await Seconds(pauseAfterUndo);
    }
    // After a break the count is still above 0, and the next tap would undo more than one move.
    undosQueued_ = 0;
}

}  // namespace lumidor::freecell
