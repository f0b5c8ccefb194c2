// The sixteen colours. Each has a sign too, for players who can't tell all of them apart.
#pragma once
#include "games/paths/flow/level.h"
#include "platform/base/palette.h"

namespace lumidor::flow {

struct PieceLook {
    Tint colour;
    const char* sign;  // picture
    Tint ink = Palette::white;
};

// Deep colours are lighter in dark mode.
inline constexpr PieceLook pieceLooks[FlowLevel::maxPieces] = {
    {Palette::coral, "signs/heart"},
    {Palette::azure, "signs/square"},
    {Palette::honey, "signs/star", Palette::darkInk},
    {Palette::leaf, "signs/triangle"},
    {Palette::plum, "signs/moon"},
    {Color::Hex(0x7CCDF0), "signs/drop", Palette::darkInk},
    {Palette::Pair(0x8A5A3C, 0xA47E67), "signs/plus"},
    {Color::Hex(0xF3A0C6), "signs/ring", Palette::darkInk},
    {Palette::Pair(0x2F3C8F, 0x5D67A8), "signs/diamond"},
    {Color::Hex(0xB7D24A), "signs/bolt", Palette::darkInk},
    {Color::Hex(0xEE7A2B), "signs/bar"},
    {Color::Hex(0x9599AD), "signs/cross"},
    {Palette::Pair(0x1F6650, 0x508877), "signs/hexagon"},
    {Palette::Pair(0xA12C5E, 0xB65A81), "signs/pause"},
    {Color::Hex(0xE3C79A), "signs/chevron", Palette::darkInk},
    {Palette::teal, "signs/dots"},
};

}  // namespace lumidor::flow
