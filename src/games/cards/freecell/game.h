// Freecell: all cards lie open, and a few free cells help to get them home.
#pragma once
#include "gameframework/game_info.h"

namespace lumidor::freecell {

Game TheGame();

}  // namespace lumidor::freecell
