// Block burst: three blocks at a time go onto a board of 8 x 8, and full rows and columns burst.
#pragma once
#include "gameframework/game_info.h"

namespace lumidor::block_burst {

Game TheGame();

}  // namespace lumidor::block_burst
