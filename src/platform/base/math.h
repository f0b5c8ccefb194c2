// Vectors, rectangles and transforms. x points right, y up, and -z towards the player.
#pragma once
#include <algorithm>
#include <cmath>
#include <compare>

namespace lumidor {

constexpr float pi = 3.14159265358979f;

struct Vec2 {
    float x = 0, y = 0;

    constexpr Vec2() = default;
    constexpr Vec2(float x, float y) : x(x), y(y) {}
    friend constexpr bool operator==(Vec2, Vec2) = default;

    constexpr Vec2 operator+(Vec2 o) const { return {x + o.x, y + o.y}; }
    constexpr Vec2 operator-(Vec2 o) const { return {x - o.x, y - o.y}; }
    constexpr Vec2 operator-() const { return {-x, -y}; }
    constexpr Vec2 operator*(float f) const { return {x * f, y * f}; }
    // Component by component, for instance to scale width and height differently; Dot gives the
    // single number.
    constexpr Vec2 operator*(Vec2 o) const { return {x * o.x, y * o.y}; }
    constexpr Vec2 operator/(float f) const { return {x / f, y / f}; }
    constexpr Vec2 operator/(Vec2 o) const { return {x / o.x, y / o.y}; }
    constexpr Vec2& operator+=(Vec2 o) { return *this = *this + o; }
    constexpr Vec2& operator-=(Vec2 o) { return *this = *this - o; }
    constexpr Vec2& operator*=(float f) { return *this = *this * f; }

    float Length() const { return std::hypot(x, y); }
    // The zero vector stays as it is.
    Vec2 Normalized() const
    {
        float length = Length();
        return length > 0 ? *this / length : Vec2{};
    }
    // Counterclockwise for positive angles, as y points up: (1, 0) turned by 90 becomes (0, 1), up
    // to rounding.
    Vec2 Rotated(float degrees) const
    {
        float a = degrees * pi / 180, c = std::cos(a), s = std::sin(a);
        return {x * c - y * s, x * s + y * c};
    }
};
constexpr Vec2 operator*(float f, Vec2 v)
{
    return v * f;
}
constexpr float Dot(Vec2 a, Vec2 b)
{
    return a.x * b.x + a.y * b.y;
}
// The z part of the 3D product: positive when b lies counterclockwise from a, negative when
// clockwise, 0 when they are parallel. (1, 0) with (0, 1) gives 1.
constexpr float Cross(Vec2 a, Vec2 b)
{
    return a.x * b.y - a.y * b.x;
}
inline float Distance(Vec2 a, Vec2 b)
{
    return (a - b).Length();
}

// A cell of a grid, or a step between cells.
struct Vec2i {
    int x = 0, y = 0;

    // Orders by x and then by y, so (1, 9) comes before (2, 0). This also supplies == and lets a
    // cell be a key in an ordered container.
    friend constexpr auto operator<=>(Vec2i, Vec2i) = default;

    constexpr Vec2i operator+(Vec2i o) const { return {x + o.x, y + o.y}; }
    constexpr Vec2i operator-(Vec2i o) const { return {x - o.x, y - o.y}; }
    constexpr Vec2i operator-() const { return {-x, -y}; }
    constexpr Vec2i operator*(int f) const { return {x * f, y * f}; }
    // A float factor leaves the grid: (1, 3) * 0.5f is (0.5, 1.5), while an int factor gives a
    // cell again.
    constexpr Vec2 operator*(float f) const { return {x * f, y * f}; }
    constexpr Vec2i& operator+=(Vec2i o) { return *this = *this + o; }
    constexpr Vec2i& operator-=(Vec2i o) { return *this = *this - o; }
    // Implicit, so a cell can be passed where a Vec2 is expected. There is no conversion back, and
    // the caller has to choose how to round.
    constexpr operator Vec2() const { return {float(x), float(y)}; }
};

struct Vec3 {
    float x = 0, y = 0, z = 0;

    constexpr Vec3() = default;
    constexpr Vec3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
    // A flat vector becomes a 3D one without a cast, at z = 0. The way back loses z and has to be
    // written out, as a cast or with xy().
    constexpr Vec3(Vec2 v, float z = 0) : x(v.x), y(v.y), z(z) {}
    constexpr explicit operator Vec2() const { return {x, y}; }
    constexpr Vec2 xy() const { return {x, y}; }
    friend constexpr bool operator==(Vec3, Vec3) = default;

    constexpr Vec3 operator+(Vec3 o) const { return {x + o.x, y + o.y, z + o.z}; }
    constexpr Vec3 operator-(Vec3 o) const { return {x - o.x, y - o.y, z - o.z}; }
    constexpr Vec3 operator-() const { return {-x, -y, -z}; }
    constexpr Vec3 operator*(float f) const { return {x * f, y * f, z * f}; }
    constexpr Vec3 operator*(Vec3 o) const { return {x * o.x, y * o.y, z * o.z}; }
    constexpr Vec3 operator/(float f) const { return {x / f, y / f, z / f}; }
    constexpr Vec3& operator+=(Vec3 o) { return *this = *this + o; }
    constexpr Vec3& operator-=(Vec3 o) { return *this = *this - o; }
    constexpr Vec3& operator*=(float f) { return *this = *this * f; }

