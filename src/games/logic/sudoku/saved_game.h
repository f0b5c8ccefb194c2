// A game in progress as a short text, with the board of every earlier move.
#pragma once
#include <string>

#include "games/logic/sudoku/round.h"

namespace lumidor::sudoku {

std::string SerializeState(const Round& round);   // with the newest 1,023 moves
Round DeserializeState(const std::string& text);  // throws when the text is damaged

}  // namespace lumidor::sudoku
