// The cloth of a card table: an accent colour, toned down so that white cards stand out.
#pragma once
#include "platform/base/palette.h"

namespace lumidor::cards {

constexpr Tint Felt(Tint accent)
{
    return {accent.light.Mixed(Palette::darkInk.light, 0.3f),
            accent.light.Mixed(Color::Hex(0x10121C), 0.66f)};
}

}  // namespace lumidor::cards
