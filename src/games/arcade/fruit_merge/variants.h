// The game's A/B values, and the settings that they make.
#pragma once
#include <vector>

#include "foundation/difficulty.h"
#include "games/arcade/fruit_merge/settings.h"
#include "models/experiment.h"

namespace lumidor::fruit_merge {

// Stored by number: never reorder.
LUMIDOR_ENUM(AbIndexes, OldestDropWeight, DropWeightAdd, Old2, LimitUndosToOne, OldTimeLimit, EasySizes,
             MediumSizes, HardSizes, EasyDangerLine, MediumDangerLine, HardDangerLine, MergePointX,
             MergePointY, OldPreviews, OutOfBoundsLeniency, WeightIncreasePower, BaseWeight, Drag,
             OldestFriction, WallFriction, MergePointOnlyForDroppedFruit, MinTimeBetweenMoves, Old22,
             OldFriction, OldDropWeight, Celebrations, TimeLimit, Previews, DropWeight, SecondaryMergeEffect,
             Old30, FruitFriction);

// The variants one player holds: values[i] is the variant in the experiment whose AbIndexes number
// is i.
struct Variants {
    static const ExperimentSet experiments;

    // Sized from experiments, which must therefore be initialized before the first Variants is
    // made.
    std::vector<int> values = std::vector(experiments.ranges.size(), -1);  // -1: unset

    // Leaves values unchanged. With every entry at -1, the experiments' fallbacks apply.
    Settings ApplyAbSettings(Difficulty difficulty) const;
};

}  // namespace lumidor::fruit_merge
