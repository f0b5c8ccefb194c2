// Fruit merge: fruits fall into a jar, and two of a kind become the next larger one.
#pragma once
#include "gameframework/game_info.h"

namespace lumidor::fruit_merge {

Game TheGame();

}  // namespace lumidor::fruit_merge
