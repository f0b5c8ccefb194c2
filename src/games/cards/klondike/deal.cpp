#include "games/cards/klondike/deal.h"

#include <algorithm>

namespace lumidor::klondike {
namespace {

using namespace cards;

// The Park-Miller minimal standard generator.
struct DealRandom {
    std::uint32_t Seed;
    std::uint32_t Next() { return Seed = std::uint32_t(std::uint64_t(Seed) * 16807 % 2147483647); }
};

// The shuffled cards go round the columns row by row; this lists them column by column.
constexpr int tableauOrder[] = {27, 26, 20, 25, 19, 14, 24, 18, 13, 9,  23, 17, 12, 8,
                                5,  22, 16, 11, 7,  4,  2,  21, 15, 10, 6,  3,  1,  0};

}  // namespace

CardList ShuffleNumbered(std::uint32_t seed)
{
    constexpr int numPasses = 7, stockSize = 24;
    CardList deck;
    for (Suit suit : {Suit::CLUBS, Suit::DIAMONDS, Suit::HEARTS, Suit::SPADES})
        for (int number = ace; number <= king; ++number) deck.push_back({number, suit, false});

    DealRandom random{seed};
    for (int pass = 0; pass < numPasses; ++pass)
        for (CardInfo& card : deck) std::swap(card, deck[random.Next() % deckSize]);
    std::ranges::rotate(deck, deck.begin() + stockSize);

    CardList dealt = deck;
    std::ranges::transform(tableauOrder, dealt.begin(), [&](int from) { return deck[from]; });
    return dealt;
}

}  // namespace lumidor::klondike
