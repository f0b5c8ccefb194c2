// Tone sequence: repeat an ever longer tune on coloured tiles.
#pragma once
#include "gameframework/game_info.h"

namespace lumidor::tone_sequence {

Game TheGame();

}  // namespace lumidor::tone_sequence
