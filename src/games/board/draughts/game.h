// Draughts: jump over the pieces of the other side until none of them can move.
#pragma once
#include "gameframework/game_info.h"

namespace lumidor::draughts {

Game TheGame();

}  // namespace lumidor::draughts
