// The board: columns of hexagonal cells, the odd ones half a cell higher. Row 0 is the lowest.
#pragma once
#include <array>
#include <string_view>

#include "collections/grid2d.h"
#include "foundation/difficulty.h"
#include "games/sorting/hexagon_sort/stack.h"

namespace lumidor::hexagon_sort {

using Grid = Grid2D<HexagonSortStack>;

// Rows from the top down, their cells as HexagonSortStack::ToString writes them.
Grid CreateGrid(std::initializer_list<std::string_view> rows);
Grid CreateGridEasy();
Grid CreateGridMedium();
Grid CreateGridHard();
Grid CreateGridVerySmall();  // for developers
Grid CreateGridFor(Difficulty difficulty);

std::vector<Vec2i> AllCoords(const Grid& grid);  // column by column
// In the order in which they give their pieces. Some may lie outside the grid.
std::array<Vec2i, 6> Neighbours(Vec2i cell);
Vec2 CoordToPosition(Vec2i cell);  // neighbours lie one unit apart

}  // namespace lumidor::hexagon_sort
