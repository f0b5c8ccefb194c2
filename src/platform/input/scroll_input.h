// The mouse wheel and the keys that scroll. Each request moves the scroll view that it is meant for.
#pragma once
#include <optional>
#include <vector>

#include "platform/base/math.h"

namespace lumidor {

struct ScrollRequest {
    enum class Unit { Notch, Page, Whole };
    Unit unit;
    float amount;                 // positive towards the end
    std::optional<Vec2> pointer;  // screen pixels; a view under it is preferred
};

// From the window, tests and scripts. Applied in the next frame.
void RequestScroll(const ScrollRequest& request);
std::vector<ScrollRequest> TakeScrollRequests();  // once a frame, by the scroll views

}  // namespace lumidor
