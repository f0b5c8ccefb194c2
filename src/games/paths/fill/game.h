// The game's description for the menu and the host.
#pragma once
#include "gameframework/game_info.h"

namespace lumidor::fill {

Game TheGame();

}  // namespace lumidor::fill
