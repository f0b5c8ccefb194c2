/*
 * Animates single pieces that are between stacks or leaving the board. The pool hands out a piece
 * with GetPiece, which resets it; then FlyTo or Shrink plays one tween on its pose and gives it
 * back to the pool at the end. A caller shouldn't keep the piece beyond that, since it can be
 * reused.
 */
#include "games/sorting/hexagon_sort/loose_piece.h"

#include "framework/tween/tween.h"
#include "games/sorting/hexagon_sort/tile.h"

namespace lumidor::hexagon_sort {
namespace {

constexpr float stackAnimationTime = 0.2f, removingAnimationTime = 0.2f, stackPosMidOffsetFactor = 0.5f;
constexpr Vec3 stackPosOffset{0, 0, 2};

// A Catmull-Rom spline through the points, which it passes at even shares.
Vec3 Along(const std::array<Vec3, 5>& points, float share)
{
    constexpr int last = 4;
    // Share 0.6 is 2.4 spans: span 2 with t 0.4. The clamp keeps share 1 in span 3 with t 1, which
    // is exactly the last point.
    int span = std::clamp(int(share * last), 0, last - 1);
    float t = share * last - span;
    // The first and last spans lack an outer neighbour and use their own end point twice.
    Vec3 a = points[std::max(span - 1, 0)], b = points[span], c = points[span + 1],
         d = points[std::min(span + 2, last)];
    return b + ((c - a) + ((a * 2 - b * 5 + c * 4 - d) + ((b - c) * 3 + d - a) * t) * t) * (t / 2);
}

}  // namespace

// The factory keeps `view` by reference, so the projection must outlive the pool.
HexagonSortPool::HexagonSortPool(const Projection& view)
    : piecesPool(*this, [this, &view](SceneObject& made) { made.With<LoosePiece>(view, *this); })
{}

LoosePiece& HexagonSortPool::GetPiece(HexaPieceType type, Vec3 at)
{
    LoosePiece& piece = piecesPool.Instantiate();
    piece.object.SetLast();  // it covers those that left before it
    piece.Reset(type, at);
    return piece;
}

LoosePiece::LoosePiece(const Projection& view, HexagonSortPool& pool) : view_(view), pool_(pool)
{
    order = Flying;
}

void LoosePiece::Reset(HexaPieceType type, Vec3 at)
{
    type_ = type;
    // Drops the axes that the last flight or shrinking left behind.
    pose_ = {at};
}

void LoosePiece::FlyTo(Vec3 end, std::function<void()> onLanded)
{
    Vec3 start = pose_.centre, halfOffset = stackPosOffset * stackPosMidOffsetFactor;
    // From height 0 to height 4 the points lie at 0, 1, 4, 5 and 4: it rises, arches over and
    // comes down onto the stack.
    std::array path{start, start + halfOffset, (start + end) / 2 + stackPosOffset, end + halfOffset, end};
    // It leaves over one of its edges, which is where the picture's y axis points.
    Vec2 way = (end - start).xy().Normalized();
    pose_.x = way.Rotated(-90);
    // The y axis makes half a turn: along the way at share 0, straight down at 0.5, backwards at
    // 1. So the piece lands upside down, with x as its hinge.
    GameTween::Value(*this, 0, 1, stackAnimationTime)
        .SetCurve(Ease::InOutSine)
        .SetOnUpdate([this, path, way](float share) {
            pose_.centre = Along(path, share);
            pose_.y = {way * std::cos(pi * share), -std::sin(pi * share)};
        })
        .SetOnComplete([this, onLanded = std::move(onLanded)] {
            onLanded();
            pool_.RemovePiece(*this);
        });
}

void LoosePiece::Shrink()
{
    // Ends at 0.01 rather than 0, so the axes never lose their length entirely.
    GameTween::Value(*this, 1, 0.01f, removingAnimationTime)
        .SetCurve(Ease::InQuad)
        .SetOnUpdate([this](float size) {
            pose_ = {pose_.centre, {size, 0, 0}, {0, size, 0}};
        })
        .SetOnComplete([this] { pool_.RemovePiece(*this); });
}

}  // namespace lumidor::hexagon_sort
