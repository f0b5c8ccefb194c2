// Four floats in one, such as a rotation kept as a quaternion.
#pragma once

namespace lumidor {

struct Vec4 {
    float x = 0, y = 0, z = 0, w = 0;
    friend constexpr bool operator==(const Vec4&, const Vec4&) = default;
};

}  // namespace lumidor
