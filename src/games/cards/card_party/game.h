// Card party: four players match colours and numbers, and the first to play the last card wins.
#pragma once
#include "gameframework/game_info.h"

namespace lumidor::card_party {

Game TheGame();

}  // namespace lumidor::card_party
