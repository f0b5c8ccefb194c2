/*
 * Tests the computer player from the evaluation up to whole games. Scores are compared with
 * hand-worked sums and with a plain search, random choices with expected shares, and strengths by
 * letting two of them play each other. Seeds are fixed, so the random draws repeat from run to
 * run.
 */
#include <gtest/gtest.h>

#include "games/board/reversi/tests/duel.h"

namespace lumidor::reversi {
namespace {

using enum ReversiPlayer;

// A reference without pruning or table. A pass must cost one depth here as it does in
// ReversiNegamax, or the two would look equally far only in games without passes.
int PlainNegamax(const AIGameState& game, int depth)
{
    bool isOver = !game.Board.HaveValidMoves(Black) && !game.Board.HaveValidMoves(White);
    if (depth == 0 || isOver) return game.SimpleEvaluateScore(game.CurrentPlayer);
    auto moves = game.GetValidMoves(game.CurrentPlayer);
    if (moves.empty()) return -PlainNegamax({game.Board, Opponent(game.CurrentPlayer)}, depth - 1);
    int best = -1'000'000;
    for (auto move : moves) best = std::max(best, -PlainNegamax(game.MakeBotMove(move), depth - 1));
    return best;
}

TEST(ReversiComputer, JudgesPositionsAsWorkedOutByHand)
{
    EXPECT_EQ(AIGameState{Squares::Opening()}.SimpleEvaluateScore(Black), 0);
    EXPECT_EQ(AIGameState{Squares::Of("XXXO")}.SimpleEvaluateScore(Black), 40);
    // A corner, two discs that close a run, and one more disc that lies open.
    EXPECT_EQ(AIGameState{Squares::Of("XOX")}.SimpleEvaluateScore(Black), 16 + 2 * 2 - 1);
    // Squares 120 + 20, one move, one edge more, a parity of 10 * (0 - 64), frontiers even.
    EXPECT_EQ(AIGameState{Squares::Of("XO")}.EvaluateScore(Black), 140 + 2 * (1 + 1 - 640) + 10);
}

TEST(ReversiComputer, ScoresAsASearchWithoutPruningDoesAlsoAtAPass)
{
    Random random(3);
    auto check = [&](const GameState& game) {
        AIGameState root{game.Board, game.CurrentPlayer};
        // Each position gets a new search object, so no score comes from an earlier table. A
        // search of depth 3 leaves 2 after the root move, and the sign changes because the
        // opponent is then to move.
        for (auto [score, move] : ReversiNegamax(random).GetBestMove(root, 3))
            ASSERT_EQ(score, -PlainNegamax(root.MakeBotMove(move), 2)) << game.Board.ToString();
    };
    // Whichever row Black closes first, White has no reply, so the pass falls within the three
    // levels.
    check({Squares::Of("XO...... ........ XO......"), Black});
    GameState game;
    for (int move = 0; move < 16; ++move) {
        check(game);
        // back() needs a legal move to exist, so this line of play has to last for all 16 moves.
        game.MakeMove(game.LegalMoves().back());
    }
}

TEST(ReversiComputer, TakesTheBestMoveAsOftenAsItsVariantSays)
{
    // The column identifies the move: 1 is the best, 2 the worst.
    std::vector<ScoredMove> moves{{0, {0, 0}}, {9, {0, 1}}, {-9, {0, 2}}};
    Random random(5);
    struct Case {
        float probability;
        int easyDifficulty;
        float best, worst;
    };
    for (auto [probability, easyDifficulty, best, worst] :
         {Case{1, -1, 1, 0}, Case{1, 0, 4 / 7.f, 1 / 7.f}, Case{1, 5, 1 / 3.f, 1 / 3.f},
          Case{1, 10, 1 / 7.f, 4 / 7.f}}) {
        float shares[3] = {};
        for (int i = 0; i < 1000; ++i)
            shares[AIManager::SelectMove(moves, probability, easyDifficulty, random)->Col] += 0.001f;
        // A share from 1000 draws has a standard deviation of at most 0.016, so the tolerance is
        // about three of them.
        EXPECT_NEAR(shares[1], best, 0.05) << easyDifficulty;
        EXPECT_NEAR(shares[2], worst, 0.05) << easyDifficulty;
    }
    EXPECT_EQ(AIManager::GetRandomPositionByHighScore(GameState().LegalMoves()), (Position{5, 4}));
}

TEST(ReversiComputer, TakesItsStrengthFromTheVariants)
{
    struct Case {
        Difficulty difficulty;
        std::vector<int> values;
        int depth;
        float probability;
    };
    // Empty values leave the strength to the difficulty; given ones change it, as Hard with {0, 0}
    // goes from depth 3 to 4.
    for (auto [difficulty, values, depth, probability] :
         {Case{Difficulty::Easy, {}, 1, 0.54f}, Case{Difficulty::Medium, {}, 2, 0.75f},
          Case{Difficulty::Hard, {}, 3, 0.96f}, Case{Difficulty::Easy, {4, 9, 13, 0}, 2, 0.5f},
          Case{Difficulty::Hard, {0, 0}, 4, 1}}) {
        auto strength = Strength::Of(difficulty, {values});
        EXPECT_EQ(strength.depth, depth);
        EXPECT_NEAR(strength.bestMoveProb, probability, 1e-6);
    }
}

TEST(ReversiComputer, OfEveryKindPlaysAWholeGameOfLegalMoves)
{
    Random random(9);
    for (auto botType : {BotType::Minimax, BotType::NegaScout, BotType::ReversiBot, BotType::Greedy})
        EXPECT_NO_THROW(Duel({botType, 2}, {botType, 2}, random));
    // The corner would turn over one disc and (2, 5) two, so the greedy search has to pass up the
    // corner.
    AIGameState twoWays{Squares::Of(".OX..... ........ ..XOO..."), Black};
    EXPECT_EQ(ReversiGreedy::GetBestMove(twoWays), (Position{2, 5}));
}

TEST(ReversiComputer, OnHardBeatsEasy)
{
    Random random(7);
    int wins = 0;
    // Hard has White throughout, and a draw does not count as a win.
    for (int game = 0; game < 8; ++game)
        wins += Duel(Strength::Of(Difficulty::Easy), Strength::Of(Difficulty::Hard), random) == White;
    EXPECT_GE(wins, 6);
}

}  // namespace
}  // namespace lumidor::reversi
