// Where the finger is on a board, and the margins that both games allow it.
//
// A finger's position is measured in cells: (2, 3) is the middle of that cell, and (2.5, 3) its right edge.
#pragma once
#include "games/paths/shared/cells.h"

namespace lumidor::paths {

// On the cell, widened on each side by that share of its size.
inline bool IsTouchingWithLeniency(Vec2i cell, Vec2 finger, float leniency)
{
    Vec2 apart = finger - cell;
    return std::max(std::abs(apart.x), std::abs(apart.y)) <= 0.5f + leniency;
}

// A free neighbour of the line's last cell is reached early, so that a finger that cuts a corner still meets
// it.
bool IsUnderFinger(Vec2i tile, bool hasLine, const Path& selection, Vec2 finger);

// The cells that a fast finger has passed over on its way to `tile`: those in between in a row or column, or
// the corner of a diagonal step where `isBlocked` leaves only one. None where the line has one of them
// already.
template<class IsBlocked>
Path SkippedCells(const Path& selection, Vec2i tile, IsBlocked isBlocked)
{
    Vec2i last = selection.back(), a{tile.x, last.y}, b{last.x, tile.y};
    Path skipped = CellsBetween(last, tile);
    bool isDiagonal = AreNeighbours(last, a) && AreNeighbours(last, b);
    if (isDiagonal && isBlocked(a) != isBlocked(b)) skipped = {isBlocked(a) ? b : a};
    if (std::ranges::find_first_of(skipped, selection) != skipped.end()) return {};
    return skipped;
}

}  // namespace lumidor::paths
