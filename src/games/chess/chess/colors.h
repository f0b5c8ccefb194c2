// The squares of this game's board, on the table and in the tutorial.
#pragma once
#include "games/chess/shared/view/board_view.h"
#include "platform/base/palette.h"

namespace lumidor::chess {

constexpr BoardColors blueBoard{Palette::Pair(0xD3DEF2, 0xA9B6D6), Palette::Pair(0x9DB6E0, 0x7C8CB8)};

}  // namespace lumidor::chess
