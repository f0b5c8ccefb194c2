// The squares of this game's board, on the table and in the tutorial.
#pragma once
#include "games/chess/shared/view/board_view.h"
#include "platform/base/palette.h"

namespace lumidor::chess_puzzles {

constexpr chess::BoardColors plumBoard{Palette::Pair(0xDFD4F2, 0xA799CF), Palette::Pair(0xB59DDF, 0x7A6BA9)};

}  // namespace lumidor::chess_puzzles
