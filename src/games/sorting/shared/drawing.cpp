/*
 * Draws a picture as a quad spanned by two half-axes, so that signs can lie at any slant;
 * SignPainter picks the sign for a colour id and passes upright axes.
 */
#include "games/sorting/shared/drawing.h"

#include "games/sorting/shared/colors.h"

namespace lumidor::sorting {

void DrawPicture(DrawList& list, const Picture& picture, Color color, Vec2 centre, Vec2 across, Vec2 up)
{
    // The axes are half extents, hence the doubling.
    auto paint = list.PaintOf(picture, color, 2 * std::max(across.Length(), up.Length()));
    Vec2 low = paint.area.min, high = paint.area.max;
    // Each corner is paired with its own corner of the picture's area, going round from the lower
    // left; changing one order alone would twist the picture.
    list.Quad({list.CornerAt(centre - across - up, low, paint),
               list.CornerAt(centre - across + up, {low.x, high.y}, paint),
               list.CornerAt(centre + across + up, high, paint),
               list.CornerAt(centre + across - up, {high.x, low.y}, paint)});
}

void SignPainter::Draw(DrawList& list, int colorId, Color color, Vec2 centre, Vec2 halfSize) const
{
    // The question mark ignores the colour passed in but keeps its alpha, so it still fades along.
    if (colorId == hiddenColorId) color = Color().WithAlpha(color.a);
    DrawPicture(list, picture_.Find(SignOf(colorId)), color, centre, {halfSize.x, 0}, {0, halfSize.y});
}

}  // namespace lumidor::sorting
