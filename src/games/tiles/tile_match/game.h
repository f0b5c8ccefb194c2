// Tile match: free tiles go into a row of seven slots, where three alike disappear.
#pragma once
#include "gameframework/game_info.h"

namespace lumidor::tile_match {

Game TheGame();

}  // namespace lumidor::tile_match
