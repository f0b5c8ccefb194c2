// Neighbours on a board, and the drawing of mines.
#pragma once
#include <array>

#include "games/logic/minesweeper/engine/matrix.h"
#include "games/logic/minesweeper/engine/node.h"

namespace lumidor::minesweeper {

constexpr int MaxNodeEdges = 8;
constexpr int noNode = -1;

// Up-left, up, up-right, left, right, down-left, down, down-right; `noNode` off the board. This order decides
// that of the solver's turns.
using Neighbours = std::array<int, MaxNodeEdges>;

namespace Utilities {

Neighbours AdjacentNodeIndexes(int nodeCount, int index, int columnCount);
inline Neighbours AdjacentNodeIndexes(const Matrix<Node>& matrix, int index)
{
    return AdjacentNodeIndexes(matrix.Size(), index, matrix.ColumnCount);
}
// Throws std::out_of_range when `indexes` has fewer than eight entries.
void FillAdjacentNodeIndexes(std::span<int> indexes, int nodeCount, int index, int columnCount);

bool AreNodesAdjacent(int nodeCount, int columnCount, int nodeIndexOne, int nodeIndexTwo);
std::uint8_t GetAdjacentMineCount(const Matrix<Node>& matrix, int nodeIndex);
int GetAdjacentFlaggedNodeCount(const Matrix<Node>& matrix, int nodeIndex);
bool HasHiddenAdjacentNodes(const Matrix<Node>& matrix, int nodeIndex);
std::string Log(const Matrix<Node>& matrix);

// Each fills `mines` with distinct squares, from a pool of secure random bytes. Throws std::out_of_range when
// the pool runs out, which takes a board that is nearly all mines.
void ScatterMines(std::span<int> mines, int nodeCount, std::span<const int> ignore = {});
void ScatterMines(std::span<int> mines, int nodeCount, int safeNodeIndex, int columnCount);  // nor around it
void VectorScatterMines(std::span<int> mines, int nodeCount, std::span<const int> ignore);

}  // namespace Utilities

}  // namespace lumidor::minesweeper
