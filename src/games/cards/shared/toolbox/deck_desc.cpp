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
    cardCounts.reset();
    return deck;
}

ClassicCards ClassicCardDeckDesc::CreateDeck() const
{
    ClassicCards deck;
    for (auto [suit, rank, count] : counts_)
        for (int i = 0; i < count; ++i) deck.push_back({std::int16_t(deck.size()), suit, rank});
    return deck;
}

}  // namespace lumidor::cards
