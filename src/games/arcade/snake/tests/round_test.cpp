/*
 * Checks the snake's rules on a bare Round, with no scene or clock. Each case sets up the segments
 * or inputs it needs, calls MoveOne directly and compares cells.
 */
#include "games/arcade/snake/round.h"

#include <gtest/gtest.h>

namespace lumidor::snake {
namespace {

constexpr Vec2i up{0, 1}, down{0, -1}, left{-1, 0}, right{1, 0};

TEST(SnakeRound, GrowsToThreeAndTurnsOnceInAStepButNeverBack)
{
    // The snake is heading right, so the first left is dropped as a reversal and up is taken in
    // the same step. The second left has to wait for the next step.
    Round round{.queuedInputs = {left, up, left}};
    round.MoveOne();
    EXPECT_EQ(round.segments, (std::vector<Vec2i>{{-3, 1}, {-3, 0}}));
    round.MoveOne();
    round.MoveOne();
    EXPECT_EQ(round.segments, (std::vector<Vec2i>{{-5, 1}, {-4, 1}, {-3, 1}}));
    // The head reaches x = -6, the last column of the usual board, so one more step left hits the
    // wall.
    EXPECT_FALSE(round.MoveOne().crashed);
    EXPECT_TRUE(round.CheckAboutToDie(left));
    EXPECT_TRUE(round.MoveOne().crashed);
}

TEST(SnakeRound, MayFollowItsTailUnlessItGrows)
{
    for (int grows : {0, 1}) {
        // The head moves up into (0, 1), where the tail lies. The tail leaves that cell in the
        // same step unless a pending growth keeps it there.
        Round round{
            .segments = {{0, 0}, {1, 0}, {1, 1}, {0, 1}}, .direction = up, .pendingGrows = grows, .moveN = 9};
        EXPECT_EQ(round.MoveOne().crashed, grows == 1);
    }
}

TEST(SnakeRound, SpeedFollowsTheVariant)
{
    EXPECT_FLOAT_EQ(1 / GetSettings(Difficulty::Easy).StepTime(), 2.31f);
    // Index 0 picks the factor 0.85, so 2.2 * 0.85 = 1.87 moves per second; unset values give 2.2
    // * 1.05 = 2.31.
    EXPECT_FLOAT_EQ(1 / GetSettings(Difficulty::Easy, {{0, 4, 4}}).StepTime(), 1.87f);
}

TEST(SnakeRound, FoodFindsTheLastFreeCellAndRunsOutOnAFullBoard)
{
    // Three by three cells, of which the edges are avoided at all costs.
    Round round{.settings = {.nSquaresAdjX = -5, .nSquaresAdjY = -8, .avoidFoodOnEdgesProb = 1},
                .segments = {{0, 1}, {1, 1}, {1, 0}, {1, -1}, {0, -1}, {-1, -1}, {-1, 0}, {0, 0}},
                .direction = left,
                .pendingGrows = 1};
    Random random(1);
    round.ServeFood(random);
    ASSERT_EQ(round.allFood, (std::vector<Vec2i>{left + up}));
    ASSERT_TRUE(round.MoveOne().ate);
    round.Eat(1, random);
    // The step used up the one pending growth, so 3 is the usual 2 per meal plus the extra 1.
    EXPECT_EQ(round.pendingGrows, 3);
    EXPECT_TRUE(round.allFood.empty());
    EXPECT_TRUE(round.CheckAboutToDie(down) && round.CheckAboutToDie(right));
}

}  // namespace
}  // namespace lumidor::snake
