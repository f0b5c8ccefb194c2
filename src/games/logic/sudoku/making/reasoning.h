// Solves a sudoku as people do, without guessing.
//
// What it solves has exactly one solution, and nobody needs luck for it: wrong digits cost lives.
#pragma once
#include "games/logic/sudoku/grid.h"

namespace lumidor::sudoku {

// Singles: squares where only one digit fits, and digits that fit only one square of a house.
enum class Reasoning { Singles, Full };

// The grid with every digit that follows; full when the puzzle can be solved so.
Grid SolveByReasoning(const Grid& givens, Reasoning reasoning = Reasoning::Full);

}  // namespace lumidor::sudoku
