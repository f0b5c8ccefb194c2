// The game's A/B values: the pace of a shot.
#pragma once
#include <vector>

#include "models/experiment.h"

namespace lumidor::naval_battle {

struct Variants {
    static const ExperimentSet experiments;

    std::vector<int> values = std::vector(experiments.ranges.size(), -1);  // -1: unset

    // Multipliers.
    float AnimationTime() const;       // of a cannonball's flight
    float InBetweenTurnsWait() const;  // of the pause after a hit
};

}  // namespace lumidor::naval_battle
