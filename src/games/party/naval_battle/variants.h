// The game's A/B values: two multipliers for the pace of a shot.
#pragma once
#include "models/experiment.h"

namespace lumidor::naval_battle {

enum AbIndex { OldAnimationTime, OldInBetweenTurnsWait, AnimationTimeIndex, InBetweenTurnsWaitIndex };

extern const ExperimentSet experiments;

// The multiplier of an index. A player without a value keeps the pace of the deprecated index 0.
float GetAdj(AbIndex index, std::span<const int> values);

}  // namespace lumidor::naval_battle
