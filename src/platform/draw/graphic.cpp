/*
 * Defaults for drawn components: bounds come from the object, and alpha fades the tint.
 */
#include "platform/draw/graphic.h"

#include "platform/scene/object.h"

namespace lumidor {

Rect Graphic::Bounds() const
{
    return object.LocalRect();
}

Color Graphic::Shown() const
{
    Color color = tint.In(darkMode);
    color.a *= alpha;
    return color;
}

}  // namespace lumidor
