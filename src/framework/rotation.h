// Angles between a start and an end, and in the world.
#pragma once
#include "platform/scene/object.h"

namespace lumidor {

// The way from one rotation to another, the shorter way round; `share` may leave 0 to 1. Angles in degrees,
// as in SceneObject::Euler.
Vec3 TurnBetween(Vec3 from, Vec3 to, float share);

// A rotation followed by another one within the turned object.
Vec3 Turned(Vec3 euler, Vec3 by);

// The shortest turn that brings an axis of a still object onto a direction.
Vec3 TurnOnto(Vec3 axis, Vec3 direction);

Vec3 WorldEuler(const SceneObject& object);
void SetWorldEuler(SceneObject& object, Vec3 degrees);

}  // namespace lumidor
