// Lines through points, and the trail that a moving object leaves.
#pragma once
#include <vector>

#include "platform/draw/graphic.h"

namespace lumidor {

class Line : public Graphic {
public:
    std::vector<Vec2> points;        // in local space
    float width = 10, endWidth = 0;  // endWidth: at the last point; as `width` when 0
    Tint endTint;                    // at the last point, when `fades`
    bool fades = false;
    bool round = true;  // its ends; joints always are
    bool closed = false;

    Line(Tint tint, float width) : Graphic(tint), width(width) {}
    void Draw(DrawList& list) override;
    Rect Bounds() const override;
};

class Trail : public Graphic {
public:
    float seconds = 0.3f;  // how long a point stays
    float width = 10;      // at the object, thinning to nothing
    bool emitting = true;

    Trail(Tint tint, float width, float seconds) : Graphic(tint), seconds(seconds), width(width) {}
    void Clear() { points_.clear(); }
    void OnActivated() override;
    void OnLateFrame() override;
    void Draw(DrawList& list) override;

private:
    struct Point {
        Vec2 world;
        double time;
    };
    std::vector<Point> points_;
};

}  // namespace lumidor
