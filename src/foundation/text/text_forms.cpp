#include "foundation/text/text_forms.h"

#include "platform/base/math.h"

namespace lumidor {

std::string AsString(const Vec2& value)
{
    return Format("[{0},{1}]", value.x, value.y);
}

std::string AsString(const Vec2i& value)
{
    return Format("[{0},{1}]", value.x, value.y);
}

std::string AsString(const Vec3& value)
{
    return Format("[{0},{1},{2}]", value.x, value.y, value.z);
}

std::string AsString(const Rect& value)
{
    return Format("[min:{0}, max:{1}]", AsString(value.min), AsString(value.max));
}

}  // namespace lumidor
