// The looks of tiles and keys. A tint has a colour for light mode and one for dark mode.
#pragma once
#include "platform/base/palette.h"
#include "ui/keyboard.h"

namespace lumidor::hangman {

struct TileState {
    Tint textColor;
};

struct ColorScheme {
    static constexpr TileState defaultState{Palette::ink}, wonState{Palette::leaf}, lostState{Palette::coral};
    static constexpr KeyMark emptyState = KeyMark::None, correctState = KeyMark::Right,
                             incorrectState = KeyMark::Struck;
};

}  // namespace lumidor::hangman
