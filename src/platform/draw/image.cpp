/*
 * Turns a picture of the atlas into textured quads. Draw settles the box on the canvas and the
 * matching area in the sheet, then hands both to one of three ways: a single box, nine slices or a
 * pie. Box and area are always cut by the same shares, which keeps the picture undistorted under
 * partial fills.
 */
#include "platform/draw/image.h"

#include "platform/scene/object.h"

namespace lumidor {
namespace {

// Part of a rectangle, by shares of its width and height.
Rect PartOf(const Rect& whole, const Rect& shares)
{
    Vec2 size = whole.max - whole.min;
    return {whole.min + shares.min * size, whole.min + shares.max * size};
}

}  // namespace

void Image::OnCreate()
{
    // Only a size of exactly zero in both directions counts as none.
    if (object.Size() == Vec2{}) object.SetSize(PictureSize());
}

Vec2 Image::PictureSize() const
{
    return found_.Find(picture).size * part.Size();
}

void Image::Draw(DrawList& list)
{
    Rect box = Bounds();
    if (fit == Fit::Keep) {
        Vec2 own = PictureSize();
        // The tighter direction decides: a picture of 200 x 100 in a box of 300 x 100 gets
        // min(1.5, 1) = 1 and is centred.
        float scale = std::min(box.Width() / own.x, box.Height() / own.y);
        box = Rect::Around(box.Centre(), own * scale);
    }
    auto& found = found_.Find(picture);
    // The width the whole picture would have, though only a part shows: half a picture in a box of
    // 100 counts as 200.
    float width = fit == Fit::Slices ? found.size.x : box.Width() / part.Width();
    auto paint = list.PaintOf(found, Shown(), width);
    Rect area = PartOf(paint.area, part);
    // Texture coordinates then run backwards, which mirrors all three ways of drawing.
    if (flipped) std::swap(area.min.x, area.max.x);

    if (fit == Fit::Slices) return DrawSlices(list, box, area, paint);
    if (fill == Fill::Clockwise) return DrawClockwise(list, box, area, paint);
    Rect shown{{0, 0}, {1, 1}};
    if (fill == Fill::FromLeft) shown.max.x = std::clamp(amount, 0.f, 1.f);
    if (fill == Fill::FromBottom) shown.max.y = std::clamp(amount, 0.f, 1.f);
    list.PictureBox(PartOf(box, shown), PartOf(area, shown), paint);
}

void Image::DrawSlices(DrawList& list, const Rect& box, const Rect& area, const DrawList::Paint& paint) const
{
    // At most half the box, so that opposite corners don't overlap in a small one.
    Vec2 corner{std::min(slice.x, box.Width() / 2), std::min(slice.y, box.Height() / 2)};
    // From canvas pixels to the sheet: 20 of a picture 100 wide is a fifth of the area. Negative
    // when flipped, which the sums below need.
    Vec2 inPicture = slice / PictureSize() * (area.max - area.min);
    float x[] = {box.min.x, box.min.x + corner.x, box.max.x - corner.x, box.max.x};
    float y[] = {box.min.y, box.min.y + corner.y, box.max.y - corner.y, box.max.y};
    float u[] = {area.min.x, area.min.x + inPicture.x, area.max.x - inPicture.x, area.max.x};
    float v[] = {area.min.y, area.min.y + inPicture.y, area.max.y - inPicture.y, area.max.y};
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column)
            list.Box({{x[column], y[row]}, {x[column + 1], y[row + 1]}},
                     {{u[column], v[row]}, {u[column + 1], v[row + 1]}}, paint);
}

// A pie that starts at the top.
void Image::DrawClockwise(DrawList& list, const Rect& box, const Rect& area,
                          const DrawList::Paint& paint) const
{
    // Where the pie's edge meets the rectangle, as shares of it: corners lie at odd eighths of the turn.
    auto rim = [](float eighths) {
        float angle = eighths * pi / 4;
        Vec2 way{std::sin(angle), std::cos(angle)};
        // Stretches the direction until it meets the rim: 1 eighth gives (1, 1), 2 give (1, 0.5).
        return Vec2{0.5f, 0.5f} + way * (0.5f / std::max(std::abs(way.x), std::abs(way.y)));
    };
    auto corner = [&](Vec2 share) {
        Rect point{share, share};
        return list.CornerAt(PartOf(box, point).min, PartOf(area, point).min, paint);
    };
    const Vec2 centre{0.5f, 0.5f};
    auto middle = corner(centre);
    float end = std::clamp(amount, 0.f, 1.f) * 8;
    if (end <= 0) return;
    // Pieces break at the rectangle's corners, so each has a straight outer edge. An amount of 0.5
    // gives 0 to 1, 1 to 3 and 3 to 4. The repeated middle makes the quad a triangle.
    for (float from = 0; from < end; from = from < 1 ? 1 : from + 2)
        list.Quad({middle, corner(rim(from)), corner(rim(std::min(end, from < 1 ? 1 : from + 2))), middle});

    // Both cuts fade out over a pixel.
    auto fade = [&](Vec2 tip, float side) {
        // Clockwise of the cut for side 1, so both fades lie outside the pie. Measured in the
        // box's units, as shares would skew the right angle.
        Vec2 way = (tip - centre) * box.Size(), aside = Vec2{way.y, -way.x}.Normalized() * side;
        Vec2 step = aside * list.LocalPixel() / box.Size();
        auto outer = corner(tip + step), inner = corner(centre + step);
        // Same colour with an alpha of 0.
        outer.color = inner.color = paint.color & 0xFFFFFF;
        list.Quad({middle, corner(tip), outer, inner});
    };
    if (end >= 8) return;
    fade(rim(0), -1);
    fade(rim(end), 1);
}

}  // namespace lumidor
