// Free uses of a power-up that a game gives away: one every few solved levels, more and more rarely.
#pragma once
#include <functional>
#include <string>

#include "foundation/save/record.h"

namespace lumidor {

// Counts a solved level, and answers whether it brought a free use. The interval grows by one with each gift,
// up to its maximum. For games that store these numbers under names of their own.
bool GiftFreeUse(int& numRemaining, int& numSolvedSinceLastGift, int& giftEvery, int maxGiftEvery);

// Part of a game's saved state.
struct PowerupCountHandler {
    int numRemaining = 0;  // free uses left
    int numSolvedSinceLastGift = 0;
    int currentGiftEvery = 4;  // levels

    PowerupCountHandler() = default;
    PowerupCountHandler(int initialNumRemaining, int initialGiftEvery)
        : numRemaining(initialNumRemaining), currentGiftEvery(initialGiftEvery)
    {}

    void OnNextLevel(const std::function<void()>& onNumRemainingChanged, int maxGiftEvery);
    std::string ToString() const;

    LUMIDOR_RECORD(numRemaining, numSolvedSinceLastGift, currentGiftEvery)
};

}  // namespace lumidor
