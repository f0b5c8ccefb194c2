// Dots and boxes: draw lines in turn, and win the boxes that you close.
#pragma once
#include "gameframework/game_info.h"

namespace lumidor::dots_and_boxes {

Game TheGame();

}  // namespace lumidor::dots_and_boxes
