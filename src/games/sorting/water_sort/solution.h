// The search for a hint in water sort.
#pragma once
#include "games/sorting/shared/pile.h"
#include "games/sorting/shared/solvers/layered_solver.h"

namespace lumidor::water_sort {

using StateP2 = sorting::StateP2_16Bit;
using SolverP2 = sorting::SortedSolver<StateP2>;

// The first move of a shortest solution, on any thread. `solverApproach` is the player's variant: 0 takes the
// solvers with a byte for each segment, 1 and 2 the compact one; the others also leave the extra bottle alone
// while it is empty and not needed.
sorting::SolutionInf GetSolutionInternal(const sorting::Board& board, int solverApproach);
// The same on the main thread; reports when it is slow.
sorting::SolutionInf GetSolution(const sorting::Board& board, int solverApproach);

}  // namespace lumidor::water_sort
