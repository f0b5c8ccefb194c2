// Pictures drawn at any slant, for the graphics that paint nuts, liquid and hexagons themselves.
#pragma once
#include "platform/draw/draw_list.h"
#include "platform/draw/pictures.h"

namespace lumidor::sorting {

// `across` and `up` lead from the picture's centre to the middles of its right and its upper edge.
void DrawPicture(DrawList& list, const Picture& picture, Color color, Vec2 centre, Vec2 across, Vec2 up);

// A colour's sign, or the question mark of a hidden one.
class SignPainter {
public:
    void Draw(DrawList& list, int colorId, Color color, Vec2 centre, Vec2 halfSize) const;

private:
    PictureFinder picture_;
};

}  // namespace lumidor::sorting
