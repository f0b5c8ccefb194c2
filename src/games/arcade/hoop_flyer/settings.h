// How a flight gets harder, at each difficulty.
#pragma once
#include <vector>

#include "platform/motion/curve.h"

namespace lumidor::hoop_flyer {

// A feature may occur once more hoops than this have been placed.
struct HoopFlyerStartInGroup {
    int TiltedHoops, MovingHoops, ShieldHoops, HazardHoops, InvertedHoops, ShrinkingWalls;
};

// The curves run over the number of hoops placed. Chances are percentages, and cooldowns count hoops.
struct HoopFlyerSettings {
    std::vector<HoopFlyerStartInGroup> StartInGroups;  // one is drawn at each start
    Curve HoopDistMin, HoopDistMax, HoopMinY, HoopMaxY, HoopScale, HoopMinWallDist;
    Curve HoopTiltChance, HoopRotMin, HoopRotMax;
    Curve HoopMoveChance, HoopMoveHorizontalChance;
    Curve HoopMoveDistMin, HoopMoveDistMax, HoopMoveSpeedMin, HoopMoveSpeedMax;
    Curve HoopShieldChance, HoopShieldCooldown;
    Curve HoopHazardChance, HoopHazardCooldown, HoopHazardScale;
    Curve ShrinkingWallsChance, ShrinkingWallsAmount, ShrinkingWallsStartDelay;
    Curve ShrinkingWallsTime, ShrinkingWallsStayTime, ShrinkingWallsCooldown;
    Curve HoopInvertedChance, HoopInvertedRotMin, HoopInvertedRotMax;
};

HoopFlyerSettings DifficultyConfig(int difficulty);  // 0 is Easy, 2 is Hard

}  // namespace lumidor::hoop_flyer
