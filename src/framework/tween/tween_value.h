// What tweens change: the kinds of tween, and the value that any of them interpolates.
#pragma once
#include <array>

#include "platform/base/color.h"
#include "platform/base/math.h"

namespace lumidor {

enum class TweenKind { Move, Scale, Rotate, Value, Alpha, DelayedCall, Punch, Color, Jump, Volume, Sequence };

// A number, a vector or a colour. An update callback takes the one it wants.
class TweenValue {
public:
    std::array<float, 8> parts;

    TweenValue(float all = 0) { parts.fill(all); }
    TweenValue(Vec2 v) : parts{v.x, v.y} {}
    TweenValue(Vec3 v) : parts{v.x, v.y, v.z} {}
    TweenValue(Color c) : TweenValue(Tint(c)) {}
    TweenValue(Tint t)
        : parts{t.light.r, t.light.g, t.light.b, t.light.a, t.dark.r, t.dark.g, t.dark.b, t.dark.a}
    {}
    operator float() const { return parts[0]; }
    operator Vec2() const { return {parts[0], parts[1]}; }
    operator Vec3() const { return {parts[0], parts[1], parts[2]}; }
    operator Color() const { return {parts[0], parts[1], parts[2], parts[3]}; }
    operator Tint() const { return {Color(*this), {parts[4], parts[5], parts[6], parts[7]}}; }
};

}  // namespace lumidor
