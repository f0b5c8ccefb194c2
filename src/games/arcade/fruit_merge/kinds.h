// The eleven kinds of fruit, from the blueberry to the watermelon.
#pragma once
#include <array>

#include "platform/base/color.h"

namespace lumidor::fruit_merge {

struct Kind {
    const char* name;
    float modelSize;  // the diameter in the model of the jar
    int mergePoints;  // for a pair of this kind
    Color dotColor;   // of the guide line and of the splash
};

inline constexpr std::array<Kind, 11> kinds{{
    {"blueberry", 52, 1, Color::Hex(0x5B6FE0)},
    {"cherry", 67, 3, Color::Hex(0xD93A4E)},
    {"raspberry", 98, 6, Color::Hex(0xD8437E)},
    {"peach", 116, 11, Color::Hex(0xF49C78)},
    {"lemon", 139, 18, Color::Hex(0xEDC22E)},
    {"plum", 177, 26, Color::Hex(0x8B5FD3)},
    {"orange", 210, 37, Color::Hex(0xF28C28)},
    {"apple", 255, 50, Color::Hex(0xEF5D60)},
    {"coconut", 290, 66, Color::Hex(0x8C5F47)},
    {"melon", 356, 100, Color::Hex(0xA9C77C)},
    {"watermelon", 424, 134, Color::Hex(0x4DB892)},
}};
constexpr int numKinds = int(kinds.size()), watermelon = numKinds - 1;
constexpr int raspberry = 2, peach = 3, lemon = 4;
constexpr int largestSmallKind = 3;  // a sweep takes these
constexpr int initialHighestIndex = 4;

}  // namespace lumidor::fruit_merge
