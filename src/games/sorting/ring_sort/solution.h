// The searches for a hint in ring sort. All but the timed one may run on any thread.
#pragma once
#include "foundation/seeded_random.h"
#include "games/sorting/shared/pile.h"
#include "games/sorting/shared/solvers/solution_inf.h"

namespace lumidor::ring_sort {

// A shortest solution that leaves the extra bolt alone, while that is empty and not needed.
sorting::FullSolutionInf GetSolutionInternal(const sorting::Board& board);
sorting::FullSolutionInf GetSolution(const sorting::Board& board);  // the same; reports when it is slow
sorting::FullSolutionInf GetSolutionByRandomWalk(const sorting::Board& board, const SeededRandom& random);

}  // namespace lumidor::ring_sort
