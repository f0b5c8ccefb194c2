#include "games/arcade/pool/computer_player.h"

#include <gtest/gtest.h>

namespace lumidor::pool {
namespace {

using enum BilliardType;

Round With(std::vector<Billiard> billiards)
{
    billiards.push_back({WHITE, {0, 0}});
    billiards.push_back({BLACK, {5, 9}});
    return Round::RetoreGameState(Player::BLUE, billiards);
}

TEST(PoolComputer, AimsAtTheNearestOwnBallThatItSees)
{
    struct Case {
        const char* name;
        std::vector<Billiard> billiards;
        Vec2 target;
    };
    for (auto& [name, billiards, target] : {
             Case{"the nearest", {{BLUE, {0, -9}}, {BLUE, {0, 5}}}, {0, 5}},
             Case{"the nearest is hidden", {{BLUE, {0, -9}}, {BLUE, {0, 5}}, {RED, {0, 3}}}, {0, -9}},
             Case{"seen through a narrow gap", {{BLUE, {0, -9}}, {BLUE, {0, 5}}, {RED, {1, 3}}}, {0, 5}},
             Case{"all are hidden", {{BLUE, {0, -9}}, {BLUE, {0, 5}}, {RED, {0, 3}}, {RED, {0, -3}}}, {0, 5}},
             Case{"the black one is due", {{RED, {0, 3}}}, {5, 9}},
         })
        EXPECT_EQ(FindBilliardTargetForCPU(With(billiards)), target) << name;
}

TEST(PoolComputer, ShootsHarderAndTruerTheStrongerItIs)
{
    Random random(1);
    Round round = With({{BLUE, {0, 5}}});
    for (float strength : {0.1f, 0.6f, 1.f}) {
        float widest = 0;
        for (int i = 0; i < 200; ++i)
            widest = std::max(widest, Distance(ChooseShot(round, strength, random), {0, 10 * strength}));
        EXPECT_NEAR(widest, 2 * (1 - strength), 0.05f) << strength;
    }
}

}  // namespace
}  // namespace lumidor::pool
