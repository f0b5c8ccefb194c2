// Where a finger stands in an object's own space, with its pivot as origin.
#pragma once
#include "platform/base/math.h"

namespace lumidor {

class SceneObject;
struct PointerEvent;

Vec2 LocalPoint(const SceneObject& object, const PointerEvent& event);

}  // namespace lumidor
