#include "platform/draw/polygon.h"

#include "platform/draw/draw_list.h"

namespace lumidor {
namespace {

// Positive when the corners run anticlockwise.
float SignedArea(std::span<const Vec2> corners)
{
    float twice = 0;
    for (std::size_t i = 0; i < corners.size(); ++i) {
        Vec2 a = corners[i], b = corners[(i + 1) % corners.size()];
        twice += a.x * b.y - b.x * a.y;
    }
    return twice / 2;
}

// Anticlockwise, and without edges too short to have a direction.
std::vector<Vec2> Cleaned(std::span<const Vec2> corners, float shortest)
{
    std::vector<Vec2> clean;
    for (Vec2 corner : corners)
        if (clean.empty() ||
            (Distance(corner, clean.back()) > shortest && Distance(corner, clean[0]) > shortest))
            clean.push_back(corner);
    if (SignedArea(clean) < 0) std::ranges::reverse(clean);
    return clean;
}

// How far a corner moves when both its edges move outwards by 1. Limited, for sharp tips.
Vec2 Mitre(Vec2 before, Vec2 corner, Vec2 after)
{
    auto outwards = [](Vec2 edge) { return Vec2{edge.y, -edge.x} / edge.Length(); };
    Vec2 a = outwards(corner - before), b = outwards(after - corner);
    return (a + b) / std::max(1 + Dot(a, b), 0.25f);
}

}  // namespace

Rect Polygon::Bounds() const
{
    if (corners.empty()) return {};
    Rect bounds{corners[0], corners[0]};
    for (Vec2 corner : corners) {
        bounds.min = {std::min(bounds.min.x, corner.x), std::min(bounds.min.y, corner.y)};
        bounds.max = {std::max(bounds.max.x, corner.x), std::max(bounds.max.y, corner.y)};
    }
    return bounds;
}

// A fan of triangles, and around it a rim of one pixel that fades out.
void Polygon::Fill(DrawList& list, std::span<const Vec2> corners, Color color)
{
    float pixel = list.LocalPixel();
    auto clean = Cleaned(corners, pixel / 10);
    int count = int(clean.size());
    if (count < 3) return;

    // The middle of a rounded box is plain colour.
    DrawList::Paint solid{DrawList::Rounded, list.Pack(color), 1, 1};
    DrawList::Paint clear{DrawList::Rounded, list.Pack(color.WithAlpha(0)), 1, 1};
    auto cornerAt = [&](int i, float outwards, const DrawList::Paint& paint) {
        Vec2 corner = clean[i % count];
        Vec2 mitre = Mitre(clean[(i + count - 1) % count], corner, clean[(i + 1) % count]);
        return list.CornerAt(corner + mitre * (outwards * pixel), {}, paint);
    };
    const auto first = cornerAt(0, -0.5f, solid);
    auto inner = first, outer = cornerAt(0, 0.5f, clear);
    for (int i = 1; i <= count; ++i) {
        auto nextInner = cornerAt(i, -0.5f, solid), nextOuter = cornerAt(i, 0.5f, clear);
        if (i > 1 && i < count) list.Quad({first, inner, nextInner, nextInner});
        list.Quad({inner, outer, nextOuter, nextInner});
        inner = nextInner;
        outer = nextOuter;
    }
}

std::vector<Vec2> CutAt(std::span<const Vec2> corners, float y)
{
    std::vector<Vec2> below;
    for (std::size_t i = 0; i < corners.size(); ++i) {
        Vec2 a = corners[i], b = corners[(i + 1) % corners.size()];
        if (a.y <= y) below.push_back(a);
        if ((a.y < y && b.y > y) || (a.y > y && b.y < y))
            below.push_back(Lerp(a, b, (y - a.y) / (b.y - a.y)));
    }
    return below;
}

float AreaOf(std::span<const Vec2> corners)
{
    return std::abs(SignedArea(corners));
}

}  // namespace lumidor
