/*
 * Stores the puzzles as packed words and turns them into grids and back. Save writes three
 * settings and then 14 words for each puzzle; Load reads them in the same order, so the two must
 * change together. For a grid to play, BitsToGrid unpacks the solution, and ApplyGivens then
 * empties what is not shown.
 */
#include "games/logic/sudoku/puzzle_list.h"

#include "foundation/log/log.h"
#include "foundation/random_pick.h"
#include "foundation/save/resource_loaders.h"

namespace lumidor::sudoku {

SudokuList SudokuList::Load()
{
    BinaryReader reader(LoadBytes(resource));
    SudokuList list;
    list.holes = reader.ReadInt32();
    list.triesPerPuzzle = reader.ReadInt32();
    list.numberOfPuzzles = reader.ReadInt32();
    list.puzzles.reserve(reader.BytesLeft() / sizeof(SudokuPuzzle));
    // The end of the data stops the loop, not `numberOfPuzzles`.
    while (!reader.Finished()) {
        auto& puzzle = list.puzzles.emplace_back();
        for (auto& word : puzzle.solution) word = reader.ReadUInt32();
        for (auto& word : puzzle.given) word = reader.ReadUInt32();
    }
    return list;
}

Bytes SudokuList::Save() const
{
    BinaryWriter writer;
    for (int setting : {holes, triesPerPuzzle, numberOfPuzzles}) writer.WriteInt32(setting);
    for (auto& puzzle : puzzles) {
        for (auto word : puzzle.solution) writer.WriteUInt32(word);
        for (auto word : puzzle.given) writer.WriteUInt32(word);
    }
    return writer.Finish();
}

const SudokuPuzzle& SudokuList::GetRandomPuzzle() const
{
    return puzzles.at(GetRandomIndex(puzzles));
}

Grid SudokuList::BitsToGrid(const std::array<std::uint32_t, 11>& puzzleBits)
{
    Grid grid;
    // Eight digits share a word. Square 10, which is {1, 1}, lies in word 10 / 8 = 1, from bit 10
    // % 8 * 4 = 8 on.
    for (std::size_t n = 0; n < allSquares.size(); ++n)
        grid[allSquares[n]] = int(puzzleBits[n / 8] >> n % 8 * 4 & 15);
    return grid;
}

std::array<std::uint32_t, 11> SudokuList::GridToBits(const Grid& grid)
{
    std::array<std::uint32_t, 11> bits{};
    for (std::size_t n = 0; n < allSquares.size(); ++n)
        bits[n / 8] |= std::uint32_t(grid[allSquares[n]] & 15) << n % 8 * 4;
    return bits;
}

void SudokuList::ApplyGivens(Grid& grid, const std::array<std::uint32_t, 3>& givens)
{
    // Multiplying by the bit keeps the digit or makes it 0. Square 40 is looked up in word 1, bit
    // 8.
    for (std::size_t n = 0; n < allSquares.size(); ++n)
        grid[allSquares[n]] *= int(givens[n / 32] >> n % 32 & 1);
}

void SudokuList::BinarizeGivens(SudokuPuzzle& sudokuPuzzle, const Grid& grid)
{
    // The loop only ever sets bits, so old ones must go first.
    sudokuPuzzle.given = {};
    for (std::size_t n = 0; n < allSquares.size(); ++n)
        sudokuPuzzle.given[n / 32] |= std::uint32_t(grid[allSquares[n]] != 0) << n % 32;
}

void SudokuList::LogGrid(const Grid& grid)
{
    std::string text;
    for (int x = 0; x < size; ++x) {
        for (int y = 0; y < size; ++y) {
            text += std::to_string(grid[{x, y}]);
            // A bar follows y = 2 and y = 5, and nothing follows the last square.
            text += y == size - 1 ? "" : y % boxSize == boxSize - 1 ? "\t|\t" : "\t";
        }
        if (x < size - 1) text += "\n";
        if (x % boxSize == boxSize - 1 && x < size - 1)
            text += "-----------------------\t|------------------------------\t|-------------------------\n";
    }
    Log::Info(text);
}

}  // namespace lumidor::sudoku
