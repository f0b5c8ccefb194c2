// A filled convex polygon with smooth edges.
//
//     liquid.corners = CutAt(insideOfTheTiltedTube, surface);
//
// Two that share an edge show a faint seam: let layers overlap instead, each cut from the whole.
#pragma once
#include <span>
#include <vector>

#include "platform/draw/graphic.h"

namespace lumidor {

class Polygon : public Graphic {
public:
    std::vector<Vec2> corners;  // in local space, either way round

    explicit Polygon(Tint tint, std::vector<Vec2> corners = {}) : Graphic(tint), corners(std::move(corners))
    {}
    void Draw(DrawList& list) override { Fill(list, corners, Shown()); }
    Rect Bounds() const override;

    // For graphics that draw several.
    static void Fill(DrawList& list, std::span<const Vec2> corners, Color color);
};

// The part of a convex polygon that lies at or below `y`.
std::vector<Vec2> CutAt(std::span<const Vec2> corners, float y);
float AreaOf(std::span<const Vec2> corners);

}  // namespace lumidor
