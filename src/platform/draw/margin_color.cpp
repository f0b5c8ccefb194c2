/*
 * Finds what colour lies behind the whole screen by following the views and their quads in drawing
 * order. Each covering quad is blended over the result so far. Both functions use the same test,
 * which projects a quad's opposite corners and compares them with the viewport's edges. Quads are
 * four corners in a row, and batches are sorted by view.
 */
#include "platform/draw/margin_color.h"

#include "platform/draw/draw_list.h"

namespace lumidor {
namespace {

// To -1..1 across the viewport.
Vec2 Projected(Vec3 at, const std::array<float, 16>& matrix)
{
    auto row = [&](int i) {
        return matrix[i] * at.x + matrix[4 + i] * at.y + matrix[8 + i] * at.z + matrix[12 + i];
    };
    // Dividing by w makes it right under perspective too.
    return Vec2{row(0), row(1)} / row(3);
}

bool IsWholeScreen(const DrawList::View& view)
{
    return view.viewport == Rect{{0, 0}, {1, 1}};
}

bool CoversView(const DrawList::Corner* quad, const DrawList::View& view)
{
    // Other kinds may leave parts of their quad empty.
    if (quad->kind != DrawList::Rounded) return false;
    Vec2 low = Projected(quad[0].at, view.projection), high = Projected(quad[2].at, view.projection);
    // Corners 0 and 2 must be the lower left and the upper right; a quad turned otherwise doesn't
    // count.
    return std::max(low.x, low.y) <= -1 && std::min(high.x, high.y) >= 1;
}

Color Unpacked(std::uint32_t rgba)
{
    // Red is the lowest byte, alpha the highest: 0xFF0000FF is opaque red.
    auto part = [&](int shift) { return float(rgba >> shift & 255) / 255; };
    return {part(0), part(8), part(16), part(24)};
}

}  // namespace

Color MarginColor(const DrawList& list)
{
    Color margin{0, 0, 0};
    // Runs on across the views, so each batch is visited once.
    std::size_t next = 0;  // batch
    for (int number = 0; number < int(list.views.size()); ++number) {
        auto& view = list.views[number];
        bool isWholeScreen = IsWholeScreen(view);
        if (isWholeScreen && view.clears) margin = view.background.WithAlpha(1);
        for (; next < list.batches.size() && list.batches[next].view == number; ++next) {
            if (!isWholeScreen || list.batches[next].clip >= 0) continue;
            for (auto i = list.batches[next].first; i < list.EndOfBatch(next); i += 4) {
                if (!CoversView(&list.corners[i], view)) continue;
                Color color = Unpacked(list.corners[i].color);
                // A black veil with an alpha of 0.5 over white leaves a mid grey.
                margin = margin.Mixed(color.WithAlpha(1), color.a);
            }
        }
    }
    return margin;
}

bool IsAllCovered(const DrawList& list)
{
    if (list.corners.empty()) return false;
    auto top = list.corners.size() - 4;
    // The topmost quad is the last one. Searching backwards, the first batch that starts at or
    // before it is the one that holds it.
    auto& batch = *std::find_if(list.batches.rbegin(), list.batches.rend(),
                                [&](auto& each) { return each.first <= top; });
    auto& view = list.views[batch.view];
    auto* quad = &list.corners[top];
    bool isPlain = quad->c == 0 && quad->d == 0 && Unpacked(quad->color).a == 1;  // no radius, no edge
    // A later view could draw or clear over the quad.
    bool isLastView = &view == &list.views.back();
    return isPlain && isLastView && IsWholeScreen(view) && batch.clip < 0 && CoversView(quad, view);
}

}  // namespace lumidor
