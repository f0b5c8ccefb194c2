#include "platform/draw/graphic.h"

#include "platform/scene/app.h"

namespace lumidor {

Rect Graphic::Bounds() const
{
    return object.LocalRect();
}

Color Graphic::Shown() const
{
    Color color = tint.In(App::Exists() && App::Current().IsDark());
    color.a *= alpha;
    return color;
}

}  // namespace lumidor
