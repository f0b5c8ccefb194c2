/*
 * Checks mancala through the running game and through its result. One test sends positions to the
 * controller as a level change and then taps; the other plays a last move and reads the scores.
 */
#include "games/board/mancala/game.h"

#include "foundation/tests/report_lines.h"
#include "games/board/mancala/controller.h"
#include "games/board/shared/tests/result_test.h"

namespace lumidor::mancala {
namespace {

using testing::HasSubstr;
using MancalaGame = HostTest;

TEST_F(MancalaGame, ATestPositionNeedsAllFourteenHoles)
{
    GameCatalog::Add(TheGame());
    Start("67_MANCALA");
    auto& game = Game<MancalaController>();
    ReportLines log;
    game.onTestLevelChanged({Player::RED, {1, 2, 3}});
    EXPECT_THAT(log.Take(), testing::Contains(HasSubstr("insuficient ballsPerHole")));

    // The single seed of pit 5 falls into hole 6 and makes 7 into 8. Ending there leaves RED to
    // move.
    game.onTestLevelChanged({Player::RED, {2, 0, 0, 0, 0, 1, 7, 0, 0, 0, 0, 0, 3, 9}});
    app->RunFor(1);
    TapOn("Pit5");
    app->RunFor(2);
    EXPECT_THAT(game.DescribeState(), HasSubstr("RED to move, 8 : 9"));
}

using MancalaResult = board::ResultTest;

TEST_F(MancalaResult, CountsBeforeTheSweep)
{
    // RED's last seed makes 9 into 10 and empties that side, so the nine seeds in pit 11 go to
    // BLUE.
    Board board{.holes = {0, 0, 0, 0, 0, 1, 9, 0, 0, 0, 0, 9, 0, 0}};
    ExpectToCountWithTheLastMove(TheGame(), "mancala_Medium", SerializeState(board), "Pit5", 1);
    EXPECT_EQ(host->scores.Get(Player::RED), 10);
    EXPECT_EQ(host->scores.Get(Player::BLUE), 9);
}

}  // namespace
}  // namespace lumidor::mancala
