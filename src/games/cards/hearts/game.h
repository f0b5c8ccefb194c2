// Hearts: four players play for tricks, and try to take neither hearts nor the queen of spades.
#pragma once
#include "gameframework/game_info.h"

namespace lumidor::hearts {

Game TheGame();

}  // namespace lumidor::hearts
