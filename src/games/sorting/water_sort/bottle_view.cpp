/*
 * Paints the bottle from its pose, back to front: wall, hollow, liquid, surface, shine, rim and
 * falling stream. UpdateOutlines rebuilds the tilted outlines only when the pose differs from the
 * one they were made for, while colours, covers and the stream are read afresh in each draw. The
 * liquid is the tilted hollow cut at horizontal levels, which keeps it level at any angle.
 */
#include "games/sorting/water_sort/bottle_view.h"

#include "platform/draw/polygon.h"

namespace lumidor::water_sort {
namespace {

constexpr Tint wallColor = Palette::Pair(0xCDD8E3, 0x4F5773), holeColor = Palette::Pair(0xF1F5F8, 0x2B2F42);
constexpr Tint shineColor{Color(1, 1, 1, 0.42f), Color(1, 1, 1, 0.26f)};
constexpr float signRadius = 24, streamWidth = 16, trace = 0.004f;  // less than a trace is not drawn

// CutAt takes away what lies above a height. Turned upside down, the same cut removes what lies
// below `low`.
Outline Between(const Outline& outline, float low, float high)
{
    auto flipped = [](Outline corners) {
        for (Vec2& corner : corners) corner.y = -corner.y;
        return corners;
    };
    return flipped(CutAt(flipped(CutAt(outline, high)), -low));
}

// The mean of the triangles that fan out from the first corner, weighted by area. The sign of the
// areas cancels out, so the corners may run either way round. An outline without area gives {0,
// 0}.
Vec2 CentreOf(const Outline& outline)
{
    Vec2 sum;
    float weight = 0;
    for (std::size_t i = 1; i + 1 < outline.size(); ++i) {
        float area = Cross(outline[i] - outline[0], outline[i + 1] - outline[0]);
        sum += (outline[0] + outline[i] + outline[i + 1]) * area;
        weight += 3 * area;
    }
    return weight != 0 ? sum / weight : Vec2{};
}

}  // namespace

void BottleView::UpdateOutlines()
{
    Glass glass = Shape();
    float half = Glass::width / 2, top = glass.Height();
    wall_ = glass.Tilted(RoundedOutline({{-half, 0}, {half, top}}, 44, 0), pose.angle);
    rim_ = glass.Tilted(RoundedOutline({{-half - 7, top - 20}, {half + 7, top + 4}}, 11, 11), pose.angle);
    shine_ = glass.Tilted(RoundedOutline({{-42, 56}, {-33, top - 42}}, 4, 4), pose.angle);
    inside_ = glass.Inside(pose.angle);

    // Each band reaches a little under the next, so that no seam shows.
    bands_.clear();
    level_ = glass.LevelOf(0, pose.angle);
    // A fill of 2.5 gives bands up to 1, 2 and 2.5. `level_` ends as the height of the surface,
    // which DrawSurface uses.
    for (int i = 0; i + trace < pose.fillAmount; ++i) {
        float below = std::exchange(level_, glass.LevelOf(std::min(i + 1.f, pose.fillAmount), pose.angle));
        bands_.push_back(Between(inside_, below - 1.5f, level_));
    }
    outlinedPose_ = pose;
}

void BottleView::Draw(DrawList& list)
{
    // A bottle without any open segment shows no glass.
    if (pose.size == 0) return;
    // Empty before the first draw, and so unequal to any pose.
    if (outlinedPose_ != pose) UpdateOutlines();
    Polygon::Fill(list, wall_, wallColor.In(list.dark));
    Polygon::Fill(list, inside_, holeColor.In(list.dark));
    DrawLiquid(list);
    DrawSurface(list);
    Polygon::Fill(list, shine_, shineColor.In(list.dark));
    Polygon::Fill(list, rim_, wallColor.In(list.dark));
    if (streamLength <= 0) return;
    // The stream's middle lies half its width beyond the lip, on the side to which the bottle
    // tilts.
    Vec2 mouth = Shape().Lip(pose.angle) + Vec2{std::copysign(streamWidth / 2, pose.angle), 8};
    Rect stream{mouth - Vec2{streamWidth / 2, streamLength}, mouth + Vec2{streamWidth / 2, 0}};
    Polygon::Fill(list, RoundedOutline(stream, 0, 7), streamColor.In(list.dark));
}

Color BottleView::ShownColor(int segment, bool dark) const
{
    Color hidden = sorting::ColorOf(sorting::allColors, sorting::hiddenColorId).In(dark);
    return segments[segment].color.In(dark).Mixed(hidden, segments[segment].hideElement.Opacity());
}

// Signs shrink with their segment, and fade before the tilt makes the bands too thin for them.
void BottleView::DrawLiquid(DrawList& list) const
{
    // Full up to 35 degrees, half at 50 and gone from 65 on.
    float clearness = std::clamp((65 - std::abs(pose.angle)) / 30, 0.f, 1.f);
    for (int i = 0; i < int(bands_.size()); ++i) {
        Color color = ShownColor(i, list.dark);
        Polygon::Fill(list, bands_[i], color.WithAlpha(liquidAlpha));
        // During a cover's fade the question mark shrinks away, and then the colour's sign grows.
        float cover = 2 * segments[i].hideElement.Opacity() - 1;
        // An opacity of 0.75 gives a question mark of half size, one of 0.25 the colour's sign at
        // half size. A band filled to a half or less has no sign; at 0.75 it is half grown.
        float size = signRadius * std::abs(cover) * std::clamp(2 * (pose.fillAmount - i) - 1, 0.f, 1.f);
        if (clearness > 0 && size > 0)
            signs_[i].Draw(list, cover > 0 ? sorting::hiddenColorId : segments[i].colorId,
                           sorting::ToneOn(color).WithAlpha(clearness * liquidAlpha), CentreOf(bands_[i]),
                           {size, size});
    }
}

// An ellipse as wide as the liquid is at its top, which flattens as the bottle tilts.
void BottleView::DrawSurface(DrawList& list) const
{
    // At 10 degrees the depth is 6, and from 30 on nothing is drawn. Below a third of a segment it
    // shrinks with the fill.
    float depth = 9 * std::min(1 - std::abs(pose.angle) / 30, 3 * pose.fillAmount);
    // A slice one unit high around the surface, taken for its left and right ends.
    Outline top = Between(inside_, level_ - 0.5f, level_ + 0.5f);
    if (bands_.empty() || top.empty() || depth < 1) return;
    auto [left, right] = std::ranges::minmax(top, {}, &Vec2::x);
    std::array<Vec2, 20> ellipse;
    for (int i = 0; auto& corner : ellipse)
        corner = Vec2{(left.x + right.x) / 2, level_} +
                 Vec2{1, 0}.Rotated(18.f * i++) * Vec2{(right.x - left.x) / 2, depth};
    Polygon::Fill(
        list, ellipse,
        sorting::Shaded(ShownColor(int(bands_.size()) - 1, list.dark), -0.35f).WithAlpha(liquidAlpha));
}

}  // namespace lumidor::water_sort
