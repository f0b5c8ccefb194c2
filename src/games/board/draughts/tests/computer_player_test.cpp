/*
 * Pins down how the computer values moves, when it breaks off a chain and how strongly it plays.
 * Boards are drawn from row 8 down to row 1, while moves give column and row counted from 0.
 */
#include <gtest/gtest.h>

#include "games/board/draughts/tests/duel.h"

namespace lumidor::draughts {
namespace {

// A captured man counts 1, a captured king 2 and crowning 1, and the rest of a chain is included.
// In the last case g7 takes f6 and then d4, which makes 2, but b2 can take the piece on c3 in
// reply, which leaves 1.
TEST(DraughtsComputer, CountsPiecesKingsAndCrownsLessTheReply)
{
    struct Case {
        const char* board;
        Move move;
        int alone, withReply;
    };
    for (auto [board, move, alone, withReply] : {
             Case{"........ ........ ........ ........ ........ ........ .b...... ......w.",
                  {{1, 1}, {0, 0}},
                  1,
                  1},
             Case{"........ ........ ........ ....b... ...W.... ........ ........ ......w.",
                  {{4, 4}, {2, 2}},
                  2,
                  2},
             Case{"........ ........ ........ ........ ........ ..b..... .w...... ......w.",
                  {{2, 2}, {0, 0}},
                  2,
                  2},
             Case{"........ ......b. .....w.. ........ ...w.... ........ .w...... w.......",
                  {{6, 6}, {4, 4}},
                  2,
                  1},
         }) {
        CheckersEngine engine(Board::Of(board));
        EXPECT_EQ(engine.GetMoveScore(move, false), alone) << board;
        EXPECT_EQ(engine.GetMoveScore(move, true), withReply) << board;
    }
}

TEST(DraughtsComputer, StopsAChainThatWouldCostItsKingOnlyWhereItMay)
{
    auto board = "........ ........ ........ ....B... ...w.... ........ .w...... w.......";
    Random random(1);
    auto choice = [&](bool takesForced, std::optional<Vec2i> chainPiece) {
        return CheckersEngine(Board::Of(board, takesForced))
            .GetGoodMoveForPlayer(Player::BLUE, chainPiece, random);
    };
    // Taking d4 wins a man, but b2 then takes the king on c3: 1 - 2 = -1.
    Move capture{{4, 4}, {2, 2}};
    EXPECT_EQ(choice(true, Vec2i{4, 4}), capture);
    EXPECT_EQ(choice(false, {}), capture);  // a turn always begins with a capture where there is one
    board = "........ ........ .....b.. ....B... ...w.... ........ .w...... w.......";
    // The man on f6 now blocks d4 from jumping over the king on e5, so stopping costs nothing and
    // beats a loss of 1.
    EXPECT_EQ(choice(false, Vec2i{4, 4}), std::nullopt);
}

TEST(DraughtsComputer, TakesItsStrengthFromTheVariants)
{
    struct Case {
        std::vector<int> values;
        float medium, hard;
    };
    for (auto [values, medium, hard] :
         {Case{{}, 0.5f, 0.925f}, Case{{-1, 0, 7, 7}, 0.7f, 0.995f}, Case{{1, 0, 7, -1}, 0.15f, 0.7f}}) {
        Variants variants{values};
        EXPECT_EQ(variants.EngineMoveProbability(Difficulty::Easy), 0);
        EXPECT_EQ(variants.EngineMoveProbability(Difficulty::Medium), medium);
        EXPECT_EQ(variants.EngineMoveProbability(Difficulty::Hard), hard);
    }
}

TEST(DraughtsComputer, OnHardBeatsEasy)
{
    Random random(7);
    int wins = 0;
    // Odd games are played with compulsory captures, even ones without. BLUE is the hard side, and
    // a draw does not count as a win.
    for (int game = 0; game < 20; ++game)
        wins += Duel(Difficulty::Easy, Difficulty::Hard, random, game % 2) == Player::BLUE;
    EXPECT_GE(wins, 14);
}

}  // namespace
}  // namespace lumidor::draughts
