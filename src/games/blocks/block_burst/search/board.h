// The board as 64 bits, on which hands are tried out. Square (x, y) is bit x + 8 y, and row 0 is the top one.
#pragma once
#include <bit>
#include <cstdint>
#include <string>
#include <string_view>

namespace lumidor::block_burst {

constexpr int boardSize = 8;

struct Board {
    static constexpr std::uint64_t firstRow = 0xFF, firstColumn = 0x0101010101010101;

    std::uint64_t value = 0;

    // "x" is an occupied square; white space is skipped.
    static Board CreateBoardFromString(std::string_view text);
    std::string ToString() const;

    static constexpr std::uint64_t Bit(int x, int y)
    {
        return std::uint64_t(1) << ((x + boardSize * y) & 63);
    }
    void Set(int x, int y) { value |= Bit(x, y); }
    void Unset(int x, int y) { value &= ~Bit(x, y); }
    bool IsSet(int x, int y) const { return value & Bit(x, y); }
    bool IsRowFull(int y) const { return (~value & firstRow << boardSize * y) == 0; }
    bool IsColumnFull(int x) const { return (~value & firstColumn << x) == 0; }
    void ClearRow(int y) { value &= ~(firstRow << boardSize * y); }
    void ClearColumn(int x) { value &= ~(firstColumn << x); }
    bool Empty() const { return value == 0; }
    int NumSet() const { return std::popcount(value); }
    int CountEmptyRegions() const;
    int CountMessiness() const;  // changes between occupied and empty along the rows and columns

    // All rows and columns at once; returns their number. This is the innermost step of every search.
    int ClearFullLines()
    {
        std::uint64_t rows = value & value >> 4, columns = value & value >> 32;
        rows &= rows >> 2;
        rows &= rows >> 1 & firstColumn;
        columns &= columns >> 16;
        columns &= columns >> 8 & firstRow;
        if ((rows | columns) == 0) return 0;
        value &= ~(rows * firstRow | columns * firstColumn);
        return std::popcount(rows) + std::popcount(columns);
    }
};

}  // namespace lumidor::block_burst
