// Makes boards that need no guess, finds the next certain move on one, and applies turns.
#pragma once
#include <optional>
#include <stdexcept>
#include <vector>

#include "games/logic/minesweeper/engine/utilities.h"

namespace lumidor::minesweeper {

struct InvalidGameStateException : std::runtime_error {
    using std::runtime_error::runtime_error;
};

namespace Engine {

// A board that the solver clears from that first dig, as the solver left it; empty after 100 boards that it
// didn't clear, or when the mines don't fit. With `onlySimpleLogic` it never counts the mines that are left.
std::vector<Node> GenerateSolvableBoard(int rows, int columns, int mineCount, int firstTurnNodeIndex,
                                        bool onlySimpleLogic);
// A Reveal or a Flag, where one is certain.
std::optional<Turn> NextMoveForBoard(int rows, int columns, int mineCount, std::vector<Node> nodes);
// Solves the board anew from its first dig, as the generator did, and gives the first turn that `nodes` still
// lacks. For positions in which NextMoveForBoard finds none: the row reduction can miss what it would have
// seen with fewer squares open, but the generator's own way always leads to the end.
std::optional<Turn> NextMoveFromFirstTurn(int rows, int columns, int mineCount,
                                          const std::vector<Node>& nodes, int firstTurnNodeIndex);
bool IsBoardSolvable(int rows, int columns, int mineCount, std::vector<Node> nodes);
// Scatters the mines, away from the safe square, and makes all nodes anew and hidden.
void FillCustomBoard(const Matrix<Node>& matrix, std::span<int> mines, std::optional<int> safeNodeIndex);

// Applies the turn without checking that it is allowed.
void ComputeBoard(const Matrix<Node>& matrix, Turn turn);
// Throws an InvalidGameStateException when the turn is not allowed.
void EnsureValidBoardConfiguration(const Matrix<Node>& matrix, Turn turn);

}  // namespace Engine

}  // namespace lumidor::minesweeper
