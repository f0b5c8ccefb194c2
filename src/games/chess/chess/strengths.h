// How well the computer plays below Extra Hard. For each move a strength is drawn from the interval; at 1 it
// plays its best move, at 0.75 the one that stands a quarter down its list.
#pragma once
#include "platform/base/math.h"

namespace lumidor::chess {

constexpr Vec2 easyStrength{0.7f, 1}, mediumStrength{0.88f, 1}, hardStrength{0.955f, 1};

}  // namespace lumidor::chess
