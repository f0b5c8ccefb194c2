// Table soccer with discs: flick them at the ball, and score three goals first.
#pragma once
#include "gameframework/game_info.h"

namespace lumidor::disc_soccer {

Game TheGame();

}  // namespace lumidor::disc_soccer
