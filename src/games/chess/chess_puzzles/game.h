// Chess puzzles: find the winning moves, at a rating that follows the player.
#pragma once
#include "gameframework/game_info.h"

namespace lumidor::chess_puzzles {

Game TheGame();

}  // namespace lumidor::chess_puzzles
