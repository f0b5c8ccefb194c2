// Ludo: race your tokens around the board, and send the other side's back to their yard.
#pragma once
#include "gameframework/game_info.h"

namespace lumidor::ludo {

Game TheGame();

}  // namespace lumidor::ludo
