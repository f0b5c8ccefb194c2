// Solves a deal with four free cells and the limit on the size of a run, by best-first search. How many
// positions it has to visit is the deal's rating.
#pragma once
#include "games/cards/freecell/round.h"

namespace lumidor::freecell {

inline constexpr Rules strictRules{.numCells = 4, .applyDragPileSizeLimit = true};

struct Solution {
    bool isSolved = false;  // otherwise every position was visited, and there is no solution
    int numVisited = 0;
    std::vector<Move> moves;  // each checked against the rules
};

Solution Solve(const CardList& deal);

}  // namespace lumidor::freecell
