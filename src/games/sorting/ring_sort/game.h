// Ring sort, as the app knows it.
#pragma once
#include "gameframework/game_info.h"

namespace lumidor::ring_sort {

Game TheGame();

}  // namespace lumidor::ring_sort
