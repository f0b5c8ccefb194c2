// Chess, against the computer at four strengths or against a friend.
#pragma once
#include "gameframework/game_info.h"

namespace lumidor::chess {

Game TheGame();

}  // namespace lumidor::chess
