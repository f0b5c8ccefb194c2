// Where an object stands: the values that a scene builder gives it.
#pragma once
#include "platform/base/math.h"

namespace lumidor {

// A rectangle within the parent's, as shares of its width and height, to which an object is tied.
// Where min and max are equal it is a point; otherwise the object stretches with its parent.
struct Anchors {
    Vec2 min{0.5f, 0.5f}, max{0.5f, 0.5f};

    constexpr Anchors() = default;
    constexpr Anchors(Vec2 point) : min(point), max(point) {}
    constexpr Anchors(Vec2 min, Vec2 max) : min(min), max(max) {}
    friend constexpr bool operator==(Anchors, Anchors) = default;

    static const Anchors Centre, Top, Bottom, Left, Right, TopLeft, TopRight, BottomLeft, BottomRight;
    static const Anchors Fill, FillTop, FillBottom, FillLeft,
        FillRight;  // FillTop: as wide, at the upper edge
};
inline constexpr Anchors Anchors::Centre{Vec2{0.5f, 0.5f}};
inline constexpr Anchors Anchors::Top{Vec2{0.5f, 1}};
inline constexpr Anchors Anchors::Bottom{Vec2{0.5f, 0}};
inline constexpr Anchors Anchors::Left{Vec2{0, 0.5f}};
inline constexpr Anchors Anchors::Right{Vec2{1, 0.5f}};
inline constexpr Anchors Anchors::TopLeft{Vec2{0, 1}};
inline constexpr Anchors Anchors::TopRight{Vec2{1, 1}};
inline constexpr Anchors Anchors::BottomLeft{Vec2{0, 0}};
inline constexpr Anchors Anchors::BottomRight{Vec2{1, 0}};
inline constexpr Anchors Anchors::Fill{{0, 0}, {1, 1}};
inline constexpr Anchors Anchors::FillTop{{0, 1}, {1, 1}};
inline constexpr Anchors Anchors::FillBottom{{0, 0}, {1, 0}};
inline constexpr Anchors Anchors::FillLeft{{0, 0}, {0, 1}};
inline constexpr Anchors Anchors::FillRight{{1, 0}, {1, 1}};

struct Place {
    Vec3 at{};       // of the pivot, from the anchor; without anchors from the parent's pivot
    Vec2 size{};     // added to the anchor rectangle: the plain size where that is a point
    float turn = 0;  // degrees about z
    float scale = 1;
    Anchors anchor{};
    Vec2 pivot{0.5f, 0.5f};  // the point of its own rectangle that `at` places
    bool active = true;
};

}  // namespace lumidor
