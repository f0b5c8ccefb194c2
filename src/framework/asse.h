// An axis that a scene may choose, and the component of a vector along it.
#pragma once
#include "platform/base/math.h"

namespace lumidor {

enum class Asse { X = 0, Y = 1, Z = 2 };

// To read or to change.
constexpr float& Along(Vec3& v, Asse asse)
{
    return asse == Asse::X ? v.x : asse == Asse::Y ? v.y : v.z;
}

}  // namespace lumidor
