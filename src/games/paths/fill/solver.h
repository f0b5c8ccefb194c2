// Finds a line from a level's head through all its Empty cells: a depth-first search that gives up on dead
// ends and split boards, and remembers the states from which it has failed.
#pragma once
#include <unordered_set>

#include "games/paths/fill/level.h"

namespace lumidor::fill {

class FillSolver {
public:
    // Stored levels need 20,000 states at the most. The limit ends the search of a damaged one.
    explicit FillSolver(int maxStates = 300'000) : maxStates_(maxStates) {}

    // 1 when a line was found, else 0. The level is as before afterwards. In a job it stops when asked.
    int Solve(FillLevel& lvl);
    Path solution;  // from the head on
    int NumVisited() const { return numVisited_; }

    // Two quick tests; a state that can be completed has at most one dead end and is not split.
    static bool IsOnlyOneEndSquare(const FillLevel& lvl);
    bool IsGridSplit(const FillLevel& lvl);

private:
    int GetNumSolutions(FillLevel& lvl, int numLeft, Vec2i lastMoveDir);
    bool HasGivenUp() const;

    std::unordered_set<std::int64_t> visitedAlready_;
    Grid2D<CellState> checkGrid_;  // kept, so that no test allocates
    int maxStates_, numVisited_ = 0;
};

// From the start of a level. Empty when there is none.
Path FindSolution(const FillLevel& level);

}  // namespace lumidor::fill
