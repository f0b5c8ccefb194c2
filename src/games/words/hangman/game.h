// A hidden word to be guessed letter by letter before the last balloon pops, in six languages.
#pragma once
#include "gameframework/game_info.h"

namespace lumidor::hangman {

Game TheGame();

}  // namespace lumidor::hangman
