/*
 * Plays through the running app: taps tiles, lets time pass and compares the position that the
 * controller describes. The app runs on before a tap, so that the tap falls into the person's turn
 * and not into the computer's.
 */
#include "games/board/tic_tac_toe/controller.h"

#include "gameframework/tests/host_test.h"
#include "games/board/shared/tests/online_test.h"
#include "games/board/tic_tac_toe/game.h"

namespace lumidor::tic_tac_toe {
namespace {

using TicTacToeGame = HostTest;

TEST_F(TicTacToeGame, TheComputerLosesWhenItsTimeRunsOut)
{
    GameCatalog::Add(TheGame());
    host->playingAgainstBot = true;
    Start("4_TRIS");
    app->RunFor(3);
    TapOn("Tile0");
    std::string position = Game().DescribeState();
    ASSERT_THAT(position, testing::StartsWith("BLUE plays O"));

    Game().TurnTimerCompleted();
    app->RunFor(4);
    EXPECT_EQ(Game().DescribeState(), position) << "its move comes too late";
    EXPECT_TRUE(IsSeen("You won!"));
}

TEST_F(TicTacToeGame, TheComputerPlaysAsWellAsItsDifficultySays)
{
    GameCatalog::Add(TheGame());
    host->playingAgainstBot = true;
    host->difficulty = Difficulty::Hard;
    Start("4_TRIS");
    Game<ControllerTris>().difficultyInvervalHard = {1, 1};
    // With both ends of the interval at 1, X on 0 draws O to the centre, X on 1 forces O to 2, and
    // X on 6 forces O to 3.
    for (auto tile : {"Tile0", "Tile1", "Tile6"}) {
        app->RunFor(3);
        TapOn(tile);
    }
    app->RunFor(3);
    EXPECT_EQ(Game().DescribeState(), "RED plays X\nX X O\nO O .\nX . .") << "it blocks both lines";
}

using TicTacToeOnline = board::OnlineTest;

TEST_F(TicTacToeOnline, EveryTurnIsTimed)
{
    ExpectTimedTurns<ControllerTris>(TheGame(), [](auto& game) { game.OnTap(0); });
}

}  // namespace
}  // namespace lumidor::tic_tac_toe
