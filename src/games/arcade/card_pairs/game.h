// Card pairs: two players turn up two cards each, and keep those that match.
#pragma once
#include "gameframework/game_info.h"

namespace lumidor::card_pairs {

Game TheGame();

}  // namespace lumidor::card_pairs
