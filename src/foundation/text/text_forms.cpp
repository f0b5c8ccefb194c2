/*
 * Gives vectors and rectangles their TextOf form; for these types the plain overloads win over the
 * header's AsString template.
 */
#include "foundation/text/text_forms.h"

#include "platform/base/math.h"

namespace lumidor {

std::string AsString(const Vec2& value)
{
    return TextOf(value);
}

std::string AsString(const Vec2i& value)
{
    return TextOf(value);
}

std::string AsString(const Vec3& value)
{
    return TextOf(value);
}

std::string AsString(const Rect& value)
{
    return TextOf(value);
}

}  // namespace lumidor
