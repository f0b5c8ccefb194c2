/*
 * Names squares and reads grids from text.
 */
#include "games/logic/sudoku/grid.h"

namespace lumidor::sudoku {

std::string NameOf(Vec2i at)
{
    return {char('A' + at.x), char('1' + at.y)};
}

Grid GridOf(std::string_view rows)
{
    Grid grid;
    int n = 0;
    for (char c : rows) {
        if (c != '.' && (c < '1' || c > '9')) continue;
        // Only accepted characters count: n = 0 fills {0, 8}, n = 80 fills {8, 0}.
        grid[{n % size, size - 1 - n / size}] = c == '.' ? 0 : c - '0';
        ++n;
    }
    return grid;
}

}  // namespace lumidor::sudoku
