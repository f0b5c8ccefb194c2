// The colours of the game, each for light and for dark mode.
#pragma once
#include "platform/base/palette.h"

namespace lumidor::word_connect {

constexpr Tint ground{Palette::leafGround.light, Palette::leaf.Shaded(0.62f).dark};
constexpr Tint edgeOnGround = ground.Shaded(0.14f);  // below what is raised
constexpr Tint invisible = Palette::white.WithAlpha(0);

}  // namespace lumidor::word_connect
