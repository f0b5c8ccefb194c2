// Table tennis seen from above: drag your paddle, and be the first to seven points.
#pragma once
#include "gameframework/game_info.h"

namespace lumidor::table_tennis {

Game TheGame();

}  // namespace lumidor::table_tennis
