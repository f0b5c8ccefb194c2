/*
 * Checks the computer's search against a slower one, its choices in positions with a clear answer,
 * and how its strength is derived. The computer plays BLUE and maximises, while RED minimises.
 * Fixed random seeds give each run the same draws.
 */
#include <gtest/gtest.h>

#include "games/board/four_in_a_row/tests/duel.h"

namespace lumidor::four_in_a_row {
namespace {

// Without pruning, and with the winner found by walking along lines.
int PlainMinMax(int depth, const Connect4Board& board, bool maximizing)
{
    // Depth is tested before the winner, so a line completed by the last ply scores 0. A win found
    // with plies to spare scores the depth left, which makes a sooner win worth more.
    if (depth < 1) return 0;
    if (auto ends = board.ReturnWinnerPins()) return board.At(ends->front()) == Player::BLUE ? depth : -depth;
    if (board.IsFull()) return 0;
    // These starting values are also limits: a side that loses whatever it does scores one point
    // against itself, however soon the loss comes. At depth 4, replies worth -2 still give BLUE
    // -1.
    int best = maximizing ? -1 : 1;
    for (int column = 0; column < Connect4Board::Columns; ++column) {
        auto next = board;
        if (!next.DropCoin(maximizing ? Player::BLUE : Player::RED, column)) continue;
        int value = PlainMinMax(depth - 1, next, !maximizing);
        best = maximizing ? std::max(best, value) : std::min(best, value);
    }
    return best;
}

TEST(FourInARowComputer, ScoresAsAPlainSearchDoes)
{
    Random random(2);
    for (int game = 0; game < 8; ++game) {
        Connect4Board board;
        for (bool isBlue = game % 2; !board.CheckGameEnd(); isBlue = !isBlue) {
            // Tries again when the column is full. The loop ends because the game is not over, so
            // some column has room.
            while (!board.DropCoin(isBlue ? Player::BLUE : Player::RED, random.Int(0, 7))) {
            }
            ASSERT_EQ(Ai::MinMax(4, board, !isBlue), PlainMinMax(4, board, !isBlue)) << board.ToString();
        }
    }
}

TEST(FourInARowComputer, WinsRatherThanBlocksAndBlocksRatherThanLoses)
{
    Random random(1);
    for (int depth : {2, 5, 7}) {
        // Column 6 completes BLUE's four and column 0 would only stop RED's. In the next position
        // BLUE has two discs there, so blocking comes first.
        EXPECT_EQ(PlayMinMaxAi(Connect4Board::Of("RRR//R////BBB/"), {depth}, random), 6);
        EXPECT_EQ(PlayMinMaxAi(Connect4Board::Of("RRR//////BB/"), {depth}, random), 0);
    }
    EXPECT_EQ(PlayMinMaxAi(Connect4Board::Of("RRRR/"), hard, random), std::nullopt);
    // Passing over the best column for certain leaves the second best, which is the block.
    Strength careless{.depth = 2, .nextBestProbability = 1};
    EXPECT_EQ(PlayMinMaxAi(Connect4Board::Of("RRR//R////BBB/"), careless, random), 0);
}

TEST(FourInARowComputer, TakesItsStrengthFromTheIntervalAndTheVariants)
{
    EXPECT_EQ(easy.depth, 2);
    EXPECT_EQ(hard.depth, 7);
    auto medium = Strength::Of(Difficulty::Medium, 0.75f, {{8, 1, 2, 0}});
    EXPECT_EQ(std::tie(medium.depth, medium.shallowerProbability, medium.nextBestProbability),
              std::tuple(5, 0.4f, 0));
    // Index 0 of EasyShallower is 0.05. With -1 it is unset, and index 1 of OldEasyShallower gives
    // 0.2 instead.
    EXPECT_EQ(Strength::Of(Difficulty::Easy, 0.4f, {{8, 1, 2, 0}}).shallowerProbability, 0.05f);
    EXPECT_EQ(Strength::Of(Difficulty::Easy, 0.4f, {{8, 1, 2, -1}}).shallowerProbability, 0.2f);
}

TEST(FourInARowComputer, OnHardBeatsEasy)
{
    Random random(7);
    int wins = 0;
    // Hard begins the odd games. Beats is true for a win alone, so a draw counts against it.
    for (int game = 0; game < 8; ++game) wins += Beats(hard, easy, game % 2, random);
    EXPECT_GE(wins, 6);
}

}  // namespace
}  // namespace lumidor::four_in_a_row
