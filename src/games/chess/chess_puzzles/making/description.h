// What a solution is about, and how hard it is to find.
#pragma once
#include "foundation/bit_array.h"
#include "games/chess/chess_puzzles/making/solution.h"

namespace lumidor::chess_puzzles {

BitArray64 ThemesOf(const Line& line);
std::vector<std::string> ThemeNames();  // by bit

// Only the order means something: the collection turns it into ratings.
int HardnessOf(const Line& line);

}  // namespace lumidor::chess_puzzles
