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

    game.playAutomaticallyRandomMoves = false;
    game._forceDifficulty = Difficulty::Easy;
    app->RunFor(1);
    EXPECT_THAT(game.DescribeState(), testing::StartsWith("score 0,"));
    EXPECT_THAT(game.DescribeState(), testing::HasSubstr("free undos 2"));
}

}  // namespace
}  // namespace lumidor::merge_2048
