/*
 * Keeps the piles of a game as plain lists of cards, bottom card first, and answers questions
 * about them. A table has all its piles in one vector, and an id is turned into a place there by
 * adding its index to the start of its group. Shift moves cards without asking whether the rules
 * allow it, so callers decide that beforehand; CheckAllCardsGood verifies a whole table.
 */
#include "games/cards/shared/solitaire/table.h"

#include <algorithm>
#include <bitset>
#include <stdexcept>

#include "collections/list_extensions.h"
#include "foundation/text/format.h"

namespace lumidor::cards {

std::string PileId::ToString() const
{
    // The names stand in the order of PileKind. The last has no placeholder, so its number is left
    // out.
    constexpr const char* names[] = {"Column{0}", "Foundation{0}", "Cell{0}", "Stock"};
    return Format(names[int(kind)], index + 1);
}

std::optional<CardInfo> Pile::PileEnd() const
{
    if (cards.empty()) return {};
    return cards.back();
}

std::optional<CardInfo> Pile::PileEndWithout(CardInfo card) const
{
    // In a pile of 9, 8, 7 the answer for the 8 is the 9. A card that isn't here gives the
    // ordinary top card, as the search then stops at the end; the bottom card or an empty pile
    // gives nothing.
    auto end = std::ranges::find(cards, card);
    if (end == cards.begin()) return {};
    return *std::prev(end);
}

CardList Pile::RunFrom(CardInfo card) const
{
    return {std::ranges::find(cards, card), cards.end()};
}

bool Pile::EndsWith(const CardList& run) const
{
    // The comparison runs to the top of the pile, so a run with further cards above it doesn't
    // count. The test for emptiness must come first, because front() needs a card.
    return !run.empty() && RunFrom(run.front()) == run;
}

int Pile::GetUnrevealedCount() const
{
    // Counts up to the first face-up card, which relies on the face-down cards lying below all
    // others. If none is face up, the result is the pile's size.
    return int(std::ranges::find(cards, true, &CardInfo::isRevealed) - cards.begin());
}

std::string Move::ToString() const
{
    return Format("movedCards:{0}, sourcePile:{1}, destPile:{2}", CardListToString(movedCards), sourcePile,
                  destinationPile);
}

bool IsInOrder(std::span<const CardInfo> run)
{
    // Looks for the first neighbours that break the rule; an empty run or a single card has none
    // and passes.
    return std::ranges::adjacent_find(
               run, [](CardInfo below, CardInfo above) { return !above.CanFollow(below); }) == run.end();
}

Table::Table(int numColumns, PileKind otherKind, int numOthers) : numColumns_(numColumns)
{
    for (int i = 0; i < numSuits; ++i) piles_.push_back({PileId::Foundation(Suit(i))});
    for (int i = 0; i < numColumns; ++i) piles_.push_back({PileId::Column(i)});
    for (int i = 0; i < numOthers; ++i) piles_.push_back({{otherKind, i}});
}

Pile& Table::operator[](PileId id)
{
    int first = id.IsTargetPile() ? 0 : id.IsGamePile() ? numSuits : numSuits + numColumns_;
    Pile& pile = piles_.at(first + id.index);
    // An index too large for its group can still hit a pile: with 7 columns, Column(7) leads to 4
    // + 7 = 11, the first of the other piles. Comparing the ids catches this, while at() catches
    // places outside the vector.
    if (pile.id != id) throw std::out_of_range("The table has no " + id.ToString());
    return pile;
}

const Pile& Table::PileOf(CardInfo card) const
{
    return piles_.at(IndexOf(piles_, [&](auto& pile) { return Contains(pile.cards, card); }));
}

bool Table::AllAreHome() const
{
    return std::ranges::all_of(TargetPiles(), [](auto& pile) { return pile.cards.size() == king; });
}

void Table::Shift(int count, PileId from, PileId to)
{
    // The cards keep their order. The source must hold at least `count` cards, and the two piles
    // must differ, since a vector can't insert a range of its own elements.
    CardList &source = (*this)[from].cards, &destination = (*this)[to].cards;
    destination.insert(destination.end(), source.end() - count, source.end());
    source.resize(source.size() - count);
}

void Table::CheckAllCardsGood() const
{
    std::bitset<deckSize> seen;
    for (auto& pile : piles_) {
        for (int i = 0; i < int(pile.cards.size()); ++i) {
            CardInfo card = pile.cards[i];
            if (seen.test(card.Index()))
                throw std::runtime_error(Format("Multiple instances of card {0} found in piles!?", card));
            // On a foundation the place fixes the card: at i = 2 there has to be the three of the
            // pile's suit.
            if (pile.id.IsTargetPile() && card != CardInfo{ace + i, Suit(pile.id.index)})
                throw std::runtime_error(Format("{0} is out of order", pile.id));
            seen.set(card.Index());
        }
    }
    // A duplicate has thrown by now, so a gap can only mean that a card is missing.
    if (!seen.all()) throw std::runtime_error(Format("Wrong number of cards: allPiles{0}", seen.count()));
}

std::string Table::ToString() const
{
    std::string text;
    for (auto& pile : piles_) text += Format("{0}: {1}\n", pile.id, CardListToString(pile.cards));
    return text;
}

}  // namespace lumidor::cards
