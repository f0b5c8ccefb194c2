/*
 * Builds a deck description as a list of suit, rank and count, and numbers the single cards from
 * it. The larger Add methods all end in AddCard, which merges repeated cards into their first
 * entry, so the order of adding fixes each deckIndex. Build moves the list out and closes the
 * builder.
 */
#include "games/cards/shared/toolbox/deck_desc.h"

#include "collections/list_extensions.h"

namespace lumidor::cards {

using Builder = ClassicCardDeckDesc::Builder;

ClassicCardDeckDesc::CardCounts& Builder::Counts()
{
    if (IsBuilt()) throw std::logic_error("This builder instance already used to build deck desc.");
    return *cardCounts;
}

Builder& Builder::AddCard(ClassicSuit suit, ClassicRank rank, int count)
{
    if (count < 1) throw std::out_of_range("count");
    auto& counts = Counts();
    int known = IndexOf(counts, [&](auto& each) { return each.suit == suit && each.rank == rank; });
    if (known >= 0)
        counts[known].count += count;
    else
        counts.push_back({suit, rank, count});
    return *this;
}

Builder& Builder::AddCardForEachRankOfSuit(ClassicSuit suit, int count)
{
    for (int number = ace; number <= king; ++number) AddCard(suit, ClassicRank(number), count);
    return *this;
}

Builder& Builder::AddClassic52(int count)
{
    for (int suit = 0; suit < numSuits; ++suit) AddCardForEachRankOfSuit(ClassicSuit(suit), count);
    return *this;
}

ClassicCardDeckDesc Builder::Build()
{
    ClassicCardDeckDesc deck(std::move(Counts()));
    // Moving from the list leaves the optional engaged, so without the reset IsBuilt would stay
    // false.
    cardCounts.reset();
    return deck;
}

int ClassicCardDeckDesc::CountCards() const
{
    int all = 0;
    for (auto& each : counts_) all += each.count;
    return all;
}

ClassicCard ClassicCardDeckDesc::CardAt(int index) const
{
    auto each = counts_.begin();
    // `before` is the number of cards up to and including this entry: with counts 2 and 1, index 2
    // passes the first entry and stops at the second. The index must be below CountCards, or the
    // loop runs off the end.
    for (int before = each->count; before <= index; before += each->count) ++each;
    return {std::int16_t(index), each->suit, each->rank};
}

ClassicCards ClassicCardDeckDesc::CreateDeck() const
{
    auto cards = GetCards();
    return {cards.begin(), cards.end()};
}

}  // namespace lumidor::cards
