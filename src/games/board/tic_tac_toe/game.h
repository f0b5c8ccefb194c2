// Tic-tac-toe: three in a row wins, and a full grid without a row is cleared and played on.
#pragma once
#include "gameframework/game_info.h"

namespace lumidor::tic_tac_toe {

Game TheGame();

}  // namespace lumidor::tic_tac_toe
