// Minesweeper: dig up every square that has no mine. No board ever needs a guess.
#pragma once
#include "gameframework/game_info.h"

namespace lumidor::minesweeper {

Game TheGame();

}  // namespace lumidor::minesweeper
