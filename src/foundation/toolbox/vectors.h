// Vector utilities: copies with one component changed, and the like.
//
//     object.SetPosition(WithY(object.Position(), 3));
#pragma once
#include "platform/base/math.h"

namespace lumidor {

template<class V>
constexpr V WithX(V v, decltype(V::x) x)
{
    v.x = x;
    return v;
}
template<class V>
constexpr V WithY(V v, decltype(V::y) y)
{
    v.y = y;
    return v;
}
constexpr Vec3 WithZ(Vec3 v, float z)
{
    return {v.x, v.y, z};
}
constexpr Vec3 WithXY(Vec3 v, float x, float y)
{
    return {x, y, v.z};
}
template<class V>
constexpr V AddX(V v, decltype(V::x) x)
{
    v.x += x;
    return v;
}
template<class V>
constexpr V AddY(V v, decltype(V::y) y)
{
    v.y += y;
    return v;
}
constexpr Vec3 AddZ(Vec3 v, float z)
{
    return {v.x, v.y, v.z + z};
}
constexpr Vec2 AddXY(Vec2 v, float value)
{
    return {v.x + value, v.y + value};
}

constexpr float RatioYOverX(Vec2 v)
{
    return v.y / v.x;
}

constexpr float RatioXOverY(Vec2 v)
{
    return v.x / v.y;
}

constexpr Vec2i WithSwappedXY(Vec2i v)
{
    return {v.y, v.x};
}

// Between two points with a share of its own for each axis, from 0 to 1.
constexpr Vec3 LerpXYZ(Vec3 a, Vec3 b, float x, float y, float z = 0.5f)
{
    auto share = [](float t) { return std::clamp(t, 0.f, 1.f); };
    return {Lerp(a.x, b.x, share(x)), Lerp(a.y, b.y, share(y)), Lerp(a.z, b.z, share(z))};
}

// The degrees about z that turn a picture to point along `direction`. One drawn pointing up needs the usual
// offset, one drawn pointing right none.
inline float GetRotation(Vec2 direction, float angleOff = -90)
{
    return std::atan2(direction.y, direction.x) * 180 / pi + angleOff;
}

}  // namespace lumidor
