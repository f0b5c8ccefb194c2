// Number sums: circle the digits that add up to each row's and column's target, and erase the others.
#pragma once
#include "gameframework/game_info.h"

namespace lumidor::number_sums {

Game TheGame();

}  // namespace lumidor::number_sums
