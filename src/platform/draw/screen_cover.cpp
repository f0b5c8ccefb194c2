/*
 * Tells from the end of a draw list whether its last quad hides all else: CoverColor refuses one
 * that is see-through, rounded, edged, clipped or outside the last view, and CoversScreen measures
 * it by two opposite corners.
 */
#include "platform/draw/screen_cover.h"

namespace lumidor {
namespace {

// To -1..1 across the viewport.
Vec2 Projected(Vec3 at, const std::array<float, 16>& matrix)
{
    auto row = [&](int i) {
        return matrix[i] * at.x + matrix[4 + i] * at.y + matrix[8 + i] * at.z + matrix[12 + i];
    };
    return Vec2{row(0), row(1)} / row(3);
}

Color Unpacked(std::uint32_t rgba)
{
    auto part = [&](int shift) { return float(rgba >> shift & 255) / 255; };
    return {part(0), part(8), part(16), part(24)};
}

}  // namespace

bool CoversScreen(const DrawList::Corner* quad, const DrawList::View& view)
{
    if (quad->kind != DrawList::Rounded || view.viewport != Rect{{0, 0}, {1, 1}}) return false;
    Vec2 low = Projected(quad[0].at, view.projection), high = Projected(quad[2].at, view.projection);
    return std::max(low.x, low.y) <= -1 && std::min(high.x, high.y) >= 1;
}

std::optional<Color> CoverColor(const DrawList& list)
{
    if (list.corners.empty()) return {};
    auto top = list.corners.size() - 4;
    // The batch that holds the last quad is the last one that starts at or before it: with 84
    // corners and batches from 0, 40 and 84, the quad begins at 80 and belongs to the one from 40.
    auto& batch = *std::find_if(list.batches.rbegin(), list.batches.rend(),
                                [&](auto& each) { return each.first <= top; });
    auto& view = list.views[batch.view];
    auto* quad = &list.corners[top];
    Color color = Unpacked(quad->color);
    bool isPlain = quad->c == 0 && quad->d == 0 && color.a == 1;  // no radius, no edge
    bool isLastView = &view == &list.views.back();
    if (!isPlain || !isLastView || batch.clip >= 0 || !CoversScreen(quad, view)) return {};
    return color;
}

}  // namespace lumidor
