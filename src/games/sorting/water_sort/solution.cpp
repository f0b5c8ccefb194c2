#include "games/sorting/water_sort/solution.h"

namespace lumidor::water_sort {

using namespace sorting;

SolutionInf GetSolutionInternal(const Board& board, int solverApproach)
{
    const Pile& extra = board.back();
    if (solverApproach == 0) {
        if (extra.IsFullyLocked()) return Solver(ToSolverState<State>(board)).Solve2();
        return SolverP(ToSolverState<StateP>(board)).Solve2();
    }
    bool sparesExtra = solverApproach == -1 || solverApproach >= 3;
    if (sparesExtra && !extra.IsFullyLocked() && extra.IsEmpty()) {
        SolutionInf without = SolverP2(ToSolverState<StateP2>(board, true)).Solve2();
        if (without.HasSolution()) return without;
    }
    return SolverP2(ToSolverState<StateP2>(board)).Solve2();
}

}  // namespace lumidor::water_sort
