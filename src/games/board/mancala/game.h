// Mancala: sow seeds around the board and gather the most in your store.
#pragma once
#include "gameframework/game_info.h"

namespace lumidor::mancala {

Game TheGame();

}  // namespace lumidor::mancala
