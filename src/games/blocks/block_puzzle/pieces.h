// The pieces of the block puzzle, and the boards that Hard begins with.
#pragma once
#include "games/blocks/block_puzzle/board.h"

namespace lumidor::block_puzzle {

// By how easily a place is found for them. Each stands for its mirror images too, which are never turned by a
// quarter: both directions are listed.
const std::vector<Cells>& EasyPieces();
const std::vector<Cells>& MediumPieces();
const std::vector<Cells>& HardPieces();

// The slots that a layout blocks.
const std::vector<Cells>& Grids();

// "xx/.x": the rows from the top. The first cell becomes the pivot.
Cells PieceOf(const std::string& rows);
std::string ToString(const Cells& piece);

}  // namespace lumidor::block_puzzle
