// A hidden word of five letters and six tries to find it, in six languages.
#pragma once
#include "gameframework/game_info.h"

namespace lumidor::word_guess {

Game TheGame();

}  // namespace lumidor::word_guess
