/*
 * Checks how puzzles are packed, that the stored list is sound, and how new puzzles are made. The
 * packing tests compare single bits, since the stored list can only be read as long as that layout
 * stays. The list and the making tests lean on two independent judges: SolveByReasoning, which
 * must never guess, and CountSolutions, which stops at two.
 */
#include "games/logic/sudoku/puzzle_list.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "games/logic/sudoku/making/hole_generator.h"
#include "games/logic/sudoku/making/reasoning.h"
#include "games/logic/sudoku/tests/puzzles.h"
#include "platform/base/random.h"

namespace lumidor::sudoku {
namespace {

int CountGivens(const Grid& grid)
{
    return int(grid.end() - grid.begin() - std::count(grid.begin(), grid.end(), 0));
}

TEST(SudokuList, PacksSquaresInTheirOrder)
{
    Grid grid;
    // Fills the first column from y = 0 upwards, squares 0 to 7. Each digit takes 4 bits with the
    // first one lowest, so the word reads 19876435 backwards.
    for (std::size_t y = 0; int digit : {5, 3, 4, 6, 7, 8, 9, 1}) grid[{0, int(y++)}] = digit;
    grid[{8, 8}] = 9;
    SudokuPuzzle puzzle{SudokuList::GridToBits(grid), {}};
    EXPECT_EQ(puzzle.solution[0], 0x19876435u);
    // Square 80 is the first of the eleventh word, as 80 / 8 = 10.
    EXPECT_EQ(puzzle.solution[10], 9u);
    EXPECT_EQ(SudokuList::BitsToGrid(puzzle.solution), grid);

    grid[{3, 4}] = 1;  // square 31
    SudokuList::BinarizeGivens(puzzle, grid);
    // One bit per square, 32 to a word: squares 0 to 7 give ff, square 31 the top bit, and square
    // 80 bit 80 - 64 = 16 of the last word.
    EXPECT_EQ(puzzle.given, (std::array<std::uint32_t, 3>{0x800000ffu, 0, 1u << 16}));
    Grid shown = solved;
    SudokuList::ApplyGivens(shown, puzzle.given);
    for (Vec2i at : allSquares) EXPECT_EQ(shown[at], grid[at] ? solved[at] : 0);
}

// What reasoning alone can solve has no second solution.
TEST(SudokuList, EveryPuzzleHasOneSolutionThatReasoningFinds)
{
    auto list = SudokuList::Load();
    ASSERT_EQ(int(list.puzzles.size()), list.numberOfPuzzles);
    ASSERT_GE(list.numberOfPuzzles, 5000);
    // Every tenth puzzle is enough, which still makes 500 or more.
    for (std::size_t i = 0; i < list.puzzles.size(); i += 10) {
        Grid solution = SudokuList::BitsToGrid(list.puzzles[i].solution), givens = solution;
        SudokuList::ApplyGivens(givens, list.puzzles[i].given);
        ASSERT_EQ(SolveByReasoning(givens), solution) << i;
        // No sudoku with fewer than 17 givens has a single solution.
        ASSERT_GE(CountGivens(givens), 17) << i;
    }
    EXPECT_EQ(SudokuList::Load().Save(), list.Save());
}

// --- making -----------------------------------------------------------------------------------------

TEST(SudokuMaking, CountsSolutionsUpToTwo)
{
    struct Case {
        std::vector<Vec2i> holes;
        int solutions;
    };
    // In the last one 6 and 7 can change places.
    for (auto& [holes, solutions] : {Case{{}, 1}, {{{3, 8}}, 1}, {{{3, 8}, {4, 8}, {3, 5}, {4, 5}}, 2}}) {
        Grid grid = solved;
        for (Vec2i at : holes) grid[at] = 0;
        // Counting tries digits on the grid itself or a copy; either way the caller must get it
        // back unchanged.
        Grid before = grid;
        EXPECT_EQ(HoleGenerator::CountSolutions(grid), solutions);
        EXPECT_EQ(grid, before);
    }
    Grid empty;
    EXPECT_EQ(HoleGenerator::CountSolutions(empty), 2);
    Grid impossible;
    // The bottom row holds 1 to 8 and leaves only 9 for its first square, but the 9 above it in
    // the same column forbids that.
    for (int i = 1; i < size; ++i) impossible[{i, 0}] = i;
    impossible[{0, 1}] = 9;
    EXPECT_EQ(HoleGenerator::CountSolutions(impossible), 0);
}

TEST(SudokuMaking, DigsAsLongAsOneSolutionRemains)
{
    Random::SetRunSeed(5);
    Grid grid = solved;
    HoleGenerator::FastClearance(grid, 81);
    EXPECT_EQ(HoleGenerator::CountSolutions(grid), 1);
    // Nothing more can be dug: each digit still there refuses to go, and a refused attempt must
    // leave the grid as it was.
    for (Vec2i at : allSquares) {
        Grid before = grid;
        EXPECT_TRUE(grid[at] == 0 || !HoleGenerator::TryClearQuad(grid, at));
        EXPECT_EQ(grid, before);
    }
    Grid easy = solved;
    HoleGenerator::FastClearance(easy, 0);
    EXPECT_LT(CountGivens(easy), 70) << "fours and pairs are dug in any case";
}

TEST(SudokuMaking, ReasoningNeverGuesses)
{
    EXPECT_EQ(SolveByReasoning(Grid()), Grid());
    // Exchanging all 1s and 7s gives another valid grid, so a solver that filled even one square
    // would have guessed.
    Grid ambiguous = solved;  // 1 and 7 could change places
    for (int& digit : ambiguous)
        if (digit == 1 || digit == 7) digit = 0;
    EXPECT_EQ(SolveByReasoning(ambiguous), ambiguous);
}

}  // namespace
}  // namespace lumidor::sudoku
