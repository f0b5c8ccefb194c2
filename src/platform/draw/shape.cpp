/*
 * Turns a shape into one or two boxes whose outlines the shader computes from half sizes and
 * radius. The shadow goes into the list first, so that the face or ring lies over it; a ring
 * returns early and has no lower edge.
 */
#include "platform/draw/shape.h"

#include "platform/base/palette.h"
#include "platform/draw/draw_list.h"

namespace lumidor {
namespace {

// A white shape casts a thin shadow on its background instead of turning grey.
Color DarkerTone(Color color)
{
    bool pale = std::min({color.r, color.g, color.b}) > 0.95f;
    return pale ? Palette::darkInk.light.WithAlpha(0.1f * color.a) : Tint(color).Shaded(0.2f).light;
}

}  // namespace

void Shape::Draw(DrawList& list)
{
    Rect face = Bounds();
    Vec2 half = face.Size() * 0.5f;
    float round = std::min({radius, half.x, half.y});
    auto draw = [&](const Rect& box, float around, const DrawList::Paint& paint) {
        Vec2 room = Vec2{around, around} + list.LocalPixels() * 2;  // the latter for smooth edges
        Rect outer{box.min - room, box.max + room};
        list.Box(outer, {outer.min - box.Centre(), outer.max - box.Centre()}, paint);
    };

    if (shadow > 0) {
        Color dark = Palette::darkInk.light.WithAlpha(shadowAlpha * Shown().a);
        Vec2 fall{0, shadow / 3};
        draw({face.min - fall, face.max - fall}, shadow,
             {DrawList::Shaded, list.Pack(dark), half.x, half.y, round, shadow});
    }
    std::uint32_t color = list.Pack(Shown());
    if (outline > 0) return draw(face, 0, {DrawList::Ringed, color, half.x, half.y, round, outline});

    Color under = edgeTint ? edgeTint->In(list.dark) : DarkerTone(tint.In(list.dark));
    under.a *= alpha;
    // The box reaches down by the edge, so its half height grows by half of that: a face 40 high
    // with an edge of 6 gives 23, measured from the lowered centre.
    draw({face.min - Vec2{0, edge}, face.max}, 0,
         {DrawList::Rounded, color, half.x, half.y + edge / 2, round, edge, list.Pack(under)});
}

}  // namespace lumidor
