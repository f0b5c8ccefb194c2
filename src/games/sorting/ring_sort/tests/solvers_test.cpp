/*
 * Compares the solvers with known depths, with plain searches and with each other, on generated
 * and hand-written boards. A depth is the number of moves plus one, so 1 means that the board is
 * solved already. Each board is turned into the state of the solver under test, and some solutions
 * are played back with After() to show that they lead where they claim.
 */
#include <gtest/gtest.h>

#include "games/sorting/ring_sort/level.h"
#include "games/sorting/ring_sort/solution.h"
#include "games/sorting/ring_sort/solvers/random_walker.h"
#include "games/sorting/ring_sort/solvers/solver_new3.h"
#include "games/sorting/ring_sort/toolbox/plain_solvers.h"
#include "games/sorting/shared/tests/boards.h"

namespace lumidor::ring_sort {
namespace {

using namespace sorting;
using solver_new3::RandomWalker, solver_new3::SolverNew3;
using BoltState = solver_new3::State;

RingSortLevel Generated(int n, int numEmpty, int seed)
{
    RingSortLevel level;
    level.n = n;
    level.numEmpty = numEmpty;
    level.seed = std::uint16_t(seed);
    level.GenerateValsFromSeed();
    return level;
}

// The last pile is the extra bolt, which the plain solvers don't know, so they get one bolt less
// than the board has. That pile must be empty here: a nut on it would be added past the end of
// state.
template<class Plain>
int DepthByPlainSolver(const Board& board)
{
    Plain solver(int(board.size()) - 1, 0, board[0].numPerBottle);
    for (auto& pile : board)
        for (int color : pile.bottleColorIds) solver.state[pile.id].Add(color);
    return solver.Solve2().solutionMinDepth;
}

TEST(RingSolvers, AllKnowTheShortestSolutionsOfTheFirstSeeds)
{
    struct Case {
        int n, numEmpty;
        std::vector<int> moves;  // by seed; -1: unsolvable
    };
    for (auto [n, numEmpty, moves] : {Case{5, 2, {5, 7, 8, 7, 6, 5, 4, 6, 8, 6}},
                                      {8, 2, {15, 17, 19, 19, 17, 18, 19, 18, 18, 16}},
                                      {4, 1, {-1, 6, 6, 8, -1, 6, 6, -1, 5, 9}}}) {
        for (int seed = 0; seed < 10; ++seed) {
            SCOPED_TRACE(Format("{0} bolts, seed {1}", n, seed));
            Board board = Generated(n, numEmpty, seed).OpeningBoard();
            int depth = moves[seed] < 0 ? SolutionInf::noSolution : moves[seed] + 1;
            FullSolutionInf solution = GetSolutionInternal(board);
            EXPECT_EQ(solution.solutionMinDepth, depth);
            // At most 16 moves are kept: a solution of 19 moves has depth 20 but a list of 16. The
            // -1 of an unsolvable board becomes an empty list.
            EXPECT_EQ(int(solution.moves.size()), std::clamp(moves[seed], 0, 16));
            EXPECT_EQ(Solver(ToSolverState<State>(board)).Solve2().solutionMinDepth, depth);
            EXPECT_EQ(SolverP2(ToSolverState<StateP2_32Bit>(board)).Solve2().solutionMinDepth, depth);
            if (n > 5) continue;
            EXPECT_EQ(DepthByPlainSolver<SolverNew>(board), depth);
            EXPECT_EQ(DepthByPlainSolver<SolverNew2>(board), depth);
        }
    }
}

TEST(RingSolvers, AStarFindsWhatAPlainSearchFindsAlsoWithAPartlyOpenBolt)
{
    for (int seed = 0; seed < 100; ++seed) {
        // The second argument runs through 3, 4, 5 and 3 again as the seed rises.
        Board board = SmallBoard(seed, 3 + seed % 4 % 3);
        if (IsSolved(board)) continue;
        int depth = PlainDepth(board);
        FullSolutionInf solution = SolverNew3(ToSolverState<BoltState>(board)).Solve2();
        EXPECT_EQ(solution.solutionMinDepth, depth) << seed;
        EXPECT_EQ(SolverP2(ToSolverState<StateP2_32Bit>(board)).Solve2().solutionMinDepth, depth) << seed;
        // A longer solution has its later moves cut off and couldn't be played to the end.
        if (depth > SolverNew3::mostMovesKept) continue;
        for (MoveInf move : solution.moves) board = After(board, move);
        EXPECT_TRUE(IsSolved(board)) << seed;
    }
}

TEST(RingSolvers, ANutOnThePartlyOpenBoltMustStillComeBack)
{
    // The last bolt has one open slot and holds the fourth 0. No bolt mixes colours, yet the board
    // is solved only once that nut joins the other three.
    Board board = BoardOf("000 1111 0", 1);
    EXPECT_EQ(GetSolutionInternal(board).moves, (std::vector<MoveInf>{{2, 0}}));
    EXPECT_EQ(GetSolutionByRandomWalk(board, SeededRandom(1)).moves, (std::vector<MoveInf>{{2, 0}}));
}

TEST(RingSolvers, TheExtraBoltIsUsedOnlyWhereNeeded)
{
    // Bolts 2 and 3 are empty, so no move may use the extra bolt 4. On the next board the extra
    // bolt is pile 2, the only one with room.
    for (MoveInf move : GetSolutionInternal(BoardOf("0101 1010 - - -", 4)).moves) EXPECT_NE(move.to, 4);
    EXPECT_EQ(GetSolutionInternal(BoardOf("0101 1010 -", 4)).BestFirstMoveTo(), 2);
}

TEST(RingSolvers, RandomWalksSolveSmallBoardsAndAdmitDefeat)
{
    for (bool recursive : {false, true}) {
        auto walk = [&](const Board& board) {
            return RandomWalker(SeededRandom(7)).DoRandomWalk(ToSolverState<BoltState>(board), recursive);
        };
        Board board = Generated(5, 2, 2).OpeningBoard();
        SolutionInf solution = walk(board);
        // Eight moves plus one, as in the table of the first test. The board two lines down is an
        // unsolvable one from that table.
        EXPECT_EQ(solution.solutionMinDepth, 9);
        EXPECT_EQ(PlainDepth(After(board, {solution.bestFirstMoveFrom, solution.bestFirstMoveTo})), 8);
        EXPECT_EQ(walk(Generated(4, 1, 0).OpeningBoard()).solutionMinDepth, 0);
        EXPECT_EQ(walk(BoardOf("0000 - -")).solutionMinDepth, 1);
    }
}

TEST(RingSolvers, AStarKeepsItsLimits)
{
    // This board can be solved in 15 moves, so a missing solution comes from the abort or the node
    // limit.
    BoltState state = Generated(8, 2, 0).ToSolverNew3State();
    SolverNew3 aborted(state), limited(state);
    aborted.Abort();
    limited.game.maxNodes = 10;
    EXPECT_FALSE(aborted.Solve2().HasSolution());
    EXPECT_FALSE(limited.Solve2().HasSolution());
    EXPECT_THROW(BoltState(5, 7, 7), std::invalid_argument);
}

TEST(RingSolvers, PositionsAreEqualInAnyOrderOfTheirWholeBolts)
{
    auto parse = BoltState::ParseStateFromStringMinimal;
    BoltState state = parse("[1,2,_] [2,2,1] [1,_]");
    EXPECT_TRUE(state.Equals(parse("[2,2,1] [1,2,_] [1,_]")));
    // The last bolt has fewer slots than the others, so its contents can't trade places with those
    // of a whole bolt.
    EXPECT_FALSE(state.Equals(parse("[2,2,1] [1,_,_] [1,2]")));
    EXPECT_EQ(state.ToString(), "N:3, npb:3, lastBottle:2\n   [1,2,_]\n   [2,2,1]\n   [1,_]");

    solver_new3::Game game(parse("[1,2] [1,_] [2,_]"));
    // Colours count from 1 in the parsed text and from 0 in the history. Each line ends with the
    // moves made and the estimate of those left: 0 and 2, 1 and 1, 2 and 0.
    EXPECT_EQ(game.GetHistory(*game.Solve()), "|01|0 |1 |  0  2\n|0 |0 |11|  1  1\n|  |00|11|  2  0");
}

}  // namespace
}  // namespace lumidor::ring_sort
