// Picking cards up and putting them down, and the hints for what doesn't work.
#include "foundation/log/enforce.h"
#include "foundation/log/log.h"
#include "foundation/text/text_forms.h"
#include "framework/haptic.h"
#include "games/cards/freecell/controller.h"
#include "models/ab_settings.h"

namespace lumidor::freecell {
namespace {

constexpr float reachOfATapOnACell = 0.77f;  // of the reach of a dragged card
constexpr float nearATopCard = 1.2f;
constexpr float longestHighlight = 7;

}  // namespace

bool FreecellController::OnPress(Vec2 point)
{
    // A tap needs to be closer than a dropped card: 0.77 of the reach, against 1 in
    // DropOnFreePiles. The press is used up only if the nearest touched cell is still locked.
    auto touched = GetTouchedFreePilesIfAny(point, reachOfATapOnACell);
    if (touched.empty() || !round_.IsLockedRequiringRV(touched.front())) return false;
    OnUnlockButtonTapped();
    return true;
}

std::vector<PileId> FreecellController::GetTouchedFreePilesIfAny(Vec2 at, float reach) const
{
    Vec2 freePileDistance = View().settings.targetPileDistance;  // cells are as large as foundations
    auto touched = View().TouchedPiles(PileKind::FreePile, at, freePileDistance * reach);
    // Callers rely on the order: front() is taken as the cell the player means.
    std::ranges::stable_sort(touched, {}, [&](PileId cell) { return Distance(View()[cell].Position(), at); });
    return touched;
}

CardList FreecellController::Grab(CardInfo card)
{
    if (ToastIsShowing()) return {};  // this touch closes it
    const Pile& pile = round_.table.PileOf(card);
    // In a column the run goes from the touched card to the end. Elsewhere the last card is taken,
    // whichever was touched.
    CardList run = pile.RunFrom(pile.id.IsGamePile() ? card : pile.cards.back());
    // Stores this card and compares it with the one before. The first try on a run out of order is
    // passed over silently, a second try on the same card counts as confusion.
    bool sameAsBefore = std::exchange(lastCardThatTriedToGrab, card) == card;
    if (!IsInOrder(run)) {
        if (sameAsBefore) hints_->pileNotInOrderToast.OnConfusedInputEvent(HighlightingRun(run));
        return {};
    }
    // No destination is known yet, hence the empty second argument. The drop is checked again with
    // IsLegal, as a run that may be picked up need not fit everywhere.
    if (round_.DraggingTooManyCards(int(run.size()), {})) {
        OnTriedToDragTooManyCards(HighlightingRun(run));
        return {};
    }
    return run;
}

ConfusedInput FreecellController::HighlightingRun(const CardList& run)
{
    ConfusedInput hint = Highlighting(run);
    // Captures the table and the two callbacks instead of the controller. The hiding is tied to
    // the table, so a highlight doesn't stay longer than seven seconds.
    hint.onChoseToShow = [table = view, show = hint.onChoseToShow, hide = hint.onHide] {
        show();
        if (table) VespinTween::DelayedCall(*table, hide, longestHighlight);
    };
    return hint;
}

void FreecellController::OnTriedToDragTooManyCards(ConfusedInput hint)
{
    auto& toast = hints_->pileTooBigToast;
    auto variation = abSettings()->GetToastVariation(PileTooBigToast, toast.NumShows());
    // At the hard limit the attempt isn't even passed on to the toast.
    if (variation.applyHardLimit && toast.NumShows() >= variation.hardLimit) return;
    hint.allowFinalCaseAfterCorrectEvents = true;
    hint.limitForSecondCase = 5;
    hint.limitForSecondCasePerGame = 3;
    hint.waitExtraNEventsBeforeConsider = variation.waitExtraNEvents;
    toast.OnConfusedInputEvent(hint);
}

// The first pile that takes the cards; failing that, the last hint.
TableController::Drop FreecellController::GetAvailablePile(const CardList& run, PileId origin, Vec2 at)
{
    // The three drops are worked out before the loop begins, so their order decides which wins,
    // not which is computed. A later hint replaces an earlier one, and a pile that takes the cards
    // discards them all.
    Drop refused;
    for (Drop drop : {DropOnFoundations(run, origin, at), DropOnFreePiles(run, origin, at),
                      DropOnColumns(run, origin, at)}) {
        // Just a log entry: a foundation refused the card, but a cell takes it, so the hint is
        // left behind by the return below.
        if (drop.pile && drop.pile->IsFreePile() && refused.callIfEndDragWithThis && !IsDropPile(*drop.pile))
            Log::Info(
                Format("GetAvailablePile() - Resetting callIfEndDragWithThis (presumably was relating "
                       "to targetPile), as we're rather moving the card ({0}) to the freePile:{1}!",
                       run.front(), *drop.pile));
        if (drop.pile) return drop;
        if (drop.callIfEndDragWithThis) refused = drop;
    }
    return refused;
}

TableController::Drop FreecellController::DropOnFoundations(const CardList& run, PileId origin, Vec2 at)
{
    if (!View().GetTouchedTargetPileIfAny(at)) return {};
    // The foundation follows from the suit, not from the place: a heart let go over the spades
    // still goes to the hearts. Letting a card go where it came from is accepted without asking
    // the rules.
    PileId home = PileId::Foundation(run.front().suit);
    if (home == origin || round_.IsLegal({run, origin, home})) return {home};
    return {
        {}, [this] {
            hints_->onlyAcesToast.OnConfusedInputEvent(Highlighting({}, IdsOf(round_.table.TargetPiles())));
        }};
}

TableController::Drop FreecellController::DropOnFreePiles(const CardList& run, PileId origin, Vec2 at)
{
    auto touched = GetTouchedFreePilesIfAny(at, 1);
    // A nearer cell that refuses doesn't matter if another one in reach takes the card. The hints
    // below speak of the nearest.
    for (PileId cell : touched)
        if (cell == origin || round_.IsLegal({run, origin, cell})) return {cell};
    if (touched.empty()) return {};

    PileId nearest = touched.front();
    auto explainLock = [this, nearest] {
        hints_->freeCellLockedToast.PointAt(&View()[nearest], PointDir::UpLeft);
        hints_->freeCellLockedToast.OnConfusedInputEvent(Highlighting({}, {nearest}));
    };
    if (round_.IsLockedRequiringRV(nearest)) return {{}, explainLock};
    // An open, empty cell has refused the run. The player gets no hint, but the state of the cells
    // is reported if the drag ends here.
    auto noteRefusedRun = [this, nearest] {
        SoftEnforce::GreaterThan(
            round_.table[nearest].cards.size(), 0,
            Format("Can't place card onto free-pile {0}, but it has no cards? (all freePiles:{1}", nearest,
                   Join(round_.FreePiles(), [](const Pile& cell) { return Join(cell.cards); })));
    };
    if (round_.table[nearest].cards.empty()) return {{}, noteRefusedRun};
    return {{}, [this] {
                hints_->onlyOneCardInFreePileToast.OnConfusedInputEvent(
                    Highlighting({}, IdsOf(round_.FreePiles())));
            }};
}

TableController::Drop FreecellController::DropOnColumns(const CardList& run, PileId origin, Vec2 at)
{
    Drop drop;
    std::vector<PileId> candidates;
    for (PileId column : View().ColumnsInReach(at)) {
        // For the column the run came from, fitting the card there is enough, and a refusal gives
        // no hint. If the front card fits elsewhere but the move isn't legal, the length of the
        // run is to blame. If it doesn't fit, the rules are explained only when it was held within
        // 1.2 of the last card, as a mere pass over a column says little.
        if (column == origin ? round_.CanPlaceHere(column, run.front())
                             : round_.IsLegal({run, origin, column}))
            candidates.push_back(column);
        else if (column == origin)
            continue;
        else if (round_.CanPlaceHere(column, run.front()))
            drop.callIfEndDragWithThis = [this] { OnTriedToDragTooManyCards({}); };
        else if (Distance(View()[column].PileEnd()->restingPlace, at) <= nearATopCard)
            drop.callIfEndDragWithThis = [this] { hints_->basicLogicToast.CallOnConfusedAfter(1, 3); };
    }
    // Both a pile and a hint may be set when several columns are in reach. GetAvailablePile then
    // takes the pile.
    drop.pile = View().NearerColumn(candidates, at);
    return drop;
}

std::optional<PileId> FreecellController::OnCardsTapped(const CardList& run)
{
    auto destination = round_.GetFirstAvailablePosition(run, [this](PileId pile) { return IsLocked(pile); });
    // A cell that holds the tapped card itself doesn't count as occupied, so tapping a card in a
    // cell doesn't bring the hint that the cells are full.
    auto isOccupied = [&](const Pile& cell) { return !cell.cards.empty() && cell.cards != run; };
    if (!destination && std::ranges::all_of(round_.FreePiles(), isOccupied))
        hints_->allFreePilesFullToast.OnConfusedInputEvent(Highlighting({}, IdsOf(round_.FreePiles())));
    return destination;
}

void FreecellController::MoveCards(const Move& move)
{
    // The round changes first, since the view, the saved state and the check for a win are all
    // taken from it. The win is counted before AfterMoveCo waits for the landing and looks for
    // automatic moves.
    round_.MoveCards(move);
    hints_->OnCorrectMove(move.destinationPile);
    ShowRound();
    Save();
    CheckIfWon();
    StartRoutine(AfterMoveCo(move, true));
}

void FreecellController::PlayMoveSound(bool far)
{
    PlayAudio(far ? moveCardSound : smallMoveCardSound);
    Haptic::LightFeedback();
}

}  // namespace lumidor::freecell
