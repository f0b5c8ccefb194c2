// The block puzzle: pieces are dragged onto a board of 9 x 9, where full rows, columns and boxes disappear.
#pragma once
#include "gameframework/game_info.h"

namespace lumidor::block_puzzle {

Game TheGame();

}  // namespace lumidor::block_puzzle