    float Length() const { return std::hypot(x, y, z); }
    // The zero vector stays as it is.
    Vec3 Normalized() const
    {
        float length = Length();
        return length > 0 ? *this / length : Vec3{};
    }
};
constexpr Vec3 operator*(float f, Vec3 v)
{
    return v * f;
}
constexpr float Dot(Vec3 a, Vec3 b)
{
    return a.x * b.x + a.y * b.y + a.z * b.z;
}
// Perpendicular to both, with x cross y giving z. Swapping the arguments flips the sign, and
// parallel vectors give zero.
constexpr Vec3 Cross(Vec3 a, Vec3 b)
{
    return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}
inline float Distance(Vec3 a, Vec3 b)
{
    return (a - b).Length();
}

// t is not limited to 0 to 1: Lerp(10, 20, 1.5f) is 25. Clamp it first where overshooting is
// unwanted.
constexpr float Lerp(float a, float b, float t)
{
    return a + (b - a) * t;
}
constexpr Vec2 Lerp(Vec2 a, Vec2 b, float t)
{
    return a + (b - a) * t;
}
constexpr Vec3 Lerp(Vec3 a, Vec3 b, float t)
{
    return a + (b - a) * t;
}

// An axis-aligned rectangle by its lower left and upper right corners.
struct Rect {
    // The other methods expect min to be no greater than max on both axes, but nothing here
    // enforces it.
    Vec2 min, max;

    // Centre (5, 5) and size (4, 2) give the corners (3, 4) and (7, 6).
    static constexpr Rect Around(Vec2 centre, Vec2 size)
    {
        return {centre - size * 0.5f, centre + size * 0.5f};
    }
    constexpr Vec2 Size() const { return max - min; }
    constexpr Vec2 Centre() const { return (min + max) * 0.5f; }
    constexpr float Width() const { return max.x - min.x; }
    constexpr float Height() const { return max.y - min.y; }
    // The edges count as inside, so a point on the border between two neighbours lies in both.
    constexpr bool Contains(Vec2 p) const
    {
        return p.x >= min.x && p.x <= max.x && p.y >= min.y && p.y <= max.y;
    }
    // Strict, unlike Contains: rectangles that merely touch at an edge do not overlap.
    constexpr bool Overlaps(const Rect& o) const
    {
        return min.x < o.max.x && o.min.x < max.x && min.y < o.max.y && o.min.y < max.y;
    }
    constexpr Rect Common(const Rect& o) const  // what lies in both; without size where they are apart
    {
        Vec2 low{std::max(min.x, o.min.x), std::max(min.y, o.min.y)};
        // The upper corner is held at or above the lower one. For 0 to 2 and 5 to 7 on one axis,
        // low is 5 and the upper end is max(5, 2) = 5, so the width is 0 and not -3.
        return {low, {std::max(low.x, std::min(max.x, o.max.x)), std::max(low.y, std::min(max.y, o.max.y))}};
    }
    // A negative value shrinks. More than half the size turns the corners round: a width of 4
    // grown by -3 becomes -2.
    constexpr Rect Grown(float by) const { return {min - Vec2{by, by}, max + Vec2{by, by}}; }
    friend constexpr bool operator==(Rect, Rect) = default;
};

// Rotation, scale and place in one: where the three axes and the origin of a local space lie.
struct Transform {
    // The defaults leave everything where it is. An axis carries its scale as its length, so it is
    // a unit vector only at scale 1.
    Vec3 x{1, 0, 0}, y{0, 1, 0}, z{0, 0, 1}, origin{};

    // Turns about z first, then x, then y, in degrees.
    static Transform From(Vec3 at, Vec3 euler, Vec3 scale);

    constexpr Vec3 Point(Vec3 p) const { return x * p.x + y * p.y + z * p.z + origin; }
    // Leaves out the origin, so moving an object does not change its directions. The result still
    // carries the scale.
    constexpr Vec3 Direction(Vec3 d) const { return x * d.x + y * d.y + z * d.z; }
    // The inner transform acts first: (a * b).Point(p) equals a.Point(b.Point(p)) up to rounding,
    // as for a child b within a parent a.
    Transform operator*(const Transform& inner) const;
    // The inverse; a flattened axis (scale 0) stays flat instead of becoming infinite.
    Transform Inverse() const;
    // The angles that `From` would take to give this rotation.
    Vec3 Euler() const;
    // Lengths have no sign, so a mirrored axis built with scale -2 comes back as 2.
    Vec3 Scale() const { return {x.Length(), y.Length(), z.Length()}; }
};

}  // namespace lumidor
