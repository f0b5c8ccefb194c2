// Klondike's table: foundations, waste and stock in the top row, and seven columns below.
#pragma once
#include "games/cards/klondike/round.h"
#include "games/cards/shared/solitaire/card_table.h"

namespace lumidor::klondike {

inline constexpr Tint felt = Palette::Pair(0x2F7F6B, 0x183A33);

CardTable& BuildTable(SceneObject& parent);

}  // namespace lumidor::klondike
