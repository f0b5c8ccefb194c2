// The game's A/B values: how the computer errs.
#pragma once
#include <vector>

#include "foundation/difficulty.h"
#include "models/experiment.h"

namespace lumidor::four_in_a_row {

// Stored by number: never reorder.
LUMIDOR_ENUM(AbIndexes, EasyNextBest, OldEasyShallower, MediumShallower, EasyShallower);

struct Variants {
    static const ExperimentSet experiments;

    std::vector<int> values = std::vector(experiments.ranges.size(), -1);  // -1: unset

    float ShallowerProbability(Difficulty difficulty) const;  // of looking one ply less
    float NextBestProbability(Difficulty difficulty) const;   // of passing over the best columns
};

}  // namespace lumidor::four_in_a_row
