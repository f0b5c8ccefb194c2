/*
 * Plays whole games through the host, from a tap to the message on the screen. The fixture
 * registers the game, chooses the bot as opponent and starts it by its id, in that order. The
 * remaining tests hand the game to the shared checks for results and for timed online turns.
 */
#include "games/board/four_in_a_row/game.h"

#include "gameframework/tests/host_test.h"
#include "games/board/four_in_a_row/controller.h"
#include "games/board/shared/tests/online_test.h"
#include "games/board/shared/tests/result_test.h"

namespace lumidor::four_in_a_row {
namespace {

struct FourInARowGame : HostTest {
    FourInARowGame()
    {
        GameCatalog::Add(TheGame());
        host->playingAgainstBot = true;
        Start("5_FOURINAROW");
        app->RunFor(1);
    }
};

TEST_F(FourInARowGame, ATestPositionIsPlayedWithoutTheQuestionWhetherToResume)
{
    // RED is to move by default and is the person here, so a disc in column 0 makes four.
    Game<ControllerConnect4>().OnTestLevelChanged({{Connect4Board::Of("RRR/BB/B/")}});
    app->RunFor(2);
    TapOn("Column0");
    app->RunFor(3);
    EXPECT_TRUE(IsSeen("You won!"));
}

TEST_F(FourInARowGame, WhoeverRunsOutOfTimeLoses)
{
    Game<ControllerConnect4>().OnTestLevelChanged({});
    app->RunFor(1);
    Game().TurnTimerCompleted();
    app->RunFor(3);
    EXPECT_TRUE(IsSeen("The bot won"));
}

using FourInARowResult = board::ResultTest;

TEST_F(FourInARowResult, CountsWithTheLastDisc)
{
    ExpectToCountWithTheLastMove(TheGame(), "connect4_Medium",
                                 SerializeState({Connect4Board::Of("RRR/BB/B/")}), "Column0");
}

using FourInARowOnline = board::OnlineTest;

TEST_F(FourInARowOnline, EveryTurnIsTimed)
{
    // A finger lifted at the board's origin serves as the move that ends a turn.
    ExpectTimedTurns<ControllerConnect4>(TheGame(), [](auto& game) { game.PinRelease({}); });
}

}  // namespace
}  // namespace lumidor::four_in_a_row
