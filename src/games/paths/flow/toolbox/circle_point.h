// Places on a circle, for views that arrange things around a centre.
#pragma once
#include <cmath>

#include "platform/base/math.h"

namespace lumidor::flow {

// The angle is in degrees, clockwise from the top. The point lies at the centre's depth.
inline Vec3 CalculateCirclePointPosition(float angle, float radius, Vec3 centre)
{
    float radians = angle * pi / 180;
    return centre + Vec3{std::sin(radians), std::cos(radians), 0} * radius;
}

}  // namespace lumidor::flow
