// The game's A/B values: how well and how fast the computer plays.
#pragma once
#include <vector>

#include "foundation/difficulty.h"

namespace lumidor::five_dice {

LUMIDOR_ENUM(AbIndexes, PreviewScoresDefault, BestChoiceOddsEasy, BestChoiceOddsMedium, BestChoiceOddsHard,
             WorseRollOddsEasy, WorseRollOddsMedium, WorseRollOddsHard, BotAnimationDelayBetweenRolls,
             UseNewBotLogic, BotAnimationDelayAfterSelect, IncreaseWorseRollOddsWhenBehind,
             IncreaseWorseChoiceOddsWhenBehind, BotLogicCurve);

struct Odds {
    float bestChoiceProb = 1;
    float worseRollProb = 0;  // of drawing the dice twice and getting the worse ones
};

struct Variants {
    static std::vector<int> Counts() { return {2, 9, 9, 9, 9, 9, 9, 12, 5, 12, 12, 12, 7}; }

    std::vector<int> values = std::vector(Counts().size(), -1);  // -1: unset

    int Get(AbIndexes index) const { return values[int(index)]; }
    bool UseNewBotLogic() const { return Get(AbIndexes::UseNewBotLogic) > 0; }
    float BestChoiceOdds(Difficulty difficulty) const;
    float WorseRollOdds(Difficulty difficulty) const;
    Odds OddsFor(Difficulty difficulty, int behindAmount) const;  // worse by how far the person is behind
    float BotAnimationDelayBetweenRollsAdj() const;
    float BotAnimationDelayAfterSelectAdj() const;
};

}  // namespace lumidor::five_dice
