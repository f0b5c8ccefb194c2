/*
 * Counts and changes how much of a roll is spent.
 */
#include "games/race/backgammon/dice.h"

#include <algorithm>

namespace lumidor::backgammon {

int DicesState::DiceBonusUsage() const
{
    return int(std::ranges::count(used, true));
}

void DicesState::SetDiceUsage(int diceIndex, bool isUsed)
{
    if (IsBonusRoll()) {
        // After a double the index is a number of uses: with one spent, index 2 gives three, and
        // undoing it gives one again.
        int usage = DiceBonusUsage() + (isUsed ? diceIndex : -diceIndex);
        for (int use = 0; use < usesOfADouble; ++use) used[use] = use < usage;
        return;
    }
    if (diceIndex == 1 || diceIndex == bothDice) used[0] = isUsed;
    if (diceIndex == 2 || diceIndex == bothDice) used[1] = isUsed;
}

}  // namespace lumidor::backgammon
