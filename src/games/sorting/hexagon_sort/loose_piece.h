// A piece that belongs to no stack for a moment: it flies to another one, or shrinks away. It ends by itself.
#pragma once
#include <functional>

#include "games/sorting/hexagon_sort/projection.h"
#include "platform/draw/graphic.h"

namespace lumidor::hexagon_sort {

class LoosePiece : public Graphic {
public:
    // Its object stands at the middle of the stage.
    LoosePiece(const Projection& view, HexaPieceType type, Vec3 at);

    void FlyTo(Vec3 end, std::function<void()> onLanded);  // in a bow, turning over once
    void Shrink();

    void Draw(DrawList& list) override { painter_.DrawPiece(list, view_, pose_, type_, false); }
    Rect Bounds() const override { return Rect::Around({}, {10 * unit, 12 * unit}); }

private:
    const Projection& view_;
    HexaPieceType type_;
    HexagonPainter::Pose pose_;
    HexagonPainter painter_;
};

}  // namespace lumidor::hexagon_sort
