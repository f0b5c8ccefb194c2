// Hexagon sort, as the app knows it.
#pragma once
#include "gameframework/game_info.h"

namespace lumidor::hexagon_sort {

Game TheGame();

}  // namespace lumidor::hexagon_sort
