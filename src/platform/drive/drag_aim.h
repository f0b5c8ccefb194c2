// For a game in which what is carried doesn't stay under the finger: it tells scripts where the finger has to
// go, so that `drag Hand-0 Tile2x3` brings the stack, and not the finger, to that tile.
#pragma once
#include <functional>

#include "platform/scene/object.h"

namespace lumidor {

class DragAim : public Component {
public:
    // All in screen pixels. Where nothing is picked up at `from`, the answer is `to`.
    using FingerFor = std::function<Vec2(Vec2 from, Vec2 to)>;

    explicit DragAim(FingerFor fingerFor) : fingerFor(std::move(fingerFor)) {}

    FingerFor fingerFor;
};

}  // namespace lumidor
