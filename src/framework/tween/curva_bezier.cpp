#include "framework/tween/curva_bezier.h"

namespace lumidor {

Vec3 CurvaBezier::GetPosition(float t)
{
    for (int i = 0; i < 4; ++i)
        if (objects_[i]) points_[i] = objects_[i]->Position();
    float s = 1 - t;
    return points_[0] * (s * s * s) + points_[1] * (3 * s * s * t) + points_[2] * (3 * s * t * t) +
           points_[3] * (t * t * t);
}

}  // namespace lumidor
