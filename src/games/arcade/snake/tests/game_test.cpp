/*
 * Runs the snake game in the test host and checks its described state and score after set
 * stretches of time. Each test swaps in a round of its own through Begin, so the outcome doesn't
 * hang on where the food lands. Where the speed is set to 6.5, a step takes 1 / (6.5 * 1.05) =
 * 0.147 s, and the waits are chosen around that.
 */
#include "games/arcade/snake/game.h"

#include "gameframework/tests/host_test.h"
#include "gameframework/widgets/game_score.h"
#include "games/arcade/snake/controller.h"

namespace lumidor::snake {
namespace {

using testing::HasSubstr;

struct SnakeHost : HostTest {
    SnakeHost()
    {
        GameCatalog::Add(TheGame());
        Start("54_SNAKE");
        app->RunFor(0.6);
    }
    SnakeGame& Snake() { return Game<SnakeGame>(); }
    // Half extents of 36 and 0 leave one row of 73 cells. The snake starts at x = -3 heading
    // right, with no food to meet and the wall only at x = 37.
    void BeginOnALongLane()
    {
        Snake().Begin(
            {.settings = {.movesPerSecond = 6.5f, .nSquaresAdjX = 30, .nSquaresAdjY = -9, .numFood = 0}});
    }
};

TEST_F(SnakeHost, GetsAsFarAtAnyFrameRate)
{
    for (int rate : {30, 60, 120}) {
        BeginOnALongLane();
        for (int frame = 0; frame < 5 * rate; ++frame) app->RunFrame(1.f / rate);
        EXPECT_THAT(Snake().DescribeState(), HasSubstr("snake 30,0 ")) << rate;  // 33 steps in 4.88 s
    }
}

TEST_F(SnakeHost, StandsStillUnderAPopupAndGoesOnWithoutAJump)
{
    BeginOnALongLane();
    app->RunFor(0.6);
    std::string before = Snake().DescribeState();
    Snake().Block(LevelControllerExt::CanTapIndex::CloseConfirmationPopupShowing);
    app->RunFor(3);
    Snake().Unblock(LevelControllerExt::CanTapIndex::CloseConfirmationPopupShowing);
    // The three blocked seconds are worth some 20 steps, and none of them may be made up in this
    // frame.
    app->RunFrame();
    EXPECT_EQ(Snake().DescribeState(), before);
    app->RunFor(0.2);
    EXPECT_NE(Snake().DescribeState(), before);
}

TEST_F(SnakeHost, GrowingToItsFirstLengthIsNoNewBest)
{
    auto celebrates = [&] { return host->ui.gameScore->object.FindObject("NewBest") != nullptr; };
    Snake().Begin(
        {.settings = {.movesPerSecond = 6.5f, .nSquaresAdjX = 30, .nSquaresAdjY = -9}, .allFood = {{3, 0}}});
    // The food is six steps away, or 0.88 s: the first wait ends before it is eaten, the second
    // after.
    app->RunFor(0.7);
    EXPECT_EQ(Snake().GetScore(), 3);
    EXPECT_FALSE(celebrates());
    app->RunFor(0.8);
    EXPECT_TRUE(celebrates());
}

TEST_F(SnakeHost, FillingTheBoardEndsTheGame)
{
    // One row of five cells, of which only (2, 0) is free. The single step of 0.476 s that fits
    // into the wait eats there and grows the snake to five.
    Snake().Begin({.settings = {.nSquaresAdjX = -4, .nSquaresAdjY = -9},
                   .segments = {{1, 0}, {0, 0}, {-1, 0}, {-2, 0}},
                   .pendingGrows = 1});
    app->RunFor(0.7);
    EXPECT_TRUE(Snake().gameWon());
    EXPECT_THAT(Snake().DescribeState(), HasSubstr("snake 2,0 "));
    EXPECT_EQ(Snake().GetScore(), 5);
}

}  // namespace
}  // namespace lumidor::snake
