/*
 * Builds transforms from angles and takes them apart again. The axes are the columns of a matrix,
 * each multiplied by its own scale, and Inverse and Euler rely on that layout. Euler mirrors the
 * formulas in From, so the two must change together.
 */
#include "platform/base/math.h"

namespace lumidor {

Transform Transform::From(Vec3 at, Vec3 euler, Vec3 scale)
{
    constexpr float radians = pi / 180;
    float cx = std::cos(euler.x * radians), sx = std::sin(euler.x * radians);
    float cy = std::cos(euler.y * radians), sy = std::sin(euler.y * radians);
    float cz = std::cos(euler.z * radians), sz = std::sin(euler.z * radians);
    Transform t;
    t.x = Vec3{cy * cz + sy * sx * sz, cx * sz, -sy * cz + cy * sx * sz} * scale.x;
    t.y = Vec3{-cy * sz + sy * sx * cz, cx * cz, sy * sz + cy * sx * cz} * scale.y;
    t.z = Vec3{sy * cx, -sx, cy * cx} * scale.z;
    t.origin = at;
    return t;
}

Transform Transform::operator*(const Transform& inner) const
{
    return {Direction(inner.x), Direction(inner.y), Direction(inner.z), Point(inner.origin)};
}

Transform Transform::Inverse() const
{
    // Rows of the inverse are the cross products of the columns over the determinant.
    Vec3 yz = Cross(y, z), zx = Cross(z, x), xy = Cross(x, y);
    float determinant = Dot(x, yz);
    Transform inverse;
    if (determinant == 0) {
        // A flattened object: treat each axis on its own, which is right for all that is not sheared.
        auto flat = [](Vec3 axis) { return Dot(axis, axis) > 0 ? axis / Dot(axis, axis) : Vec3{}; };
        // A column of length 2 becomes 2 / 4 = 0.5 long, which undoes the scale; a zero column
        // stays zero.
        yz = flat(x), zx = flat(y), xy = flat(z);
        determinant = 1;
    }
    inverse.x = Vec3{yz.x, zx.x, xy.x} / determinant;
    inverse.y = Vec3{yz.y, zx.y, xy.y} / determinant;
    inverse.z = Vec3{yz.z, zx.z, xy.z} / determinant;
    inverse.origin = -inverse.Direction(origin);
    return inverse;
}

Vec3 Transform::Euler() const
{
    constexpr float degrees = 180 / pi;
    Vec3 r = x.Normalized(), u = y.Normalized(), f = z.Normalized();
    // From puts -sin(x) here. Rounding may push it slightly past 1, where asin would give NaN.
    float sx = std::clamp(-f.y, -1.f, 1.f);
    // Looking straight up or down, turns about y and z have the same effect, so all of it is given
    // to y.
    if (std::abs(sx) > 0.99999f) return {std::asin(sx) * degrees, std::atan2(-r.z, r.x) * degrees, 0};
    return {std::asin(sx) * degrees, std::atan2(f.x, f.z) * degrees, std::atan2(r.y, u.y) * degrees};
}

}  // namespace lumidor
