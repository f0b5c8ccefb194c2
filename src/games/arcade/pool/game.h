// Pool on a table seen from above: pot your seven balls, then the black one.
#pragma once
#include "gameframework/game_info.h"

namespace lumidor::pool {

Game TheGame();

}  // namespace lumidor::pool
