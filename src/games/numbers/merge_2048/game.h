// 2048: all tiles slide at once, equal ones become one, and the board must never fill up.
#pragma once
#include "gameframework/game_info.h"

namespace lumidor::merge_2048 {

Game TheGame();

}  // namespace lumidor::merge_2048
