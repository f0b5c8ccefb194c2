/*
 * Turns a difficulty into the thresholds and curves that the course and the walls read. Small
 * helpers do the work: one picks a value by difficulty, one lets a value run from a first to a
 * last number over the hoops placed, and the others build on these two.
 */
#include "games/arcade/hoop_flyer/settings.h"

namespace lumidor::hoop_flyer {

HoopFlyerSettings DifficultyConfig(int difficulty)
{
    // Anything but 0 and 1 counts as Hard.
    auto by = [difficulty](float easy, float medium, float hard) {
        return difficulty == 0 ? easy : difficulty == 1 ? medium : hard;
    };
    // The way to the last value takes 80, 60 or 40 hoops. On Easy, a minimum distance from 5 to
    // 4.6 has come to 4.8 after 40.
    auto ramp = [hoops = by(80, 60, 40)](float first, float last) {
        return Curve::Linear(0, first, hoops, last);
    };
    auto flat = [&](float value) { return ramp(value, value); };
    // Cut to a whole number: after(7) is 14 on Easy, 8 on Medium and 4 on Hard.
    auto after = [&](int hoops) { return int(hoops * by(2, 1.2f, 0.6f)); };
    // The names must keep the order in which the struct declares them. In each group the third
    // number, for shields, is not scaled and is the same at every difficulty.
    return {
        .StartInGroups = {{after(3), after(7), 5, after(14), after(22), after(18)},
                          {after(7), after(3), 7, after(20), after(15), after(24)},
                          {after(4), after(10), 4, after(9), after(25), after(14)}},
        .HoopDistMin = ramp(by(5, 5.4f, 5.6f), by(4.6f, 5, 5.2f)),
        .HoopDistMax = flat(by(5.6f, 6, 6.4f)),
        .HoopMinY = ramp(by(-1.2f, -1.6f, -2), -3),
        .HoopMaxY = ramp(by(1, 1.4f, 1.8f), 2.4f),
        .HoopScale = ramp(by(1.3f, 1.18f, 1.06f), by(1.1f, 1.02f, 0.95f)),
        .HoopMinWallDist = flat(by(1.6f, 1.4f, 1.2f)),
        .HoopTiltChance = ramp(25, by(40, 50, 60)),
        .HoopRotMin = ramp(8, by(0, -8, -12)),
        .HoopRotMax = ramp(22, 40),
        .HoopMoveChance = ramp(20, by(30, 40, 55)),
        .HoopMoveHorizontalChance = ramp(15, 35),
        .HoopMoveDistMin = ramp(1, 1.5f),
        .HoopMoveDistMax = ramp(1.6f, 2.8f),
        .HoopMoveSpeedMin = ramp(0.5f, by(0.7f, 0.9f, 1.1f)),
        .HoopMoveSpeedMax = ramp(0.8f, by(1.1f, 1.4f, 1.8f)),
        .HoopShieldChance = flat(by(25, 16, 10)),
        .HoopShieldCooldown = flat(by(8, 12, 16)),
        .HoopHazardChance = ramp(10, by(15, 22, 30)),
        .HoopHazardCooldown = ramp(6, by(5, 4, 2)),
        .HoopHazardScale = ramp(by(1.5f, 1.45f, 1.4f), 1.3f),
        .ShrinkingWallsChance = flat(by(10, 15, 20)),
        .ShrinkingWallsAmount = ramp(1.2f, by(1.4f, 1.6f, 1.8f)),
        .ShrinkingWallsStartDelay = flat(0.5f),
        .ShrinkingWallsTime = flat(2),
        .ShrinkingWallsStayTime = ramp(4, by(5, 7, 9)),
        .ShrinkingWallsCooldown = flat(by(14, 10, 7)),
        .HoopInvertedChance = ramp(6, by(8, 12, 16)),
        .HoopInvertedRotMin = flat(-35),
        .HoopInvertedRotMax = flat(-15),
    };
}

}  // namespace lumidor::hoop_flyer
