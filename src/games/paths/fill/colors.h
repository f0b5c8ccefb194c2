// The colour schemes, of which each level gets one.
#pragma once
#include "platform/base/palette.h"

namespace lumidor::fill {

struct ColorSet {
    Tint tileBackgroundColour, highlightedTileBackgroundColour, lineColour;

    // Not explicit, so that the array below can be written as plain tints. The highlight mixes the
    // line's colour into the card's, with separate shares for light and dark.
    constexpr ColorSet(Tint line)
        : tileBackgroundColour(Palette::emptyCell),
          highlightedTileBackgroundColour(Palette::card.light.Mixed(line.light, 0.26f),
                                          Palette::card.dark.Mixed(line.dark, 0.34f)),
          lineColour(line)
    {}
};

// The controller picks a set by its index here.
inline constexpr ColorSet colorSets[] = {Palette::teal, Palette::coral, Palette::azure,
                                         Palette::leaf, Palette::honey, Palette::plum};

}  // namespace lumidor::fill
