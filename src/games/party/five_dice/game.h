// Five dice: roll up to three times, and fill the thirteen boxes of your column.
#pragma once
#include "gameframework/game_info.h"

namespace lumidor::five_dice {

Game TheGame();

}  // namespace lumidor::five_dice
