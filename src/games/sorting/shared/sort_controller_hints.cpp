// A hint plays the next move of a solution. Where there is none, it first takes moves back until there is.
#include "foundation/log/enforce.h"
#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "games/sorting/shared/sort_controller.h"

namespace lumidor::sorting {
namespace {

// All in seconds. The wait after a hinted move still counts as part of the hint, so the input
// block of GiveHintRoutine stays on through it.
constexpr double bottleSelectTime = 0.2, afterHintedMove = 0.19, bulgeEvery = 4;
// How long the position stays to be looked at after the undo that leads to a solution.
constexpr double afterOnlyUndo = 2.5, afterLastUndo = 1.55;

}  // namespace

// --- the button ---------------------------------------------------------------------------------------

void SortController::UpdateHintButton(bool justGotAHint)
{
    // A free repeat takes precedence over the stock: the number returns once play has passed the
    // last hinted move.
    if (State().AlreadyHintedPastThisPoint())
        hintButton->SetCanRedoForFree();
    else
        hintButton->SetNumber(State().hints.numRemaining, justGotAHint);
}

// Meant to be called again and again. The first call in a free stretch only starts the timer, so
// the first bulge comes 4 seconds later and then one follows every 4 seconds. Leaving the stretch
// clears the timer, and the next stretch starts with a full wait.
void SortController::BulgeHintButtonWhileFree()
{
    if (!State().AlreadyHintedPastThisPoint()) return hintBulgeTimer.SetNull();
    if (hintBulgeTimer.IsStartedAndTimeSinceLessThan(bulgeEvery)) return;
    if (hintBulgeTimer.IsStarted())
        hintButtonBulger.Bulge(hintButton->object,
                               {.bulgeAmount = 1.3f, .pauseTimeMultiplier = 0.9f, .easeGrowPart = true});
    hintBulgeTimer.Reset();
}

void SortController::OnHintButtonTapped()
{
    DisposableTimer timer("OnHintButtonTapped() #HINT");
    // Asked twice: on the tap, and again when the power-up is granted, because the board may have
    // changed in between. If the second answer is no, no routine starts and nothing is charged.
    auto isReady = [this] {
        return TakesInput() && !AnyBottleBusyOrStillUnhidingOrInstantiating() && !taps->HasQueuedActions() &&
               !IsSolved(State().board);
    };
    if (!isReady()) return;
    HapticOnButton();
    auto GiveHint = [this, isReady](Charge charge) {
        if (isReady()) StartRoutine(GiveHintRoutine(std::move(charge)));
    };
    OnPowerUpButtonClick({.button = hintButton,
                          .givePowerUp = GiveHint,
                          .freeUses = &State().hints.numRemaining,
                          .canRedoHintForFree = [this] { return State().AlreadyHintedPastThisPoint(); }});
}

// --- finding a move -----------------------------------------------------------------------------------

bool SortController::SolutionValid(const FullSolutionInf& inf)
{
    // Looks only at the first move, the one a hint would play, and judges it against the board as
    // it is now. The solution must hold at least one move, since front() is taken unchecked.
    const Board& board = State().board;
    auto [from, to] = inf.moves.front();
    // Enforce returns whether its check held, so a bad index ends here, before it is used on the
    // board.
    if (!Enforce::InRange(from, 0, board.size()) || !Enforce::InRange(to, 0, board.size())) return false;
    int color = board[from].TopColorId();
    return Enforce::NotEqual(from, to) && Enforce::False(board[from].IsEmpty()) &&
           Enforce::True(board[to].CanPourIntoBottle(color), [color] {
               return Format("CanPourIntoBottle returned false - srcBot.topColorId:{0}", color);
           });
}

// What needs no search: the level's own first move, or what the last search found.
std::optional<FullSolutionInf> SortController::KnownSolution()
{
    if (State().moves.empty() && behaviour.useStoredFirstMoveHint) {
        const LevelBase& level = CurrentLevel();
        // The last pile is the extra vessel, which the level's own numbering leaves out. With 8
        // piles lastOfLevel is 6, so the level's vessel 0 is pile 6 and its vessel 6 is pile 0.
        int lastOfLevel = int(State().board.size()) - 2;  // the screen shows them in reverse
        FullSolutionInf stored{
            .solutionMinDepth = level.solutionMinDepth,
            .moves = {{lastOfLevel - level.bestFirstMoveFrom, lastOfLevel - level.bestFirstMoveTo}},
            .isStoredSolution = true};
        if (SolutionValid(stored)) return stored;
    }
    // The board may have moved on since this solution was kept, so it counts only if its first
    // move can still be played.
    auto remembered = RememberedSolution();
    return remembered && SolutionValid(*remembered) ? remembered : std::nullopt;
}

// Leaves one of three results in lastGottenSolution: empty when the search gave no answer, an
// answer without a solution, or one with moves. Callers take moves back only for the second.
Routine SortController::GetSolutionAsync()
{
    lastGottenSolution = KnownSolution();
    if (lastGottenSolution) co_return;
    HintRequest request(SearchesForHint());
    co_await request.GetSolutionAsync(*hintButton, names_.solverLog);
    lastGottenSolution = request.Answer();
    // With spinWhileUndoingForHint the button goes on spinning from the search into the undos.
    // GiveHintRoutine stops it at the end in any case.
    bool willUndo = lastGottenSolution && !lastGottenSolution->HasSolution();
    if (request.ShowedIndicator() && !(willUndo && behaviour.spinWhileUndoingForHint))
        hintButton->SetProcessing(false);
}

// --- giving it ----------------------------------------------------------------------------------------

Routine SortController::GiveHintRoutine(Charge chargeForHint)
{
    // Input stays blocked from here through search, undos and pour, so the player can't change the
    // position that the solution is for. Each path through the routine must reach the Unblock at
    // its end.
    Block(HINT_CANTAP_ID);
    co_await taps->UnselectAnySelectedRoutine();
    co_await GetSolutionAsync();
    if (lastGottenSolution && !lastGottenSolution->HasSolution()) {
        Log::Warning(
            Format("GiveHint() #HINT - No hint possible - will try to undo... inf:{0}", *lastGottenSolution));
        if (Enforce::False(State().moves.empty())) co_await UndoThenHintRoutine();
    }
    // Tested afresh, because UndoThenHintRoutine replaces lastGottenSolution after each undo.
    if (lastGottenSolution && lastGottenSolution->HasSolution()) {
        Routine giving = ActuallyGiveHintRoutine(chargeForHint, *lastGottenSolution);
        co_await std::move(giving);
    }
    hintButton->SetProcessing(false);
    Unblock(HINT_CANTAP_ID);
}

Routine SortController::UndoThenHintRoutine()
{
    Toast& toast = toasts->hintUndoingToast;
    // The toast needs less reading time each time it has been shown: 1.8 seconds at first, 1.6
    // after two shows, and 1.5 from the third on.
    double timeToRead = std::max(1.8 - 0.1 * toast.GetNumShows(), 1.5);
    if (behaviour.spinWhileUndoingForHint) hintButton->SetProcessing(true);
    toast.Show({.userHidingDisabled = !behaviour.undoingToastCanBeHidden});
    co_await Seconds(timeToRead);

    // Takes back one move per round and searches again. It ends with a solution, with a search
    // that gave no answer, or at the opening position. The pause is 2.5 seconds if the first undo
    // is enough and 1.55 if it took more.
    for (double pause = afterOnlyUndo; lastGottenSolution && !State().moves.empty(); pause = afterLastUndo) {
        undoButtonBulger.Bulge(undoButton->object, {.delay = 0.05f});
        co_await Seconds(0.2);
        co_await Until([this] { return !AnyBottleBusyOrStillUnhidingOrInstantiating(); }, 2);
        co_await DoUndoRoutine();
        // Started before the search, so that searching counts towards the pause. After a first
        // undo, a search of 0.4 seconds leaves 2.1 to wait; one longer than the pause leaves 0,
        // thanks to the max.
        TimerExcludingAppPauses sinceUndo;
        co_await GetSolutionAsync();
        if (lastGottenSolution && lastGottenSolution->HasSolution()) {
            // Runs beside the waits below rather than holding them up.
            DoAfterDelay(0.75f, [this] { HideToast(); });
            co_await Seconds(std::max(0.0, pause - sinceUndo.Seconds()));
            if (behaviour.hidesToastBeforeHintWait) HideToast();
            co_await Seconds(behaviour.undoForHintWait);
            co_await Until([this] { return !AnyBottleBusyOrStillUnhidingOrInstantiating(); }, 2);
            co_return;
        }
        co_await Seconds(std::max(0.0, behaviour.secondsPerFruitlessUndo - sinceUndo.Seconds()));
    }
    HideToast();
    // An answer still held here says that even the opening position has no solution. A search
    // without an answer proves nothing about the level, so it isn't reported.
    if (lastGottenSolution) ReportUnsolvableLevel();
}

void SortController::ReportUnsolvableLevel()
{
    auto approach = behaviour.solverApproach ? Format("solverApproach:{0}, ", *behaviour.solverApproach) : "";
    Log::Error(
        Format("UndoThenHintCoroutine() #HINT - Undid all the way, but still can't find a solution!? - "
               "level id: {0}, {1}numUnlocked:{2}",
               CurrentLevel().id, approach, State().unlockedLockedBottle));
}

// Only reports: a search from the opening position should agree with what the level says of itself.
void SortController::CheckDepthAtStart(int depth)
{
    int stored = CurrentLevel().solutionMinDepth, unlocked = State().unlockedLockedBottle;
    if (!State().moves.empty() || stored <= 0 || depth == stored) return;
    // Only unlocked segments can explain a different depth, and only a smaller one. With 12 stored
    // and one segment unlocked, 11 is logged and passes the last check, 9 fails it, and 13 stops
    // here.
    if (!Enforce::True(unlocked > 0 && depth < stored)) return;
    Log::Info(
        Format("#HINT - Using the {0} unlocked bottle segments, a shorter solution was found!?! - {1} vs {2}",
               unlocked, depth, stored));
    Enforce::GreaterThanOrEqual(depth, stored - 2);
}

// Both arguments are copies, so they outlive the caller's own and don't change if
// lastGottenSolution does.
Routine SortController::ActuallyGiveHintRoutine(Charge chargeForHint, FullSolutionInf inf)
{
    CheckDepthAtStart(inf.solutionMinDepth);
    if (!SolutionValid(inf)) {
        Log::Error(Format("#HINT - Can't do this pour from {0} => {1}", inf.BestFirstMoveFrom(),
                          inf.BestFirstMoveTo()));
        co_return;
    }
    // Set before the solution is kept, so that the kept one knows after how many moves it applies.
    inf.moveIndex = int(State().moves.size());
    if (!inf.isRememberedSolution && !inf.isStoredSolution) RememberSolution(inf);
    // Must be read before MakeMove, which lengthens the list of moves.
    bool needToChargeHint = !State().AlreadyHintedPastThisPoint();

    Vessel &src = *allBottles[inf.BestFirstMoveFrom()], &dst = *allBottles[inf.BestFirstMoveTo()];
    src.Select();
    co_await Seconds(bottleSelectTime + 0.01);
    // Calls MakeMove directly rather than PourAndNote, so a hinted pour isn't counted in numMoves.
    // The charge comes only after the pour has worked.
    if (MakeMove(src, dst)) {
        if (needToChargeHint) {
            ++State().hintsUsed;
            chargeForHint();
        }
        // The mark never goes down here. If hints reached move 7 and the player went back to 3,
        // repeating the fourth move leaves it at 7.
        State().hintedUpToMove = std::max(State().hintedUpToMove, int(State().moves.size()));
        UpdateButtons();
        Save();
    }
    co_await Seconds(afterHintedMove);
}

}  // namespace lumidor::sorting
