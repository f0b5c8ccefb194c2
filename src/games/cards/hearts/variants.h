// The game's A/B values: which computer players sit at the table.
#pragma once
#include "models/experiment.h"

namespace lumidor::hearts {

// Stored by number: never reorder.
LUMIDOR_ENUM(AbIndexes, AbUnusedIndex, AbHardConfigIndex, AbMediumHarderIndex);
using enum AbIndexes;

constexpr NumberExperiment hardConfig{AbHardConfigIndex, 6}, mediumHarder{AbMediumHarderIndex, 5};
constexpr int firstHardConfigValue = 2;  // lower values of `hardConfig` mean the same

// No new player gets a value; those who have one keep it.
inline const ExperimentSet experiments{NumberExperiment{AbUnusedIndex, 6}.Retired(), hardConfig.Retired(),
                                       mediumHarder.Retired()};

}  // namespace lumidor::hearts
