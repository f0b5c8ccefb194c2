// The grid of four in a row: dropping a disc, taking it back, and finding the line of four.
//
// Cells are (column, row), and row 0 is the top one.
#pragma once
#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "gameframework/player.h"
#include "platform/base/math.h"

namespace lumidor::four_in_a_row {

struct Connect4ColumnData {
    std::vector<Player> pieces;  // from the bottom up

    std::optional<Player> TryGetPlayerIdForHeight(int height) const;
};

class Connect4Board {
public:
    static constexpr int Columns = 7, Rows = 6;

    // Columns from the left, each from the bottom up and closed by a slash: "RB//B/".
    static Connect4Board Of(std::string_view columns);
    std::string ToString() const;  // a line for each row: "|1|2| | | | | |"

    std::optional<Player> At(Vec2i cell) const;  // none outside the grid
    int Height(int column) const { return heights_[column]; }
    static Vec2i CellAt(int column, int height) { return {column, Rows - 1 - height}; }
    bool ColumnFree(int column) const { return Height(column) < Rows; }
    int NumDiscs() const;
    std::array<Connect4ColumnData, Columns> GetColumnsData() const;
    bool IsFull() const { return NumDiscs() == Columns * Rows; }

    bool DropCoin(Player player, int column);  // false when the column is full
    bool RemoveTopCoin(int column);            // false when it is empty
    std::optional<int> LastPlayedCulomn() const { return lastPlayedCulomn_; }

    std::optional<Player> Winner() const;
    bool CheckGameEnd() const { return Winner() || IsFull(); }
    // Both ends of the winner's line, however long it is. Of several lines the one that begins furthest left.
    std::optional<std::array<Vec2i, 2>> ReturnWinnerPins() const;
    // Degrees of that line, counter-clockwise from straight down: 90 along a row. There must be a winner.
    int WinningRotation() const;

    bool operator==(const Connect4Board& other) const { return discs_ == other.discs_; }

private:
    Vec2i LastInLine(Vec2i cell, Vec2i step) const;

    std::array<std::uint64_t, 2> discs_{};  // RED's and BLUE's: a byte for each column, from the bottom up
    std::array<int, Columns> heights_{};
    std::optional<int> lastPlayedCulomn_;
};

}  // namespace lumidor::four_in_a_row
