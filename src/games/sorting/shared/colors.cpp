/*
 * Turns a colour id into what gets painted: a tint from the palette passed in, the name of its
 * sign picture, and tones worked out from a colour's brightness. The hidden id -1 is handled apart
 * from the palettes, and the lookups go through at(), so an id outside the tables throws instead
 * of reading past them.
 */
#include "games/sorting/shared/colors.h"

namespace lumidor::sorting {
namespace {

using Palette::Pair;

constexpr Tint hiddenColor = Pair(0xA9AEC0, 0x6B7189);

}  // namespace

// The darkest ones are lighter in dark mode, where they would be hard to see on the background.
const Colors allColors = {
    Color::Hex(0xEE4C68),     Color::Hex(0x4C86F2),     Color::Hex(0xF5A91F), Color::Hex(0x2F9C7F),
    Pair(0x6A3CC0, 0x7847D4), Color::Hex(0x78D5F2),     Color::Hex(0xF5B9C4), Pair(0x26305E, 0x36448C),
    Pair(0x84452F, 0x935036), Color::Hex(0xD5E67E),     Color::Hex(0xEE8440), Pair(0x626A84, 0xD3D7E4),
    Color::Hex(0xC2367F),     Pair(0x1F5F50, 0x236B5A), Color::Hex(0xE6D09C),
};
// Indexed by the same ids as allColors, so moving an entry in one palette alone changes which sign
// goes with it.
const Colors allColorsPennick = {
    Color::Hex(0xE03A3E),     Color::Hex(0x2468D9),     Color::Hex(0xF7CB2D), Color::Hex(0x3DAE49),
    Color::Hex(0x9A4DD6),     Color::Hex(0x3CCFCF),     Color::Hex(0xF78FC2), Pair(0x1D2A73, 0x33419C),
    Color::Hex(0x96602B),     Color::Hex(0xB5E04A),     Color::Hex(0xF57C1F), Pair(0x5A5F6B, 0xD3D7E4),
    Pair(0x8F1F4B, 0xA52858), Pair(0x11635F, 0x17736E), Color::Hex(0xCDBDF5),
};

Tint ColorOf(const Colors& colors, int colorId)
{
    return colorId == hiddenColorId ? hiddenColor : colors.at(colorId);
}

const std::string& SignOf(int colorId)
{
    // Shifted by one to make room for the hidden colour: id -1 finds "question", id 0 "signs/dot"
    // and id 14 "signs/dots".
    static const std::array<std::string, Pile::maxColors + 1> signs = {
        "question",    "signs/dot",    "signs/drop",    "signs/star",   "signs/triangle", "signs/diamond",
        "signs/ring",  "signs/heart",  "signs/moon",    "signs/square", "signs/plus",     "signs/bars",
        "signs/cross", "signs/flower", "signs/chevron", "signs/dots"};
    return signs.at(colorId + 1);
}

float Luminance(Color color)
{
    return 0.3f * color.r + 0.59f * color.g + 0.11f * color.b;
}

Color ToneOn(Color color)
{
    // 0x4C86F2 has a luminance of about 0.50 and is lightened; 0xF5A91F has about 0.69 and is
    // mixed with ink.
    if (Luminance(color) < 0.62f) return Shaded(color, -0.42f);
    return color.Mixed(Palette::darkInk.light.WithAlpha(color.a), 0.26f);
}

Color Shaded(Color color, float share)
{
    return Tint(color).Shaded(share).light;
}

}  // namespace lumidor::sorting
