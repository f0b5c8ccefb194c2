// Water sort, as the app knows it.
#pragma once
#include "gameframework/game_info.h"

namespace lumidor::water_sort {

Game TheGame();

}  // namespace lumidor::water_sort
