// Makes the list of sudokus that the game plays:
//
//     make_sudoku_levels src/games/logic/sudoku/levels/59_SUDOKU/puzzles.bytes [COUNT [SEED]]
//
// The same seed gives the same list.
#include <algorithm>
#include <cstdlib>
#include <iostream>

#include "foundation/random_pick.h"
#include "foundation/save/file_util.h"
#include "games/logic/sudoku/making/hole_generator.h"
#include "games/logic/sudoku/making/reasoning.h"
#include "games/logic/sudoku/puzzle_list.h"

namespace lumidor::sudoku {
namespace {

// Fills the squares from this one on at random.
bool Fill(Grid& grid, std::size_t from = 0)
{
    if (from == allSquares.size()) return true;
    Vec2i at = allSquares[from];
    for (int digit : Shuffled(std::array{1, 2, 3, 4, 5, 6, 7, 8, 9})) {
        if (!HoleGenerator::IsSafe(grid, at, digit)) continue;
        grid[at] = digit;
        if (Fill(grid, from + 1)) return true;
    }
    grid[at] = 0;
    return false;
}

int CountHoles(const Grid& grid)
{
    return int(std::count(grid.begin(), grid.end(), 0));
}

// Nobody has to guess, but singles alone don't do: easier games get more givens anyway.
bool IsWorthPlaying(const Grid& puzzle, const Grid& solution)
{
    return SolveByReasoning(puzzle, Reasoning::Singles) != solution && SolveByReasoning(puzzle) == solution;
}

// The one with the most holes of some puzzles with this solution; the solution itself where none is any good.
Grid Dig(const Grid& solution, const SudokuList& settings)
{
    Grid best = solution;
    for (int i = 0; i < settings.triesPerPuzzle; ++i) {
        Grid puzzle = solution;
        HoleGenerator::FastClearance(puzzle, settings.holes);
        if (CountHoles(puzzle) > CountHoles(best) && IsWorthPlaying(puzzle, solution)) best = puzzle;
    }
    return best;
}

SudokuList MakeList(int count)
{
    SudokuList list;
    list.numberOfPuzzles = count;
    while (int(list.puzzles.size()) < count) {
        Grid solution;
        Fill(solution);
        Grid dug = Dig(solution, list);
        if (dug == solution) continue;
        if (list.puzzles.empty()) SudokuList::LogGrid(dug);
        auto& puzzle = list.puzzles.emplace_back();
        puzzle.solution = SudokuList::GridToBits(solution);
        SudokuList::BinarizeGivens(puzzle, dug);
    }
    return list;
}

}  // namespace
}  // namespace lumidor::sudoku

int main(int argc, char** argv)
{
    if (argc < 2) {
        std::cerr << "Usage: make_sudoku_levels FILE [COUNT [SEED]]\n";
        return 2;
    }
    lumidor::Random::SetRunSeed(argc > 3 ? std::strtoull(argv[3], nullptr, 10) : 1);
    auto list = lumidor::sudoku::MakeList(argc > 2 ? std::atoi(argv[2]) : 10000);
    lumidor::SaveBytesAsResource(argv[1], list.Save());
}
