/*
 * Carries out the rules on a table whose stock and waste share one list, split at `numDealt`.
 * Grab, CanPlaceHere and GetFirstAvailablePosition only answer questions; MoveCards and PressStock
 * change the table, count a move and leave a record of it. Undo uses up that record, so it can go
 * back a single step. Moves aren't checked again when they are carried out, so callers have to ask
 * first.
 */
#include "games/cards/klondike/round.h"

#include <algorithm>

#include "foundation/text/format.h"

namespace lumidor::klondike {
namespace {

constexpr int numFannedCards = 3;

}  // namespace

std::string RecordedMove::ToString() const
{
    return Format("type:{0}, {1}, revealed:{2}, numDealt:{3}", int(moveType), Move::ToString(),
                  CardListToString(revealedCards), numCardsDealt);
}

Round::Round(Difficulty difficulty, const CardList& deal) : difficulty_(difficulty)
{
    auto next = deal.begin();
    // `next` moves on by the size of the column just filled: column 0 takes 1 card, column 1 the
    // following 2, and so on up to 7. That uses 28 cards, so the deal must hold at least as many.
    for (int column = 0; column < numColumns; next += ++column) {
        CardList& cards = table[PileId::Column(column)].cards;
        cards.assign(next, next + column + 1);
        cards.back().isRevealed = true;
    }
    // Reads the remaining cards from the end backwards, as the deal has the stock's first card
    // last. Of 52 cards 24 are left.
    table[bigPile].cards.assign(deal.rbegin(), std::reverse_iterator(next));
}

CardList Round::Grab(CardInfo card) const
{
    const Pile& pile = table.PileOf(card);
    // Only the top card of the waste can be taken. The test of `numDealt` has to come first,
    // because an empty waste has no back.
    if (pile.id.IsBigPile())
        return numDealt > 0 && Waste().back() == card ? CardList{Waste().back()} : CardList{};
    CardList run = pile.RunFrom(card);
    if (!run.front().isRevealed || (pile.id.IsTargetPile() && run.size() > 1)) return {};
    return run;
}

bool Round::CanPlaceHere(PileId pile, CardInfo card) const
{
    if (pile.IsTargetPile()) return pile == PileId::Foundation(card.suit) && table.CanGoHome(card);
    if (!pile.IsGamePile()) return false;
    auto below = table[pile].PileEndWithout(card);
    // The card below can be face down only in the card's own column. There the answer is no, so a
    // card that covers a hidden one doesn't count as fitting where it came from.
    return below ? below->isRevealed && card.CanFollow(*below) : card.number == king;
}

std::optional<PileId> Round::GetFirstAvailablePosition(const CardList& run,
                                                       const std::function<bool(PileId)>& isLocked) const
{
    PileId origin = table.PileOf(run.front()).id;
    // The foundations come first in AllPiles, which is what makes home win over a column. They
    // take single cards only.
    for (auto& pile : table.AllPiles()) {
        if (pile.id == origin || (pile.id.IsTargetPile() && run.size() > 1)) continue;
        if (CanPlaceHere(pile.id, run.front()) && !isLocked(pile.id)) return pile.id;
    }
    return {};
}

void Round::Transfer(const Move& move)
{
    CardList &source = table[move.sourcePile].cards, &destination = table[move.destinationPile].cards;
    if (move.sourcePile.IsBigPile()) {
        // With 3 cards in the waste the top one is at index 2. After the decrement `numDealt` is
        // 2, the index to erase, and the stock begins there again.
        destination.push_back(source[--numDealt]);
        source.erase(source.begin() + numDealt);
    } else if (move.destinationPile.IsBigPile()) {
        // The way back for Undo: the card goes in where the stock begins, and `numDealt` grows so
        // that it counts as waste.
        destination.insert(destination.begin() + numDealt++, source.back());
        source.pop_back();
    } else {
        table.Shift(int(move.movedCards.size()), move.sourcePile, move.destinationPile);
    }
}

int Round::PointsFor(const Move& move) const
{
    // The foundation is tested first, so a card that goes there from the waste earns 10 and not 5
    // as well.
    if (move.destinationPile.IsTargetPile()) return scoring.reachTargetPile;
    if (move.sourcePile.IsTargetPile()) return -scoring.reachTargetPile;
    return move.sourcePile.IsBigPile() ? scoring.reachGamePile : 0;
}

void Round::MoveCards(const Move& move)
{
    Transfer(move);
    AddToScore(PointsFor(move));
    lastMove = RecordedMove{move};
    ++numMoves;

    CardList& left = table[move.sourcePile].cards;
    if (!move.sourcePile.IsGamePile() || left.empty() || left.back().isRevealed) return;
    left.back().isRevealed = true;
    lastMove->revealedCards = {left.back()};
}

bool Round::PressStock()
{
    CardList& cards = table[bigPile].cards;
    if (cards.empty()) return false;
    ++numMoves;
    // The last draw may be short: at two cards per draw a stock of one gives one. The record keeps
    // the true number, so that Undo takes back no more than was drawn.
    if (int drawn = std::min(CardsPerDraw(), int(Stock().size())); drawn > 0) {
        for (int i = 0; i < drawn; ++i) cards[numDealt++].isRevealed = true;
        lastMove = RecordedMove{.moveType = MoveType::DealCardsFixed, .numCardsDealt = drawn};
        return true;
    }
    // Must come before the loop below, which counts `numDealt` down to 0.
    AddToScore(scoring.revealCard * std::min(numDealt, numFannedCards));
    AddToScore(scoring.resetBigPile[int(difficulty_)]);
    while (numDealt > 0) cards[--numDealt].isRevealed = false;
    lastMove = RecordedMove{.moveType = MoveType::MoveDeckBack};
    return true;
}

void Round::Undo()
{
    if (!CanUndo()) return;
    // Empties `lastMove` before anything else, so a second call does nothing. The count of moves
    // isn't lowered.
    RecordedMove move = *std::exchange(lastMove, std::nullopt);
    auto hide = [this](CardInfo& card) {
        card.isRevealed = false;
        AddToScore(scoring.revealCard);
    };
    if (move.moveType != MoveType::NormalMove) {
        // DealCards doesn't say how many cards were drawn, so a full draw is assumed; the loop
        // stops when the waste is empty.
        int count = move.moveType == MoveType::DealCards ? CardsPerDraw() : move.numCardsDealt;
        for (; count > 0 && numDealt > 0; --count) hide(table[bigPile].cards[--numDealt]);
        return;
    }
    // Has to happen before the run returns, as only until then is the turned-up card the last of
    // its column.
    if (!move.revealedCards.empty()) hide(table[move.sourcePile].cards.back());
    Transfer({move.movedCards, move.destinationPile, move.sourcePile});
    AddToScore(-PointsFor(move));
}

bool Round::CanFinish() const
{
    return table[bigPile].cards.empty() &&
           std::ranges::all_of(table.GamePiles(), [](auto& pile) { return pile.GetUnrevealedCount() == 0; });
}

// Once CanFinish holds, the lowest card that isn't home lies at the end of a column and fits its
// foundation, so there is a move until all are home.
std::optional<Move> Round::NextFinishingMove() const
{
    for (auto& pile : table.GamePiles())
        if (auto top = pile.PileEnd(); top && table.CanGoHome(*top))
            return Move{{*top}, pile.id, PileId::Foundation(top->suit)};
    return {};
}

std::string Round::ToString() const
{
    return Format("deal {0}, moves {1}, score {2}, undos {3}, last move {4}\n{5}", loadedLevel, numMoves,
                  score, numUndosRemaining, CanUndo() ? "can be undone" : "stands", table);
}

}  // namespace lumidor::klondike
