/*
 * Runs the whole game in a test host, through its controller and real frames, to check automatic
 * play, the restart at another difficulty, and when points and the end are reported.
 */
#include "games/numbers/merge_2048/controller.h"

#include "gameframework/tests/host_test.h"
#include "games/numbers/merge_2048/game.h"

namespace lumidor::merge_2048 {
namespace {

using Z048Game = HostTest;

TEST_F(Z048Game, PlaysByItselfAndBeginsAnewAtAnotherDifficulty)
{
    GameCatalog::Add(TheGame());
    Start("48_2048");
    auto& game = Game<Z048Controller>();
    game.playAutomaticallyRandomMoves = true;
    app->RunFor(5);
    EXPECT_GT(game.GetScore(), 0);

    // Stopped first, as further automatic moves could score in the new game.
    game.playAutomaticallyRandomMoves = false;
    game._forceDifficulty = Difficulty::Easy;
    app->RunFor(1);
    EXPECT_THAT(game.DescribeState(), testing::StartsWith("score 0,"));
    EXPECT_THAT(game.DescribeState(), testing::HasSubstr("free undos 2"));
}

TEST_F(Z048Game, TheLastPointsCountBeforeTheTilesHaveSlid)
{
    // Two 4s above a diagonal pattern: the last merge.
    StateForDiff state{.gameIsFinished = false, .previousHigh = 512};
    for (Vec2i cell : allCells) state.blocks.push_back({8 << (cell.x + 3 - cell.y), cell.x, cell.y});
    // The top row becomes 4 4 16 32. Pushed left it is 8 16 32 above 16 32 64, so no equal tiles
    // meet; unhalved, 32 would land on 32.
    for (auto& block : state.blocks)
        if (block.y == 3) block.value = block.x < 2 ? 4 : block.value / 2;
    Model("2048").Set("medium", state);
    GameCatalog::Add(TheGame());
    Start("48_2048");
    app->RunFor(1);
    Input::KeyDown(Key::Left);
    app->RunFrame();
    EXPECT_EQ(Game().GetScore(), 8);
    EXPECT_FALSE(host->finished);
    app->RunFor(0.5);
    EXPECT_TRUE(host->finished);
}

}  // namespace
}  // namespace lumidor::merge_2048
