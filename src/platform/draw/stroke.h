// A line of any width and colour through points, drawn without a pixel being painted twice where it turns.
#pragma once
#include <cstdint>
#include <vector>

#include "platform/base/math.h"

namespace lumidor {

class DrawList;

struct StrokePoint {
    Vec2 at;
    float halfWidth;
    std::uint32_t color;
};

enum class StrokeEnds { Round, Flat };

// Points that make no difference are taken out of `points`.
void DrawStroke(DrawList& list, std::vector<StrokePoint>& points, bool closed, StrokeEnds ends);

}  // namespace lumidor
