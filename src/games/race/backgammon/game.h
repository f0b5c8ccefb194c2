// Backgammon: race fifteen pieces around the board, and bear them off first.
#pragma once
#include "gameframework/game_info.h"

namespace lumidor::backgammon {

Game TheGame();

}  // namespace lumidor::backgammon
