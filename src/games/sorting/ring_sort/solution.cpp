/*
 * Turns a board into the solver's own position and searches it, by A* for the two exact entry
 * points, one of which adds a timer, and by random walks for the third. Each call builds its
 * solver afresh, so no search state carries over to the next.
 */
#include "games/sorting/ring_sort/solution.h"

#include "foundation/log/timed_log.h"
#include "games/sorting/ring_sort/solvers/random_walker.h"
#include "games/sorting/ring_sort/solvers/solver_new3.h"

namespace lumidor::ring_sort {
namespace {

solver_new3::State GetStateNewT(const sorting::Board& board, bool ignoreUnlocked)
{
    return sorting::ToSolverState<solver_new3::State>(board, ignoreUnlocked);
}

}  // namespace

sorting::FullSolutionInf GetSolutionInternal(const sorting::Board& board)
{
    if (const auto& extra = board.back(); !extra.IsFullyLocked() && extra.IsEmpty()) {
        auto without = solver_new3::SolverNew3(GetStateNewT(board, true)).Solve2();
        // A solution without the extra bolt wins even if using it would be shorter; the search
        // below runs only when this one found none.
        if (without.HasSolution()) return without;
    }
    return solver_new3::SolverNew3(GetStateNewT(board, false)).Solve2();
}

sorting::FullSolutionInf GetSolution(const sorting::Board& board)
{
    DisposableTimer timer("RingSort.GetSolution() #HINT #SOLVER",
                          {.limitForError = 3000, .limitForWarning = 1000});
    return GetSolutionInternal(board);
}

sorting::FullSolutionInf GetSolutionByRandomWalk(const sorting::Board& board, const SeededRandom& random)
{
    return solver_new3::RandomWalker(random).DoRandomWalk(GetStateNewT(board, false)).ToFullSolutionInf();
}

}  // namespace lumidor::ring_sort
