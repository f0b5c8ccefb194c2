// How a ball that is seen from above turns as it rolls.
#pragma once
#include "platform/scene/object.h"

namespace lumidor::arcade {

inline Transform Turn(Vec3 euler)
{
    return Transform::From({}, euler, {1, 1, 1});
}

// What a ball does that rolls so far over the ground.
inline Transform Roll(Vec2 way, float radius)
{
    float circumference = 2 * pi * radius, degrees = way.Length() * 360 / circumference;
    float axis = std::atan2(-way.x, way.y) * 180 / pi;
    return Turn({0, 0, axis}) * Turn({degrees, 0, 0}) * Turn({0, 0, -axis});
}

inline void RollModel(SceneObject& model, Vec2 way, float radius)
{
    if (way != Vec2{}) model.SetEuler((Roll(way, radius) * Turn(model.Euler())).Euler());
}

}  // namespace lumidor::arcade
