// The game's A/B values: how fast the snake is on each difficulty.
#pragma once
#include <vector>

#include "foundation/difficulty.h"
#include "models/experiment.h"

namespace lumidor::snake {

struct Variants {
    static const ExperimentSet experiments;

    std::vector<int> values = std::vector(experiments.ranges.size(), -1);  // -1: unset

    float SpeedFactor(Difficulty difficulty) const;
};

}  // namespace lumidor::snake
