// Queries on the rectangles of widgets.
#pragma once
#include "platform/scene/object.h"

namespace lumidor {

// Whether a point of the world lies on the object or beside it by so much of its width and height.
inline bool ContainsPointWithLeniency(const SceneObject& object, Vec2 point, float leniencyRatio)
{
    Rect rect = object.WorldRect();
    Vec2 margin = rect.Size() * leniencyRatio;
    return Rect{rect.min - margin, rect.max + margin}.Contains(point);
}

}  // namespace lumidor
