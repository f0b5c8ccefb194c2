// Rotations as Euler angles: interpolation, composition, and conversion to and from world space.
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

// The rotation whose z axis points along a direction, with its y axis as far up as possible.
Vec3 LookRotation(Vec3 forward);

Vec3 WorldEuler(const SceneObject& object);
void SetWorldEuler(SceneObject& object, Vec3 degrees);

}  // namespace lumidor
