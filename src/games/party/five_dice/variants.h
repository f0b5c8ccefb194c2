// The game's A/B values: how well and how fast the computer plays.
#pragma once
#include <vector>

#include "foundation/difficulty.h"
#include "models/experiment.h"

namespace lumidor::five_dice {

// Stored by number: never reorder.
LUMIDOR_ENUM(AbIndexes, PreviewScoresDefault, BestChoiceOddsEasy, BestChoiceOddsMedium, BestChoiceOddsHard,
             WorseRollOddsEasy, WorseRollOddsMedium, WorseRollOddsHard, BotAnimationDelayBetweenRolls,
             UseNewBotLogic, BotAnimationDelayAfterSelect, IncreaseWorseRollOddsWhenBehind,
             IncreaseWorseChoiceOddsWhenBehind, BotLogicCurve);

struct Odds {
    float bestChoiceProb = 1;
    float worseRollProb = 0;  // of drawing the dice twice and getting the worse ones
};

struct Variants {
    static const ExperimentSet experiments;

    std::vector<int> values = std::vector(experiments.ranges.size(), -1);  // -1: unset

    bool UseNewBotLogic() const;
    float BestChoiceOdds(Difficulty difficulty) const;
    float WorseRollOdds(Difficulty difficulty) const;
    Odds OddsFor(Difficulty difficulty, int behindAmount) const;  // worse by how far the person is behind
    float BotAnimationDelayBetweenRollsAdj() const;
    float BotAnimationDelayAfterSelectAdj() const;
};

}  // namespace lumidor::five_dice
