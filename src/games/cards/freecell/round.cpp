/*
 * Holds the state of one game and decides which moves its rules allow. IsLegal judges a move
 * without changing anything, while MoveCards carries it out without judging it, so the check has
 * to come first. Each move goes onto lastMoves, from which Undo takes the last one and shifts its
 * cards back. Automatic moves are planned on a copy of the table and only returned, not carried
 * out.
 */
#include "games/cards/freecell/round.h"

#include <algorithm>
#include <cmath>

#include "collections/list_extensions.h"
#include "foundation/text/format.h"

namespace lumidor::freecell {
namespace {

bool IsEmpty(const Pile& pile)
{
    return pile.cards.empty();
}

// No card two ranks lower is still out, so nothing will need this one to lie on.
bool IsSafeToSendHome(const Table& table, CardInfo card)
{
    // A five may go once each foundation has reached three: a four that is still out could lie on
    // it, but can go home itself as soon as it is uncovered.
    return table.CanGoHome(card) && std::ranges::all_of(table.TargetPiles(), [&](auto& foundation) {
               return card.number <= int(foundation.cards.size()) + 2;
           });
}

// The lowest card, but rather one of another suit than the last.
std::optional<Move> NextAutoMove(const Table& table, std::optional<Suit> lastSuit,
                                 const Round::IsLocked& isLocked)
{
    // Pairs compare their first part first, and false comes before true. Another suit therefore
    // wins even with a higher card, and the number decides among the rest.
    auto rank = [&](CardInfo card) { return std::pair(card.suit == lastSuit, card.number); };
    std::optional<Move> best;
    // Skips the foundations, which must be the first numSuits piles.
    for (auto& pile : table.AllPiles().subspan(numSuits)) {
        auto top = pile.PileEnd();
        if (!top || !IsSafeToSendHome(table, *top)) continue;
        PileId home = PileId::Foundation(top->suit);
        if (isLocked(pile.id) || isLocked(home)) continue;
        if (!best || rank(*top) < rank(best->movedCards.front())) best = Move{{*top}, pile.id, home};
    }
    return best;
}

}  // namespace

Round::Round(Rules rules, const CardList& deal)
    : rules(rules), table(numColumns, PileKind::FreePile, rules.numCells + rules.addOneLockedFreePile)
{
    for (int i = 0; i < int(deal.size()); ++i) table[PileId::Column(i % numColumns)].cards.push_back(deal[i]);
}

bool Round::IsLockedRequiringRV(PileId pile) const
{
    // The bonus cell comes right after the regular ones, so its index equals numCells.
    return pile == PileId::Cell(rules.numCells) && !haveUnlockedExtraFreePile;
}

int Round::NumEmptyCells() const
{
    return int(std::ranges::count_if(
        FreePiles(), [&](auto& cell) { return IsEmpty(cell) && !IsLockedRequiringRV(cell.id); }));
}

int Round::NumEmptyColumns() const
{
    return int(std::ranges::count_if(table.GamePiles(), IsEmpty));
}

bool Round::CanPlaceHere(PileId pile, CardInfo card) const
{
    if (pile.IsTargetPile()) return pile == PileId::Foundation(card.suit) && table.CanGoHome(card);
    auto below = table[pile].PileEndWithout(card);
    if (pile.IsFreePile()) return !below && !IsLockedRequiringRV(pile);
    return !below || card.CanFollow(*below);
}

bool Round::DraggingTooManyCards(int nCards, std::optional<PileId> destPile, bool emptiesItsColumn) const
{
    if (!rules.applyDragPileSizeLimit) return false;
    bool fillsAColumn = destPile && destPile->IsGamePile() && IsEmpty(table[*destPile]);
    // With two empty cells and one empty column, (2 + 1) << 1 lets 6 cards move onto another card,
    // but only 3 into that empty column. A run that makes up its whole column adds that column to
    // the count. The shift can't become negative, as filling an empty column means that there is
    // at least one.
    return nCards > (NumEmptyCells() + 1) << (NumEmptyColumns() + emptiesItsColumn - fillsAColumn);
}

bool Round::IsLegal(const Move& move) const
{
    auto& [run, from, to] = move;
    // Only the first card is held against the destination; IsInOrder vouches for the rest of the
    // run.
    if (from == to || !table[from].EndsWith(run) || !IsInOrder(run) || !CanPlaceHere(to, run.front()))
        return false;
    bool emptiesItsColumn = from.IsGamePile() && run.size() == table[from].cards.size();
    // A run of several cards can only go to a column. A single card passes without the size check.
    return run.size() == 1 ||
           (to.IsGamePile() && !DraggingTooManyCards(int(run.size()), to, emptiesItsColumn));
}

std::optional<PileId> Round::GetFirstAvailablePosition(const CardList& run, const IsLocked& isLocked) const
{
    PileId origin = table.PileOf(run.front()).id;
    auto preference = [](const Pile& pile) {
        // Lower is better: a foundation, then a column with cards, then an empty column, and a
        // cell last. Among equals the first pile found stays.
        return pile.id.IsTargetPile() ? 0 : pile.id.IsFreePile() ? 3 : IsEmpty(pile) ? 2 : 1;
    };
    const Pile* best = nullptr;
    for (auto& pile : table.AllPiles()) {
        // Moving from one cell to another would gain nothing, so a card in a cell gets no such
        // offer.
        if (isLocked(pile.id) || (origin.IsFreePile() && pile.id.IsFreePile())) continue;
        if (IsLegal({run, origin, pile.id}) && (!best || preference(pile) < preference(*best))) best = &pile;
    }
    if (!best) return {};
    return best->id;
}

void Round::MoveCards(const Move& move, bool isAutoMove)
{
    table.Shift(int(move.movedCards.size()), move.sourcePile, move.destinationPile);
    lastMoves.push_back(move);
    // Automatic moves don't count for the player, but they are in lastMoves and are undone one by
    // one like the others.
    if (!isAutoMove) ++numMoves;
    wasJustUndone = false;
}

Move Round::Undo()
{
    Move move = RemoveLast(lastMoves);
    // A column takes its cards back unchecked, because the deal may have put a card on one that it
    // couldn't legally follow. Cells and foundations must still accept the single card.
    bool fitsItsPlace =
        move.sourcePile.IsGamePile() ||
        (move.movedCards.size() == 1 && CanPlaceHere(move.sourcePile, move.movedCards.front()));
    if (move.sourcePile == move.destinationPile || !table[move.destinationPile].EndsWith(move.movedCards) ||
        !fitsItsPlace)
        throw std::runtime_error(Format("Not ok to undo, as grabbed cards don't match (lastMove:{0})", move));
    table.Shift(int(move.movedCards.size()), move.destinationPile, move.sourcePile);
    ++numUndos;
    wasJustUndone = true;
    return move;
}

// Each planned move is carried out on the copy, since it may uncover the next card or make it
// safe. It ends because each step brings one more card home.
std::vector<Move> Round::PlanAutoMoves(const IsLocked& isLocked) const
{
    std::vector<Move> batch;
    Table snapshot = table;
    std::optional<Suit> lastSuit;
    while (auto move = NextAutoMove(snapshot, lastSuit, isLocked)) {
        snapshot.Shift(1, move->sourcePile, move->destinationPile);
        lastSuit = move->movedCards.front().suit;
        batch.push_back(*move);
    }
    return batch;
}

bool Round::AutoMovesFinish() const
{
    std::size_t numHome = 0;
    for (auto& foundation : table.TargetPiles()) numHome += foundation.cards.size();
    // Each planned move brings exactly one card home, so the two counts may be added. Locks are
    // ignored here.
    return numHome + PlanAutoMoves([](PileId) { return false; }).size() == deckSize;
}

bool Round::ColumnsAreInOrder() const
{
    return std::ranges::all_of(table.GamePiles(), [](auto& column) {
        // Looks at the numbers only: colours don't matter, and neighbours of equal rank pass.
        return std::ranges::is_sorted(column.cards, std::greater(), &CardInfo::number);
    });
}

float Round::Stuckness() const
{
    constexpr float knowsUndo = 5;  // keeps the hint away for good
    // The largest value is 1, with no cell or column empty. A single empty cell already gives 1 -
    // sqrt(1.35), about -0.16, and after an undo the result is never above -4.
    return 1 - std::sqrt(1.35f * NumEmptyCells() + 2 * NumEmptyColumns()) - (numUndos > 0 ? knowsUndo : 0);
}

std::string Round::ToString() const
{
    return Format("deal {0}, moves {1}, undos {2}, history {3}{4}, bonus cell {5}\n{6}", loadedLevel,
                  numMoves, numUndos, lastMoves.size(), wasJustUndone ? ", just undone" : "",
                  haveUnlockedExtraFreePile ? "open" : "locked", table);
}

}  // namespace lumidor::freecell
