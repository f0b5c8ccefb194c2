/*
 * Checks the board's rules and the computer's choice of a cell without a scene. The rules are
 * tested by playing out the whole tree of games and on written positions. The choice is tested at
 * difficulty 1 on fixed positions, and then by counting the wins of a simulated person over seeded
 * games.
 */
#include "games/board/tic_tac_toe/board.h"

#include <gtest/gtest.h>

namespace lumidor::tic_tac_toe {
namespace {

// Counts the ways to play on from this position with `mark` to move. A finished position is one
// game; otherwise the counts behind the free cells add up. Trial marks are taken back, so the
// board leaves as it came.
int CountGames(Board& board, TipoTris mark)
{
    if (board.ControllaSeVinto(TipoTris::X) || board.ControllaSeVinto(TipoTris::O) || board.IsGrigliaPiena())
        return 1;
    int games = 0;
    for (int cell = 0; cell < Board::numCells; ++cell) {
        if (board[cell] != TipoTris::VUOTO) continue;
        board[cell] = mark;
        games += CountGames(board, mark == TipoTris::X ? TipoTris::O : TipoTris::X);
        board[cell] = TipoTris::VUOTO;
    }
    return games;
}

TEST(TicTacToeBoard, HasAsManyGamesAsEverybodyCounts)
{
    Board board;
    // This is less than 9! = 362880, the number of orders in which nine cells can be filled,
    // because a game stops at its first line.
    EXPECT_EQ(CountGames(board, TipoTris::X), 255168);
}

TEST(TicTacToeBoard, TheLowestOfTwoLinesCounts)
{
    EXPECT_EQ(Board::Of("XXX XOO XOO").ControllaSeVinto(TipoTris::X), 0);
    EXPECT_EQ(Board::Of("OOX OXO XOO").ControllaSeVinto(TipoTris::X), 7);
    EXPECT_EQ(Board::Of("XXO OOX XOX").ControllaSeVinto(TipoTris::X), std::nullopt);
}

TEST(TicTacToeComputer, TakesTheCentreThenWinsThenBlocks)
{
    struct Case {
        const char *board, *why;
        int cell;
    };
    for (auto& [board, why, cell] : {Case{"... ... ...", "the centre at the start", 4},
                                     {"X.. ... ...", "the centre as an answer to a corner", 4},
                                     {"XX. OO. ...", "its own line before the player's", 5},
                                     {"X.X .O. ...", "the player's line", 1},
                                     {"OX. .X. O..", "its own line, although the player's comes first", 3}})
        for (int seed = 0; seed < 20; ++seed) {
            Random random{std::uint64_t(seed)};
            EXPECT_EQ(ChooseCell(Board::Of(board), 1, random), cell) << why;
        }
}

// A person who wins and blocks where they can, and otherwise plays anywhere.
bool PersonWins(Vec2 difficulty, int seed)
{
    Random random{std::uint64_t(seed)};
    // Even seeds let the person begin and odd ones the computer, so seeds 1 to 200 give either
    // side 100 starts.
    bool isPersonsTurn = seed % 2 == 0;
    for (Board board;; isPersonsTurn = !isPersonsTurn) {
        if (board.IsGrigliaPiena()) board = {};  // play goes on until somebody completes a line
        TipoTris mark = isPersonsTurn ? TipoTris::X : TipoTris::O;
        int cell;
        if (isPersonsTurn) {
            // Both questions are put from the computer's side: the cell where it would block X is
            // the one where the person wins, so that comes first.
            auto third = board.ControllaSePuoiBloccare();
            if (!third) third = board.ControllaSePuoiVincereCPU();
            cell = third ? *third : ChooseCell(board, 0, random);
        } else {
            cell = ChooseCell(board, random.Float(difficulty.x, difficulty.y), random);
        }
        board[cell] = mark;
        if (board.ControllaSeVinto(mark)) return isPersonsTurn;
    }
}

TEST(TicTacToeComputer, LosesMoreOftenOnEasyThanOnHard)
{
    // The app's intervals for Easy, Medium and Hard.
    int wins[3] = {};
    constexpr Vec2 difficulties[] = {{0.1f, 0.4f}, {0.5f, 0.75f}, {0.75f, 1}};
    for (int i = 0; i < 3; ++i)
        for (int seed = 1; seed <= 200; ++seed) wins[i] += PersonWins(difficulties[i], seed);
    EXPECT_GT(wins[0], wins[1] + 15);
    EXPECT_GT(wins[1], wins[2] + 15);
}

}  // namespace
}  // namespace lumidor::tic_tac_toe
