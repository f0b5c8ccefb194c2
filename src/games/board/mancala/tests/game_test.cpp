#include "games/board/mancala/game.h"

#include "foundation/tests/report_lines.h"
#include "gameframework/tests/host_test.h"
#include "games/board/mancala/controller.h"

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

    game.onTestLevelChanged({Player::RED, {2, 0, 0, 0, 0, 1, 7, 0, 0, 0, 0, 0, 3, 9}});
    app->RunFor(1);
    TapOn("Pit5");
    app->RunFor(2);
    EXPECT_THAT(game.DescribeState(), HasSubstr("RED to move, 8 : 9"));
}

}  // namespace
}  // namespace lumidor::mancala
