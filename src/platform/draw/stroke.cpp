#include "platform/draw/stroke.h"

#include <optional>

#include "platform/draw/draw_list.h"

namespace lumidor {
namespace {

constexpr Vec2 LeftOf(Vec2 way)
{
    return {-way.y, way.x};
}

constexpr float steepest = 0.95f;  // beyond, one circle hides the other

// The circles around two points and the straight edges that touch both.
struct Piece {
    Vec2 way;
    float length;
    float narrowing;  // the sine of the angle between the way and its edges

    Piece(const StrokePoint& from, const StrokePoint& to)
        : way((to.at - from.at).Normalized()),
          length(Distance(from.at, to.at)),
          narrowing(std::clamp((from.halfWidth - to.halfWidth) / length, -steepest, steepest))
    {}
    float Flatness() const { return std::sqrt(1 - narrowing * narrowing); }  // the cosine
    // At right angles to the edge on the left, where `side` is 1, or on the right, where it is -1.
    Vec2 Outwards(float side) const { return way * narrowing + LeftOf(way) * (side * Flatness()); }
    // On that edge of a line `reach` wide, so far ahead of one of the points.
    Vec2 OnEdge(float side, float reach, float ahead) const
    {
        return way * ahead + LeftOf(way) * (side * (reach - narrowing * ahead) / Flatness());
    }
};

// The corners of a piece at one of its points, as ways from there.
struct End {
    Vec2 left, middle, right;
};

// Two pieces that meet share the lines from the point between them to a corner on each side, which halve the
// angles between their edges. Each paints its own side of these. Nothing when the bend is too sharp.
std::optional<End> Meet(const Piece& in, const Piece& out, float reach)
{
    constexpr float sharpest = 0.05f;  // nearly back the way it came
    auto corner = [&](float side) -> std::optional<Vec2> {
        Vec2 outwards = in.Outwards(side), halfway = (outwards + out.Outwards(side)).Normalized();
        float cosine = Dot(halfway, outwards);
        if (cosine < sharpest) return {};
        bool isInside = side * Cross(outwards, halfway) > 0;
        float cutOff = reach * std::sqrt(std::max(0.f, 1 - cosine * cosine)) / cosine;  // of both edges
        if (isInside && cutOff > std::min(in.length * in.Flatness(), out.length * out.Flatness())) return {};
        return halfway * (reach / cosine);
    };
    auto left = corner(1), right = corner(-1);
    if (!left || !right) return {};
    return End{*left, {}, *right};
}

End Loose(const Piece& piece, float reach, float ahead)
{
    return {piece.OnEdge(1, reach, ahead), piece.way * ahead, piece.OnEdge(-1, reach, ahead)};
}

bool Hides(const StrokePoint& one, const StrokePoint& other)
{
    return Distance(one.at, other.at) * steepest <= one.halfWidth - other.halfWidth;
}

// Whether a point of a dense curve changes nothing: pieces much shorter than the line is wide can't meet
// cleanly in a bend.
bool IsNeedless(const StrokePoint& last, const StrokePoint& point, const StrokePoint& next)
{
    Vec2 way = point.at - last.at, on = (next.at - last.at).Normalized();
    return way.Length() < 0.35f * point.halfWidth && Dot(on, way) > 0 &&
           std::abs(Cross(on, way)) < 0.02f * point.halfWidth;
}

// Leaves out points that lie on each other, are hidden by a wider neighbour, or change nothing.
void Thin(std::vector<StrokePoint>& points)
{
    std::size_t kept = 0;
    for (std::size_t i = 0; i < points.size(); ++i) {
        auto& point = points[i];
        while (kept > 0 && Hides(point, points[kept - 1])) --kept;
        if (kept > 0) {
            auto& last = points[kept - 1];
            if (Distance(last.at, point.at) <= 1e-4f * point.halfWidth || Hides(last, point)) continue;
            if (i + 1 < points.size() && IsNeedless(last, point, points[i + 1])) continue;
        }
        points[kept++] = point;
    }
    points.resize(kept);
}

}  // namespace

void DrawStroke(DrawList& list, std::vector<StrokePoint>& points, bool closed, StrokeEnds ends)
{
    if (points.empty()) return;
    Thin(points);
    if (closed && points.size() > 1 && points.front().at == points.back().at) points.pop_back();
    if (points.size() == 1) {  // a dot
        points.push_back(points[0]);
        points[1].at.x += 1e-3f * points[0].halfWidth;
    }
    closed = closed && points.size() > 2;

    float margin = 2 * list.LocalPixel();
    std::size_t count = points.size(), pieces = closed ? count : count - 1;
    auto pieceFrom = [&](std::size_t i) { return Piece(points[i % count], points[(i + 1) % count]); };
    for (std::size_t i = 0; i < pieces; ++i) {
        auto &a = points[i], &b = points[(i + 1) % count];
        Piece piece = pieceFrom(i);
        bool isFirst = !closed && i == 0, isLast = !closed && i + 1 == pieces;
        bool flatStart = isFirst && ends == StrokeEnds::Flat, flatEnd = isLast && ends == StrokeEnds::Flat;
        float startReach = a.halfWidth + margin, endReach = b.halfWidth + margin;
        std::optional<End> start, end;
        if (!isFirst) start = Meet(pieceFrom(i + count - 1), piece, startReach);
        if (!isLast) end = Meet(piece, pieceFrom(i + 1), endReach);
        if (!start) start = Loose(piece, startReach, flatStart ? -margin : -startReach);
        if (!end) end = Loose(piece, endReach, flatEnd ? margin : endReach);

        DrawList::Paint paint{DrawList::Stroked, a.color, piece.length, a.halfWidth, b.halfWidth};
        paint.d = float(flatStart) + 2 * float(flatEnd);
        auto corner = [&](const StrokePoint& point, Vec2 way) {
            paint.color = point.color;
            Vec2 at = point.at + way, from = at - a.at;
            return list.CornerAt(at, {Dot(from, piece.way), Cross(piece.way, from)}, paint);
        };
        auto middle = corner(a, start->middle), nextMiddle = corner(b, end->middle);
        list.Quad({corner(a, start->right), middle, nextMiddle, corner(b, end->right)});
        list.Quad({middle, corner(a, start->left), corner(b, end->left), nextMiddle});
    }
}

}  // namespace lumidor
