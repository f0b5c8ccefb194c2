// Sudoku: fill the grid so that each row, column and box holds the digits 1 to 9.
#pragma once
#include "gameframework/game_info.h"

namespace lumidor::sudoku {

Game TheGame();

}  // namespace lumidor::sudoku
