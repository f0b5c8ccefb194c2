// What the game itself doesn't need of whole boards and levels. It is kept for tools and for games to come.
#pragma once
#include <algorithm>

#include "games/numbers/number_sums/board.h"

namespace lumidor::number_sums {

// All positions, column by column from the lower left, with those of the targets and the empty corner.
inline std::vector<Vec2i> GridPositions(const NumberSums& board)
{
    std::vector<Vec2i> positions;
    for (int x = 0; x < board.Size(); ++x)
        for (int y = 0; y < board.Size(); ++y) positions.push_back({x, y});
    return positions;
}

// Whether two levels have the same solution. Their digits may differ, see `NumberSumsLevel::Equals`.
inline bool IsEqual(const NumberSumsLevel& lhs, const NumberSumsLevel& rhs)
{
    return lhs.n_rows == rhs.n_rows && lhs.n_cols == rhs.n_cols &&
           std::ranges::equal(lhs.solution, rhs.solution,
                              [](auto& a, auto& b) { return std::ranges::equal(a, b); });
}

}  // namespace lumidor::number_sums
