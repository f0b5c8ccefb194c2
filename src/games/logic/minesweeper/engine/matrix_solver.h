// Deduces what is certain on a board. Each hidden square is a variable that is 0 or 1, and each revealed
// number an equation; two simple rules and a row reduction tell which variables can have only one value.
#pragma once
#include <vector>

#include "games/logic/minesweeper/engine/utilities.h"

namespace lumidor::minesweeper {

// The working storage of a call to the engine: taken once, and used by every pass of the solver.
struct BufferKeeper {
    BufferKeeper(int nodeCount, int mineCount);

    std::vector<Turn> Turns;
    std::vector<int> Mines;
    std::vector<int> RevealedMineCountNodeIndexes;  // the equations
    std::vector<int> AdjacentHiddenNodeIndexes;     // the variables
    std::vector<float> Grid;
};

namespace MatrixSolver {

// Leaves a Reveal or Flag for every square that is certain in `buffs.Turns`, and returns their number. With
// `useAllHiddenNodes` the number of mines that are left counts as an equation too.
int CalculateTurns(const Matrix<Node>& nodeMatrix, BufferKeeper& buffs, bool useAllHiddenNodes);

// Lists the revealed numbers that touch a hidden square, and the hidden squares beside them, or all hidden
// ones.
void FindBorder(const Matrix<Node>& nodeMatrix, BufferKeeper& buffs, bool useAllHiddenNodes);

}  // namespace MatrixSolver

namespace GaussianElimination {

// To reduced row echelon form, in place. The pivot is the first value that isn't 0, not the largest.
void GaussEliminate(const Matrix<float>& matrix);

}  // namespace GaussianElimination

}  // namespace lumidor::minesweeper
