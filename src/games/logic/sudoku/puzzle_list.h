// The puzzles of the game: made in advance, so that each has exactly one solution, which reasoning finds.
//
// A puzzle is packed into a few words of 32 bits, the squares in the order of `allSquares`.
#pragma once
#include <array>
#include <cstdint>
#include <string_view>
#include <vector>

#include "foundation/save/binary_stream.h"
#include "games/logic/sudoku/grid.h"

namespace lumidor::sudoku {

struct SudokuPuzzle {
    std::array<std::uint32_t, 11> solution{};  // 4 bits for each digit, the lowest first
    std::array<std::uint32_t, 3> given{};      // one bit for each square: shown at the start
    friend bool operator==(const SudokuPuzzle&, const SudokuPuzzle&) = default;
};

class SudokuList {
public:
    static constexpr std::string_view resource = "59_SUDOKU/puzzles";

    int holes = 55;           // at which the maker of the list stops digging
    int triesPerPuzzle = 3;   // it keeps the one with the most holes
    int numberOfPuzzles = 0;  // it makes so many
    std::vector<SudokuPuzzle> puzzles;

    static SudokuList Load();  // throws when the resource is missing or damaged
    Bytes Save() const;

    const SudokuPuzzle& GetRandomPuzzle() const;

    static Grid BitsToGrid(const std::array<std::uint32_t, 11>& puzzleBits);
    static std::array<std::uint32_t, 11> GridToBits(const Grid& grid);
    static void ApplyGivens(Grid& grid, const std::array<std::uint32_t, 3>& givens);  // the others become 0
    static void BinarizeGivens(SudokuPuzzle& sudokuPuzzle, const Grid& grid);  // its squares that are not 0
    static void LogGrid(const Grid& grid);                                     // a line for each x
};

}  // namespace lumidor::sudoku
