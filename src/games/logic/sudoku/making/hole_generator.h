// Turns a solved grid into a puzzle: takes digits away as long as exactly one solution remains.
//
// The game plays puzzles from its list; this serves the program that makes the list.
#pragma once
#include <span>

#include "games/logic/sudoku/grid.h"

namespace lumidor::sudoku {

class HoleGenerator {
public:
    // Digs in fours that mirror each other about both middle lines, then in pairs about the centre, then
    // single squares until there are about so many holes.
    static void FastClearance(Grid& grid, int desiredHoles);

    // These keep the holes and answer true, or leave the grid as it was.
    static bool TryClearSingle(Grid& grid, Vec2i position);
    static bool TryClearPair(Grid& grid, Vec2i position);
    static bool TryClearQuad(Grid& grid, Vec2i position);

    static int CountSolutions(const Grid& cells);               // 0, 1, or 2 for two and more
    static bool IsSafe(const Grid& grid, Vec2i at, int value);  // no other in its row, column or box
    // Here a row is what shares its x, and a column what shares its y.
    static bool UsedInRow(const Grid& grid, int row, int value);
    static bool UsedInCol(const Grid& grid, int col, int value);
    static bool UsedInBox(const Grid& grid, Vec2i boxStart, int value);

private:
    static bool TryClear(Grid& grid, std::span<const Vec2i> positions);
};

}  // namespace lumidor::sudoku
