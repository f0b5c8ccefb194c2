// The roll of a turn, and how much of it is spent.
#pragma once
#include <array>

#include "platform/base/random.h"

namespace lumidor::backgammon {

// A play names its dice by an index: 1 or 2 for that die and 3 for both; after a double, the number of uses.
constexpr int bothDice = 3, usesOfADouble = 4;

struct DicesState {
    int dice1Value = 0, dice2Value = 0;      // 0 until a roll has come to rest
    std::array<bool, usesOfADouble> used{};  // after a double they are set in order

    friend bool operator==(const DicesState&, const DicesState&) = default;
    static DicesState Rolled(Random& random) { return {random.Int(1, 7), random.Int(1, 7)}; }

    bool RollPerformed() const { return dice1Value != 0 && dice2Value != 0; }
    bool IsBonusRoll() const { return RollPerformed() && dice1Value == dice2Value; }
    int diceSumResult() const { return dice1Value + dice2Value; }
    bool dice1Used() const { return used[0]; }
    bool dice2Used() const { return used[1]; }
    int DiceBonusUsage() const;
    bool AllDicesUsed() const
    {
        return IsBonusRoll() ? DiceBonusUsage() == usesOfADouble : dice1Used() && dice2Used();
    }
    void SetDiceUsage(int diceIndex, bool isUsed);
};

}  // namespace lumidor::backgammon
