// Reversi: enclose discs to turn them over, and own the most at the end.
#pragma once
#include "gameframework/game_info.h"

namespace lumidor::reversi {

Game TheGame();

}  // namespace lumidor::reversi
