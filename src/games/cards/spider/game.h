// Spider: build runs from king to ace in the columns, with two decks or with one.
#pragma once
#include "gameframework/game_info.h"

namespace lumidor::spider {

Game TheGame();
Game TheOneDeckGame();

}  // namespace lumidor::spider
