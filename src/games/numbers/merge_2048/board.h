// The board of 2048 and its one rule: all tiles slide, and equal ones that meet become one.
#pragma once
#include <array>
#include <string>
#include <vector>

#include "platform/base/math.h"

namespace lumidor::merge_2048 {

// What one tile does in a move. One that merges ends on a tile that already lies there.
struct TileMove {
    Vec2i from, to;
    bool merges = false;
    friend bool operator==(const TileMove&, const TileMove&) = default;
};

struct MoveResult {
    bool moved = false;
    int gained = 0;  // the sum of the new tiles
};

struct Board {
    static constexpr int size = 4;
    static constexpr int highestTile = 131072;  // more can't come together on 16 cells
    static constexpr std::array<Vec2i, 4> allDirections{{{0, 1}, {1, 0}, {0, -1}, {-1, 0}}};

    std::array<std::array<int, size>, size> rows{};  // from the bottom up, each from the left; 0 is empty

    int& operator[](Vec2i cell) { return rows[cell.y][cell.x]; }
    int operator[](Vec2i cell) const { return rows[cell.y][cell.x]; }
    friend bool operator==(const Board&, const Board&) = default;

    // Adds to `tileMoves` what each tile does; in each line the one nearest to the wall comes first.
    MoveResult DoMove(Vec2i direction, std::vector<TileMove>* tileMoves = nullptr);
    Board GenBoardForMove(Vec2i direction) const;  // a moved copy
    bool IsBoardFull() const { return CountEmpty() == 0; }
    bool IsAnyMovePossible() const;
    int CountEmpty() const;
    int HighestTile() const;

    // A heuristic score of the position: more for free cells, and for lines that rise evenly.
    int CalcGridQuality() const;

    Board FlipArrXY() const;    // rows become columns
    Board ReverseArrX() const;  // left becomes right
    Board ReverseArrY() const;

    std::string ArrToString() const;  // for logs: "{2,0,0,4},{...", the lowest row first
    // As it looks: "2 . . 4" for each row, the upper one first.
    std::string ToString() const;
    static Board Of(const std::string& text);
};

constexpr bool IsInside(Vec2i cell)
{
    return cell.x >= 0 && cell.x < Board::size && cell.y >= 0 && cell.y < Board::size;
}

// All cells, row by row from the lower left.
constexpr auto allCells = [] {
    std::array<Vec2i, Board::size * Board::size> cells{};
    for (int i = 0; i < int(cells.size()); ++i) cells[i] = {i % Board::size, i / Board::size};
    return cells;
}();

}  // namespace lumidor::merge_2048
