// Hoop race: two winged balls race through the same hoops, each on its half of the screen.
#pragma once
#include "gameframework/game_info.h"

namespace lumidor::hoop_race {

Game TheGame();

}  // namespace lumidor::hoop_race
