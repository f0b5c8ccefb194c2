/*
 * Starts the game against the computer in a test host and checks that a position set by hand is
 * played on from there.
 */
#include "games/board/draughts/game.h"

#include "gameframework/tests/host_test.h"
#include "games/board/draughts/controller.h"

namespace lumidor::draughts {
namespace {

using DraughtsGame = HostTest;

TEST_F(DraughtsGame, ATestPositionIsPlayedFromTheSideThatItNames)
{
    GameCatalog::Add(TheGame());
    host->playingAgainstBot = true;
    Start("23_DAMA");
    app->RunFor(1);
    // BLUE's king on c3 has one capture, over d4 to e5, after which it is RED's turn.
    Game<ControllerDama>().OnTestLevelChanged(
        {{{{0, 0}, Player::RED}, {{3, 3}, Player::RED}, {{2, 2}, Player::BLUE, true}}, Player::BLUE});
    app->RunFor(3);
    // The king had to jump backwards.
    EXPECT_THAT(Game().DescribeState(),
                testing::HasSubstr("....B...\n........\n........\n........\nw......."));
    EXPECT_TRUE(Game().canTap());
}

}  // namespace
}  // namespace lumidor::draughts
