// What a script's finger does, with the frames that it takes. Places are canvas pixels from the top left.
#pragma once
#include <vector>

#include "platform/base/math.h"

namespace lumidor::gestures {

void Tap(Vec2 place);
// Is lifted while it still moves.
void Swipe(Vec2 from, Vec2 to, float seconds);
// Goes from each place to the next in a straight line, and comes to rest before it is lifted.
void Drag(const std::vector<Vec2>& places);

}  // namespace lumidor::gestures
