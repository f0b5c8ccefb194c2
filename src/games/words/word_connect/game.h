// A crossword whose words are all spelled from the few letters on a circle, in six languages.
#pragma once
#include "gameframework/game_info.h"

namespace lumidor::word_connect {

Game TheGame();

}  // namespace lumidor::word_connect
