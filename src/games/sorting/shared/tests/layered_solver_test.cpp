/*
 * Compares the solvers with the plain breadth-first search on small seeded boards, which makes
 * every failure repeatable by its seed. Depths must match exactly for `Solve2`, while `Solve` is
 * held only to a lower bound and to telling solvable boards from others. The last test covers
 * giving up.
 */
#include "games/sorting/shared/solvers/layered_solver.h"

#include <gtest/gtest.h>

#include "games/sorting/shared/tests/boards.h"

namespace lumidor::sorting {
namespace {

SolutionInf SolveCompactly(const Board& board)
{
    return SortedSolver(ToSolverState<StateP2_16Bit>(board)).Solve2();
}

TEST(LayeredSolver, FindsWhatAPlainSearchFindsAlsoWithAPartlyOpenBottle)
{
    int solvable = 0;
    for (int seed = 0; seed < 120; ++seed) {
        Board board = SmallBoard(seed);
        int depth = PlainDepth(board);
        EXPECT_EQ(SolverP(ToSolverState<StateP>(board)).Solve2().solutionMinDepth, depth) << seed;
        EXPECT_EQ(SolveCompactly(board).solutionMinDepth, depth) << seed;
        if (depth == SolutionInf::noSolution) continue;
        ++solvable;
        EXPECT_TRUE(IsSolvedByHints(board, SolveCompactly)) << seed;
    }
    // Guards the test itself: among the 120 boards there must be plenty with a solution and at
    // least one without.
    EXPECT_GT(solvable, 60);
    EXPECT_LT(solvable, 120);
}

TEST(LayeredSolver, TheRecursiveFormTellsSolvableBoardsFromOthers)
{
    for (int seed = 0; seed < 20; ++seed) {
        Board board = SmallBoard(seed);
        int depth = SolverP(ToSolverState<StateP>(board)).Solve().solutionMinDepth,
            shortest = PlainDepth(board);
        // The recursive form may return a longer solution than the shortest, but never a shorter
        // one.
        EXPECT_GE(depth, shortest) << seed;
        EXPECT_EQ(depth < SolutionInf::noSolution, shortest < SolutionInf::noSolution) << seed;
    }
}

TEST(LayeredSolver, GivesUpWhenAbortedOrTooLarge)
{
    auto state = ToSolverState<State>(BoardOf("0123 1230 2301 3012 - - -"));
    // `whole` shows that the board has a solution, so the other two can fail only because of the
    // abort and the limit of 10 states.
    Solver whole(state), aborted(state), limited(state);
    aborted.Abort();
    limited.maxStates = 10;
    EXPECT_TRUE(whole.Solve2().HasSolution());
    EXPECT_FALSE(aborted.Solve2().HasSolution());
    EXPECT_FALSE(limited.Solve2().HasSolution());
}

}  // namespace
}  // namespace lumidor::sorting
