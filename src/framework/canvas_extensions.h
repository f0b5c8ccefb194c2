// Rectangles of widgets: hit tests, edges and turns.
#pragma once
#include "framework/rotation.h"
#include "platform/scene/object.h"

namespace lumidor {

// Grown by these amounts on each side.
constexpr Rect Extended(Rect rect, Vec2 by)
{
    return {rect.min - by, rect.max + by};
}

// Whether a point of the world lies on the object or beside it by so much of its width and height.
inline bool ContainsPointWithLeniency(const SceneObject& object, Vec2 point, float leniencyRatio)
{
    Rect rect = object.WorldRect();
    return Extended(rect, rect.Size() * leniencyRatio).Contains(point);
}

// The y of the object's top edge in the ancestor's local space.
inline float TopYInAncestor(const SceneObject& object, const SceneObject& ancestor)
{
    return ancestor.ToLocal(object.ToWorld({0, object.LocalRect().max.y})).y;
}

// By negating its x and y scale; its angles stay.
inline void Rotate180(SceneObject& object)
{
    object.SetScale(object.Scale() * Vec3{-1, -1, 1});
}

inline void RotateCounterClockwise(SceneObject& object, float degrees = 90)
{
    object.SetEuler(Turned(object.Euler(), {0, 0, degrees}));
}

inline void RotateClockwise(SceneObject& object, float degrees = 90)
{
    RotateCounterClockwise(object, -degrees);
}

}  // namespace lumidor
