// Number drop: blocks fall into five columns, and equal ones that touch merge in chains.
#pragma once
#include "gameframework/game_info.h"

namespace lumidor::number_drop {

Game TheGame();

}  // namespace lumidor::number_drop
