// The shape of a bottle, and where liquid stands in it at any tilt.
//
// Lengths are canvas pixels from the middle of the foot, amounts are segments. A bottle tips over its lip:
// the right one for angles above 0, the left one below.
#pragma once
#include <vector>

#include "platform/draw/polygon.h"

namespace lumidor::water_sort {

using Outline = std::vector<Vec2>;  // convex

Outline RoundedOutline(Rect box, float lowerRadius, float upperRadius);

class Glass {
public:
    static constexpr float segmentHeight = 104, width = 122, wall = 10, headroom = 52;

    explicit Glass(int segments) : segments_(segments) {}

    float Height() const { return segmentHeight * float(segments_) + headroom; }
    Vec2 Lip(float angle) const { return {std::copysign(width / 2 - wall, angle), Height()}; }
    Vec2 Tilted(Vec2 point, float angle) const { return Lip(angle) + (point - Lip(angle)).Rotated(-angle); }
    Outline Tilted(Outline outline, float angle) const;
    Outline Inside(float angle) const;

    float LevelOf(float amount, float angle) const;  // the height of the surface
    float CapacityAt(float angle) const;             // what stays in at that tilt
    float AngleFor(float amount) const;              // at which so much reaches the lip; 0 to 90

private:
    int segments_;
};

}  // namespace lumidor::water_sort
