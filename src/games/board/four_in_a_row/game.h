// Four in a row: drop discs into an upright grid until four of them line up.
#pragma once
#include "gameframework/game_info.h"

namespace lumidor::four_in_a_row {

Game TheGame();

}  // namespace lumidor::four_in_a_row
