// 2248: chains of equal and doubling tiles collapse into one, and the board refills from above.
#pragma once
#include "gameframework/game_info.h"

namespace lumidor::merge_2248 {

Game TheGame();

}  // namespace lumidor::merge_2248
