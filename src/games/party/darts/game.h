// Darts: stop two sliders to aim, and count down from 301 to exactly 0.
#pragma once
#include "gameframework/game_info.h"

namespace lumidor::darts {

Game TheGame();

}  // namespace lumidor::darts
