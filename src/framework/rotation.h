// Angles between a start and an end, and in the world.
#pragma once
#include "platform/scene/object.h"

namespace lumidor {

// The way from one rotation to another, the shorter way round; `share` may leave 0 to 1. Angles in degrees,
// as in SceneObject::Euler.
Vec3 TurnBetween(Vec3 from, Vec3 to, float share);

Vec3 WorldEuler(const SceneObject& object);
void SetWorldEuler(SceneObject& object, Vec3 degrees);

}  // namespace lumidor
