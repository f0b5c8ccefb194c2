#include "platform/draw/stroke.h"

#include "platform/draw/draw_list.h"

namespace lumidor {
namespace {

constexpr Vec2 LeftOf(Vec2 way)
{
    return {-way.y, way.x};
}

// One end of a straight piece: the two corners of the quad that is painted there.
struct End {
    Vec2 left, right;
    bool flat = false;
};

// Where two pieces meet they share an edge, the line that halves the angle between them. Each paints its own
// side of it; the round outline follows from the distance to the piece, which has room up to `reach` aside.
bool Meet(const StrokePoint& from, const StrokePoint& joint, const StrokePoint& to, float margin, float reach,
          End& end)
{
    Vec2 in = joint.at - from.at, out = to.at - joint.at;
    float shorter = std::min(in.Length(), out.Length());
    in = in.Normalized(), out = out.Normalized();
    Vec2 through = (in + out).Normalized();
    float cosine = Dot(through, in);
    constexpr float sharpest = 0.05f;  // nearly back the way it came
    if (cosine < sharpest) return false;
    float inwards = std::sqrt(std::max(0.f, 1 - cosine * cosine)) / cosine;
    if (inwards * (joint.halfWidth + margin) > shorter) return false;
    if (inwards * reach > shorter) reach = shorter / inwards;
    Vec2 aside = LeftOf(through) * (reach / cosine);
    end = {joint.at + aside, joint.at - aside};
    return true;
}

// Leaves out points that lie on each other, and those of dense curves that change nothing: pieces much
// shorter than the line is wide can't meet cleanly in a bend.
void Thin(std::vector<StrokePoint>& points)
{
    std::size_t kept = 0;
    for (std::size_t i = 1; i < points.size(); ++i) {
        auto &last = points[kept], &point = points[i];
        float distance = Distance(last.at, point.at);
        if (distance <= 1e-4f * point.halfWidth) continue;
        if (i + 1 < points.size() && distance < 0.35f * point.halfWidth) {
            Vec2 on = (points[i + 1].at - last.at).Normalized();
            bool ahead = Dot(on, point.at - last.at) > 0;
            if (ahead && std::abs(Cross(on, point.at - last.at)) < 0.02f * point.halfWidth) continue;
        }
        points[++kept] = point;
    }
    points.resize(std::min(points.size(), kept + 1));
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
    for (std::size_t i = 0; i < pieces; ++i) {
        auto &a = points[i], &b = points[(i + 1) % count];
        Vec2 way = (b.at - a.at).Normalized(), left = LeftOf(way);
        float length = Distance(a.at, b.at);
        float reach = std::max(a.halfWidth, b.halfWidth) + margin;  // a steep narrowing needs it at both ends
        // Corners of an end that meets nothing.
        auto loose = [&](const StrokePoint& point, Vec2 outwards, bool joins) {
            bool flat = !joins && ends == StrokeEnds::Flat;
            Vec2 tip = point.at + outwards * (margin + (flat ? 0 : point.halfWidth));
            return End{tip + left * reach, tip - left * reach, flat};
        };
        bool joinsStart = closed || i > 0, joinsEnd = closed || i + 1 < pieces;
        End start = loose(a, -way, joinsStart), end = loose(b, way, joinsEnd);
        if (joinsStart) Meet(points[(i + count - 1) % count], a, b, margin, reach, start);
        if (joinsEnd) Meet(a, b, points[(i + 2) % count], margin, reach, end);

        DrawList::Paint paint{DrawList::Stroked, a.color, length, a.halfWidth, b.halfWidth};
        paint.d = float(start.flat) + 2 * float(end.flat);
        auto corner = [&](Vec2 at, std::uint32_t color) {
            paint.color = color;
            return list.CornerAt(at, {Dot(at - a.at, way), Dot(at - a.at, left)}, paint);
        };
        list.Quad({corner(start.right, a.color), corner(start.left, a.color), corner(end.left, b.color),
                   corner(end.right, b.color)});
    }
}

}  // namespace lumidor
