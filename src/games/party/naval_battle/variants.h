// The game's A/B values: two multipliers for the pace of a shot.
#pragma once

namespace lumidor::naval_battle {

enum AbIndex { OldAnimationTime, OldInBetweenTurnsWait, AnimationTimeIndex, InBetweenTurnsWaitIndex };

// The multiplier for the value of an index. A player without one keeps the pace of the deprecated index 0.
float GetAdj(int index, int value, int valueOfIndex0);

}  // namespace lumidor::naval_battle
