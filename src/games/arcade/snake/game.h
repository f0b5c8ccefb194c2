// Snake: eat, grow, and keep clear of the walls and of your own body.
#pragma once
#include "gameframework/game_info.h"

namespace lumidor::snake {

Game TheGame();

}  // namespace lumidor::snake
