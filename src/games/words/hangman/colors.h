// The looks of tiles and keys. A tint has a colour for light mode and one for dark mode.
#pragma once
#include "platform/base/palette.h"
#include "ui/keyboard.h"

namespace lumidor::hangman {

struct TileState {
    Tint textColor;
};

struct ColorScheme {
    static constexpr TileState defaultState{Palette::ink}, wonState{Palette::Pair(0x2C8A6E, 0x8AE0C6)},
        lostState{Palette::Pair(0xDC464A, 0xFFABAC)};
    static constexpr KeyMark emptyState = KeyMark::None, correctState = KeyMark::Right,
                             incorrectState = KeyMark::Struck;
};

}  // namespace lumidor::hangman
