/*
 * Shuffles a sorted deck by the number, so equal numbers give equal deals.
 */
#include "games/cards/freecell/deal.h"

#include <utility>

namespace lumidor::freecell {

using namespace cards;

CardList NumberedDeal(std::uint32_t number)
{
    CardList deck;
    for (int rank = king; rank >= ace; --rank)
        for (Suit suit : {Suit::SPADES, Suit::HEARTS, Suit::DIAMONDS, Suit::CLUBS})
            deck.push_back({rank, suit});

    std::uint32_t state = number;
    for (int i = 0; i < deckSize; ++i) {
        state = state * 214013 + 2531011;
        int drawn = state >> 16 & 0x7FFF;
        // Takes one of the deckSize - i cards not yet dealt, counted from the end; in the last
        // round a card swaps with itself.
        std::swap(deck[i], deck[deckSize - 1 - drawn % (deckSize - i)]);
    }
    return deck;
}

}  // namespace lumidor::freecell
