// The die is not quite fair: it helps a side that is stuck in its yard, and by the A/B values it may favour a
// person or hold the computer back.
#pragma once
#include "foundation/difficulty.h"
#include "games/race/ludo/round.h"
#include "games/race/ludo/variants.h"
#include "platform/base/random.h"

namespace lumidor::ludo {

struct DiceOdds {
    Variants variants;
    Difficulty difficulty = Difficulty::Medium;
    bool isVsComputer = true;
    bool requireFourToEndToWin = true;
    float chanceOf6WithAllLocked = 0.35f, chanceOf6WithAllLockedOrFinished = 0.25f;

    int RollForPerson(Round& round, Random& random) const;  // also counts the roll

    // What the computer's rolls share with it.
    float ChanceOf6WhenBlocked(const Round& round) const;
    static float GetTurnsWithout6Adj(const Round& round);
    bool ApplyOddsOf6Both(const Round& round, Random& random) const;  // whether the side is handed a six

    float GetOddsForAbVal(int abVal, AbIndexes doForHardAbIdx) const;
    std::vector<int> GoodValues(const Round& round) const;  // that bring a piece home, or else capture

private:
    int FavourRed(const Round& round, int value, Random& random) const;
    bool GivesRedASix(const Round& round, Random& random) const;
};

}  // namespace lumidor::ludo
