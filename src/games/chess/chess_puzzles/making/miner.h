// Plays a game against itself and looks, move by move, for tempting mistakes that make a puzzle.
#pragma once
#include "games/chess/chess_puzzles/making/solution.h"
#include "games/chess/shared/engine/opening_database.h"

namespace lumidor::chess_puzzles {

// Promotions are rare enough to need games of their own, in which nothing else is looked for.
enum class Quarry { Anything, Promotions };

// The same seed gives the same game and the same puzzles.
std::vector<Line> MineGame(const OpeningDatabase& book, int seed, Quarry quarry);

}  // namespace lumidor::chess_puzzles
