#include "games/sorting/water_sort/solution.h"

#include "foundation/log/timed_log.h"

namespace lumidor::water_sort {

using namespace sorting;

namespace {

// With the extra bottle in use a large level has too many positions to look at them all. But then it also has
// many solutions, and a narrow search finds one.
template<class AnySolver, class S>
SolutionInf Search(const S& state)
{
    constexpr int mostStates = 300'000, narrowBucket = 400;
    AnySolver whole(state), narrow(state);
    whole.maxStates = mostStates;
    narrow.maxPerBucket = narrowBucket;
    SolutionInf shortest = whole.Solve2();
    return shortest.HasSolution() || !whole.WasCutShort() ? shortest : narrow.Solve2();
}

}  // namespace

SolutionInf GetSolutionInternal(const Board& board, int solverApproach)
{
    const Pile& extra = board.back();
    if (solverApproach == 0) {
        if (extra.IsFullyLocked()) return Search<Solver>(ToSolverState<State>(board));
        return Search<SolverP>(ToSolverState<StateP>(board));
    }
    bool sparesExtra = solverApproach == -1 || solverApproach >= 3;
    if (sparesExtra && !extra.IsFullyLocked() && extra.IsEmpty()) {
        SolutionInf without = Search<SolverP2>(ToSolverState<StateP2>(board, true));
        if (without.HasSolution()) return without;
    }
    return Search<SolverP2>(ToSolverState<StateP2>(board));
}

SolutionInf GetSolution(const Board& board, int solverApproach)
{
    DisposableTimer timer("GetSolution() #HINT #SOLVER", {.limitForError = 3000, .limitForWarning = 1000});
    return GetSolutionInternal(board, solverApproach);
}

}  // namespace lumidor::water_sort
