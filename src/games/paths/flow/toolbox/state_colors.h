// The colours of a letter, and of a tile, in one of their states.
#pragma once
#include "platform/base/color.h"

namespace lumidor::flow {

struct LetterState {
    Tint fillColor, textColor;
};

struct TileState {
    Tint fillColor, outlineColor, textColor;
};

}  // namespace lumidor::flow
