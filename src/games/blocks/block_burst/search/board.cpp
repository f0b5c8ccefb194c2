/*
 * Bit work on the 64-square board: conversion from and to text, and two measures of untidiness.
 * Both measures shift whole words instead of visiting squares. Masks drop whatever would cross a
 * row's edge.
 */
#include "games/blocks/block_burst/search/board.h"

#include <cctype>
#include <utility>

namespace lumidor::block_burst {
namespace {

constexpr std::uint64_t lastColumn = Board::firstColumn << 7, lastRow = Board::firstRow << 56;

// The masks keep column 7 from spilling into column 0 of the next row, and the reverse.
std::uint64_t WithNeighbours(std::uint64_t squares)
{
    return squares | squares << boardSize | squares >> boardSize | (squares & ~lastColumn) << 1 |
           (squares & ~Board::firstColumn) >> 1;
}

}  // namespace

Board Board::CreateBoardFromString(std::string_view text)
{
    Board board;
    int square = 0;
    for (unsigned char letter : text) {
        // Letters past the 64th are ignored, and a short text leaves the remaining squares empty.
        if (std::isspace(letter) || square == boardSize * boardSize) continue;
        if (letter == 'x') board.Set(square % boardSize, square / boardSize);
        ++square;
    }
    return board;
}

std::string Board::ToString() const
{
    std::string text;
    for (int y = 0; y < boardSize; ++y) {
        for (int x = 0; x < boardSize; ++x) text += IsSet(x, y) ? 'x' : '.';
        text += '\n';
    }
    return text;
}

int Board::CountEmptyRegions() const
{
    int count = 0;
    for (std::uint64_t empty = ~value; empty != 0; ++count) {
        // Isolates the lowest empty square; the fill then grows through empty neighbours until a
        // pass adds none.
        std::uint64_t region = empty & -empty, before = 0;
        while (region != before) before = std::exchange(region, WithNeighbours(region) & empty);
        empty &= ~region;
    }
    return count;
}

int Board::CountMessiness() const
{
    // The last column and row have no neighbour beyond them. A row `x......x` counts 2 changes
    // along itself.
    return std::popcount((value ^ value >> 1) & ~lastColumn) +
           std::popcount((value ^ value >> boardSize) & ~lastRow);
}

}  // namespace lumidor::block_burst
