// Ways to choose a square where logic alone is not enough. The game's own boards never need them.
#pragma once
#include "games/logic/minesweeper/engine/utilities.h"

namespace lumidor::minesweeper {

namespace ProbabilitySolver {

// Reveals the square of the border that holds a mine in the fewest layouts that fit the numbers. Only the
// first 64 squares of the border are weighed. Throws on a border that is empty or longer than 128.
Turn ComputeTurn(const Matrix<Node>& nodeMatrix);

}  // namespace ProbabilitySolver

// Both throw when no node is hidden.
namespace NodeStrategies {

int RevealFirstHiddenNode(std::span<const Node> nodes);
int RevealRandomHiddenNode(std::span<const Node> nodes);

}  // namespace NodeStrategies

}  // namespace lumidor::minesweeper
