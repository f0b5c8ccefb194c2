// The game's A/B values: how strong the computer is.
#pragma once
#include <vector>

#include "foundation/difficulty.h"
#include "models/experiment.h"

namespace lumidor::reversi {

struct Variants {
    static const ExperimentSet experiments;

    std::vector<int> values = std::vector(experiments.ranges.size(), -1);  // -1: unset

    int SearchDepth(Difficulty difficulty) const;
    float BestMoveProb(Difficulty difficulty) const;
    int EasyDifficulty(Difficulty difficulty) const;  // how Easy picks weaker moves, see SelectMove
};

}  // namespace lumidor::reversi
