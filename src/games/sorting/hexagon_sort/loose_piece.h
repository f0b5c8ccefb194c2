// A piece that belongs to no stack for a moment: it flies to another one, or shrinks away. It goes back to
// its pool by itself.
#pragma once
#include <functional>

#include "framework/pool.h"
#include "games/sorting/hexagon_sort/projection.h"
#include "platform/draw/graphic.h"

namespace lumidor::hexagon_sort {

class HexagonSortPool;

class LoosePiece : public Graphic {
public:
    LoosePiece(const Projection& view, HexagonSortPool& pool);
    void Reset(HexaPieceType type, Vec3 at);

    void FlyTo(Vec3 end, std::function<void()> onLanded);  // in an arc, turning over once
    void Shrink();

    void Draw(DrawList& list) override { painter_.DrawPiece(list, view_, pose_, type_, false); }
    Rect Bounds() const override { return Rect::Around({}, {10 * unit, 12 * unit}); }

private:
    const Projection& view_;
    HexagonSortPool& pool_;
    HexaPieceType type_{};
    HexagonPainter::Pose pose_;
    HexagonPainter painter_;
};

// The loose pieces of a board; those in a stack are painted by their tile. Its object stands at the middle of
// the stage.
class HexagonSortPool : public Component {
public:
    explicit HexagonSortPool(const Projection& view);

    LoosePiece& GetPiece(HexaPieceType type, Vec3 at);
    void RemovePiece(LoosePiece& piece) { piecesPool.Destroy(piece); }
    void RemoveAllPieces() { piecesPool.DestroyAllActive(); }

private:
    Pool<LoosePiece> piecesPool;
};

}  // namespace lumidor::hexagon_sort
