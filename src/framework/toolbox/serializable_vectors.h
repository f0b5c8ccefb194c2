// The vectors that game records hold. All but the integer one in space are the platform's own.
#pragma once
#include "foundation/save/record.h"
#include "foundation/text/format.h"
#include "platform/base/math.h"

namespace lumidor {

using SerializableVector2 = Vec2;
using SerializableVector3 = Vec3;
using SerializableVector2Int = Vec2i;

struct SerializableVector3Int {
    int x = 0, y = 0, z = 0;
    LUMIDOR_RECORD(x, y, z)

    std::string ToString() const { return Format("[{0}, {1}, {2}]", x, y, z); }
};

// Truncates towards zero.
constexpr Vec2i operator/(Vec2i v, std::integral auto divisor)
{
    return {v.x / int(divisor), v.y / int(divisor)};
}

}  // namespace lumidor
