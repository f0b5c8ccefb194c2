// The colours that are sorted. Each has a sign of its own, so that no player depends on telling them apart.
#pragma once
#include <array>
#include <string>

#include "games/sorting/shared/pile.h"
#include "platform/base/palette.h"

namespace lumidor::sorting {

using Colors = std::array<Tint, Pile::maxColors>;

// The first ten stay apart for every kind of colour blindness.
extern const Colors allColors;
extern const Colors allColorsPennick;  // more saturated; some players get these

constexpr int hiddenColorId = -1;

// The colour of an id, which may be `hiddenColorId`.
Tint ColorOf(const Colors& colors, int colorId);
const std::string& SignOf(int colorId);  // a white picture

float Luminance(Color color);
// For a sign on that colour: lighter on dark ones, darker on light ones.
Color ToneOn(Color color);
Color Shaded(Color color, float share);  // darker; lighter below 0

}  // namespace lumidor::sorting
