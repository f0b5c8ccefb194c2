// The stock and the foundation: rows of piles that are emptied, or filled, one after the other.
#pragma once
#include <utility>

#include "games/cards/spider/rule_set.h"

namespace lumidor::spider {

// All four operations throw std::out_of_range where the row ends.
struct SpiderStockpile {
    std::vector<ClassicCards> piles;  // a card for each column
    int nextPileIdx = 0;

    bool HasCards() const { return nextPileIdx < int(piles.size()); }
    ClassicCards TakePileForDeal() { return std::exchange(piles.at(nextPileIdx++), {}); }
    void RestockPile(const ClassicCards& cards) { piles.at(--nextPileIdx) = cards; }
};

struct SpiderFoundation {
    std::vector<ClassicCards> completedPiles;
    int nextEmptyPileIndex = 0;

    bool IsFull() const { return nextEmptyPileIndex == int(completedPiles.size()); }
    void PlaceCompletedSequence(const ClassicCards& run) { completedPiles.at(nextEmptyPileIndex++) = run; }
    ClassicCards TakeLastCompletedSequence()
    {
        return std::exchange(completedPiles.at(--nextEmptyPileIndex), {});
    }
};

}  // namespace lumidor::spider
