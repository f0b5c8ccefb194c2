// A path with two handles that an object can be led along. Its points may follow objects that move.
#pragma once
#include <array>

#include "framework/obj_with_scene_object.h"

namespace lumidor {

class CurvaBezier {
public:
    // Start, the handle that it leaves towards, the handle from which it arrives, end.
    using Points = std::array<Vec3, 4>;
    using Objects = std::array<Ref<SceneObject>, 4>;

    explicit CurvaBezier(const Points& points) : points_(points) {}
    explicit CurvaBezier(const Objects& objects) : objects_(objects) {}

    // In the world; 0 is the start, 1 the end. An object that is gone leaves its point where it was.
    Vec3 GetPosition(float share);
    Vec3 operator()(float share) { return GetPosition(share); }

private:
    Points points_;
    Objects objects_;
};

}  // namespace lumidor
