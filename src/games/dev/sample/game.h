// The smallest whole game: it shows how a game and the app work together. Not in the menu; `--game SAMPLE`.
#pragma once
#include "gameframework/game_info.h"

namespace lumidor::sample {

Game TheGame();

}  // namespace lumidor::sample
