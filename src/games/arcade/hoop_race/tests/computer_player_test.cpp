/*
 * Checks the jump rule with its default settings and a seeded Random, on both sides of the wanted
 * height and near a hoop.
 */
#include "games/arcade/hoop_race/computer_player.h"

#include <gtest/gtest.h>

namespace lumidor::hoop_race {
namespace {

constexpr int easy = 0, hard = 2;

TEST(HoopRaceComputer, JumpsBelowItsHeightUnlessTheHoopIsNear)
{
    using Target = JumpRule::Target;
    struct Case {
        const char* name;
        Vec2 ball;
        std::optional<Target> hoop;
        bool jumps;
    };
    // On hard a level hoop at 1 asks for a height of 1.15 to 1.2, so 1.1 and 1.3 fall outside the
    // range whatever is drawn. A tilt of 45 adds 0.5, which puts 1.6 below it.
    const Case cases[] = {
        {"no hoop, sunk", {0, -0.1f}, {}, true},
        {"no hoop, high", {0, 0.1f}, {}, false},
        {"far and below", {0, 1.1f}, Target{{5, 1}, 0}, true},
        {"far and above", {0, 1.3f}, Target{{5, 1}, 0}, false},
        {"a tilt raises the height", {0, 1.6f}, Target{{5, 1}, 45}, true},
        {"near", {3.6f, 0.5f}, Target{{5, 1}, 0}, false},
    };
    Random random(1);
    for (auto& [name, ball, hoop, jumps] : cases)
        EXPECT_EQ(JumpRule({}, hard, random).WantsToJump({ball, hoop, hard}, 0.02f), jumps) << name;
}

TEST(HoopRaceComputer, OnEasySpoilsHalfItsDropsAndThenWaits)
{
    Random random(1);
    JumpRule::Sight near{{0, -0.5f}, JumpRule::Target{}, easy};
    int jumps = 0;
    for (int i = 0; i < 400; ++i) {
        JumpRule computer({}, easy, random);
        // The ball at -0.5 is under the lowest wanted height, -0.15, so chance alone decides.
        jumps += computer.WantsToJump(near, 0.02f);
        // Jump or not, the delay is at least 0.5 times 0.9, far longer than one step.
        EXPECT_FALSE(computer.WantsToJump(near, 0.02f));
    }
    // The standard deviation here is 10, so 40 leaves wide room.
    EXPECT_NEAR(jumps, 200, 40);
}

}  // namespace
}  // namespace lumidor::hoop_race
