// What the views share. They measure in squares from the centre of the board, y upward.
#pragma once
#include "platform/base/palette.h"

namespace lumidor::block_burst {

constexpr float pitch = 118, squareSize = 112;  // canvas pixels
constexpr Tint ground{Palette::plumGround.light, Color::Hex(0x2C2148)};

// Sorting orders above the board's own squares.
enum Order { ghostOrder = 1, effectsOrder, restingOrder, draggingOrder, wordsOrder };

}  // namespace lumidor::block_burst
