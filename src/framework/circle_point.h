// Places on a circle, for views that arrange things around a centre.
#pragma once
#include "platform/base/math.h"

namespace lumidor {

// The angle is in degrees, clockwise from the top. The point lies at the centre's depth.
inline Vec3 CalculateCirclePointPosition(float angle, float radius, Vec3 centre)
{
    return centre + Vec2{0, radius}.Rotated(-angle);
}

}  // namespace lumidor
