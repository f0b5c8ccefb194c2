// The shape of a collider as plain geometry: what points, circles and rays meet.
//
// A line through its corners, as thick as `radius` to each side. A circle is a single corner; what is filled
// is closed and has an inside.
#pragma once
#include <optional>
#include <vector>

#include "platform/base/math.h"

namespace lumidor {

struct Outline {
    std::vector<Vec2> corners;
    float radius = 0;
    bool closed = false, filled = false;

    Rect Bounds() const;
    bool Contains(Vec2 point) const;
    bool Touches(const Outline& other) const;

    struct Meeting {
        float distance;  // that the ball has rolled; 0 when it touches from the start
        Vec2 normal;     // towards the ball
    };
    // Where a ball that rolls in a direction (of length 1) meets it first. A radius of 0 is a ray.
    std::optional<Meeting> Meet(Vec2 from, float ball, Vec2 direction, float length) const;

private:
    std::size_t Sides() const { return closed ? corners.size() : corners.size() - 1; }
    Vec2 Next(std::size_t corner) const { return corners[(corner + 1) % corners.size()]; }
    bool IsInside(Vec2 point) const;
    bool IsWithin(Vec2 point, float reach) const;
};

// Cuts an outline without crossings into convex parts, turning left, with at most `most` corners each.
std::vector<std::vector<Vec2>> ConvexParts(std::vector<Vec2> corners, std::size_t most);

}  // namespace lumidor
