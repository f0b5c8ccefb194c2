// The rules: which picture each card has, and which cards still lie on the table. A card is its ID.
#pragma once
#include <array>
#include <vector>

#include "platform/base/random.h"

namespace lumidor::card_pairs {

inline constexpr std::array pictureNames{"whale", "cactus", "rocket", "boat", "mushroom",  "umbrella",
                                         "ice",   "fish",   "house",  "tree", "butterfly", "cup"};

using TwoCards = std::array<int, 2>;

struct Table {
    std::vector<int> pictures;  // by card
    std::vector<int> cards;     // not yet won

    static Table Dealt(int numCards, Random& random);
    const char* GetIconName(int card) const { return pictureNames[pictures[card]]; }
    bool IsPair(TwoCards two) const { return two[0] != two[1] && pictures[two[0]] == pictures[two[1]]; }
    void RemoveCard(int card) { std::erase(cards, card); }
};

}  // namespace lumidor::card_pairs
