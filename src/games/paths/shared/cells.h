// Cells and lines of a board. x counts the columns from the left, y the rows from the top.
#pragma once
#include <cstdlib>
#include <string>
#include <vector>

#include "platform/base/math.h"

namespace lumidor::paths {

using Path = std::vector<Vec2i>;  // cells in the order in which a line passes them

inline bool AreNeighbours(Vec2i a, Vec2i b)
{
    return std::abs(a.x - b.x) + std::abs(a.y - b.y) == 1;
}
int IndexIn(const Path& path, Vec2i cell);  // -1 when it isn't there
// Every step leads to a neighbour, and no cell comes twice.
bool IsUnbroken(const Path& path);
int CountTurns(const Path& path);

// The cells strictly between two of one row or column, from `from` on. None for any other pair.
Path CellsBetween(Vec2i from, Vec2i to);

std::string NameOf(Vec2i cell);         // "a1" is the upper left one
std::string NamesOf(const Path& path);  // "a1 a2 b2"
Path ParsePath(std::string_view names);

}  // namespace lumidor::paths
