/*
 * Checks the rules on small boards, the saved form of a game, and the computer's choices. Boards
 * are written as seeds by hole and the side to move: 0 to 5 are RED's pits and 6 its store, 7 to
 * 12 BLUE's pits and 13 its store, and holes left out are empty. The random generators have fixed
 * seeds, so a failure can be repeated.
 */
#include <gtest/gtest.h>

#include <numeric>

#include "foundation/random_pick.h"
#include "games/board/mancala/tests/duel.h"

namespace lumidor::mancala {
namespace {

using enum Player;

TEST(MancalaRules, SowCaptureAndGiveExtraTurns)
{
    struct Case {
        const char* what;
        Board before;
        int pit;
        Board after;
    };
    // In "capture" the last seed lands in empty pit 5, opposite pit 7 with its 3, and 3 + 1 go to
    // the store. In "a full lap" the 13th seed comes back to pit 0, which the move has just
    // emptied, and takes the one in pit 12: the store gets 1 in passing and 2 by capture.
    for (auto [what, board, pit, after] : {
             Case{"skips the other store",
                  {{1, 0, 0, 0, 0, 8}, RED},
                  5,
                  {{2, 0, 0, 0, 0, 0, 1, 1, 1, 1, 1, 1, 1, 0}, BLUE}},
             Case{"no capture on the other side",
                  {{0, 0, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 2}, BLUE},
                  12,
                  {{1, 0, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 1}, RED}},
             Case{"nothing opposite", {{1, 0, 0, 0, 0, 0, 0, 3}, RED}, 0, {{0, 1, 0, 0, 0, 0, 0, 3}, BLUE}},
             Case{"capture", {{1, 0, 0, 2, 0, 0, 0, 3, 1}, RED}, 3, {{1, 0, 0, 0, 1, 0, 4, 0, 1}, BLUE}},
             Case{"extra turn", {{1, 0, 0, 0, 2, 0, 0, 3}, RED}, 4, {{1, 0, 0, 0, 0, 1, 1, 3}, RED}},
             Case{"a full lap", {{13}, RED}, 0, {{0, 1, 1, 1, 1, 1, 3, 1, 1, 1, 1, 1, 0, 0}, BLUE}},
         }) {
        board.Move(pit);
        EXPECT_EQ(board, after) << what << ": " << board.ToString();
    }
}

TEST(MancalaRules, EndWhenASideIsEmptyAndSweepTheRest)
{
    Board board{{0, 0, 0, 0, 0, 1, 10, 3, 0, 0, 0, 4, 0, 5}, RED};
    // While the game runs, just the stores count: 0 for RED's store would be wrong here, as it
    // holds 10 against 5. After the move RED's pits are empty, and BLUE's 3 + 4 are added to its
    // 5.
    EXPECT_EQ(Bot::Score(board), -5);
    board.Move(5);
    EXPECT_TRUE(board.IsGameOver());
    EXPECT_EQ(std::pair(board.ScoreOf(RED), board.ScoreOf(BLUE)), std::pair(11, 12));
}

TEST(MancalaRules, KeepAll48SeedsAndSowWhereTheyAnnounce)
{
    Random random(4);
    for (int game = 0; game < 200; ++game) {
        auto board = Board::Dealt(4, RED);
        while (!board.IsGameOver()) {
            int pit = GetRandomElement(board.GetMoves(), random);
            // Has to be asked before the move, which empties the pit.
            int last = GetNextHoles(pit, board.holes[pit]).back();
            ASSERT_EQ(board.Move(pit).lastHole, last);
            ASSERT_EQ(std::accumulate(board.holes.begin(), board.holes.end(), 0), 48);
        }
        EXPECT_EQ(board.ScoreOf(RED) + board.ScoreOf(BLUE), 48);
    }
}

// BLUE's lead at the end, with perfect play on both sides.
int Solve(const Board& board, int alpha = -mostSeeds, int beta = mostSeeds)
{
    if (board.IsGameOver()) return Bot::Score(board);
    bool isBlue = board.currentPlayer == BLUE;
    // Alpha is the lead BLUE is already sure of, beta the one RED can hold it to. Once they meet,
    // the remaining pits cannot change the result.
    for (int pit = numHoles - 1; pit >= 0 && alpha < beta; --pit) {
        if (!board.CanPlay(pit)) continue;
        Board next = board;
        next.Move(pit);
        int value = Solve(next, alpha, beta);
        if (isBlue)
            alpha = std::max(alpha, value);
        else
            beta = std::min(beta, value);
    }
    return isBlue ? alpha : beta;
}

TEST(MancalaRules, LetTheFirstSideWinByTwoWithOneSeedInEachPit)
{
    // The score is BLUE's lead whoever starts, so the same win by two has opposite signs.
    EXPECT_EQ(Solve(Board::Dealt(1, BLUE)), 2);
    EXPECT_EQ(Solve(Board::Dealt(1, RED)), -2);
}

TEST(MancalaSavedGame, ComesBackOrIsRefusedWhole)
{
    auto board = Board::Dealt(4, BLUE);
    // A move first, so that the saved position has uneven holes and a filled store.
    board.Move(12);
    EXPECT_EQ(DeserializeState(SerializeState(board)), board);
    EXPECT_ANY_THROW(DeserializeState(SerializeState(board).substr(0, 9)));
    // These hold 60 seeds, a side other than the two that play, and a mere 6 seeds.
    for (auto damaged : {Board::Dealt(5, RED), Board::Dealt(4, GREEN), Board{{1, 2, 3}}})
        EXPECT_ANY_THROW(DeserializeState(SerializeState(damaged))) << damaged.ToString();
}

TEST(MancalaComputer, RanksTheBestLastAndOfEqualsTheExtraTurn)
{
    // Pit 8 captures five; pits 11 and 12 each store one, but 11 gives another turn.
    auto moves = Bot::MiniMax({{1, 0, 0, 5, 0, 0, 0, 1, 1, 0, 0, 2, 2}, BLUE}, 1);
    std::vector<int> pits;
    for (auto& move : moves) pits.push_back(move.pit);
    EXPECT_EQ(pits, (std::vector{7, 12, 11, 8}));
    // The five captured seeds and the one that captured them.
    EXPECT_EQ(moves.back().score, 6);
}

TEST(MancalaComputer, OnHardBeatsEasy)
{
    Random random(7);
    // Each side starts once, so that the advantage of the first move cannot decide the test by
    // itself.
    for (auto first : {RED, BLUE})
        EXPECT_GT(Bot::Score(Duel(Difficulty::Easy, Difficulty::Hard, first, random)), 0);
}

}  // namespace
}  // namespace lumidor::mancala
