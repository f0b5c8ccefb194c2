// Hoop flyer: tap a winged ball through an endless row of hoops.
#pragma once
#include "gameframework/game_info.h"

namespace lumidor::hoop_flyer {

Game TheGame();

}  // namespace lumidor::hoop_flyer
