// Sliding picture: slide the pieces through the gap until the picture is whole.
#pragma once
#include "gameframework/game_info.h"

namespace lumidor::sliding_picture {

Game TheGame();

}  // namespace lumidor::sliding_picture
