// The looks of tiles and keys. A tint has a colour for light mode and one for dark mode.
#pragma once
#include "platform/base/palette.h"
#include "ui/keyboard.h"

namespace lumidor::hangman {

struct TileState {
    Tint textColor;
};

struct ColorScheme {
    static constexpr TileState defaultState{Palette::ink}, wonState{Palette::Pair(0x237A62, 0x9AE8CF)},
        lostState{Palette::Pair(0xCB3A43, 0xFFCACB)};
    static constexpr KeyMark emptyState = KeyMark::None, correctState = KeyMark::Right,
                             incorrectState = KeyMark::Struck;
};

}  // namespace lumidor::hangman
