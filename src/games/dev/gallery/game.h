// The gallery: everything that screens are made of, side by side. Not in the menu; `--game GALLERY`.
#pragma once
#include "gameframework/game_info.h"

namespace lumidor::gallery {

Game TheGame();

}  // namespace lumidor::gallery
