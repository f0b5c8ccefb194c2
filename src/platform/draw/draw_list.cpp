/*
 * Gathers quads as corners in world space, together with the views, clips and batches that say how
 * runs of them are drawn. Start opens a view and its first batch, and has to come before Cut or
 * any quad, because these read the last batch. Cut and the change between flat and solid quads
 * open further batches. Shapes are given in the object's own space and go through `world`, while
 * PaintOf and PictureBox use `pixel` to choose a picture's fineness and to widen its edges.
 */
#include "platform/draw/draw_list.h"

#include "platform/draw/pictures.h"

namespace lumidor {
namespace {

constexpr int sliceShift = 8, slices = 64;  // bits of Corner::kind, see shaders.h
// Up to this capacity the memory is kept for the next picture. Above it, Clear gives it back if
// less than an eighth was used. It has to compare before clear() sets the size to 0, and assigns a
// new vector because clear() alone keeps the capacity.
constexpr std::size_t mostKeptCorners = 8192;

}  // namespace

std::size_t DrawList::EndOfBatch(std::size_t batch) const
{
    // A batch stores only where it begins; the last one reaches to the end of the corners.
    return batch + 1 < batches.size() ? batches[batch + 1].first : corners.size();
}

void DrawList::Clear()
{
    sheet.Refresh();
    // A scene of many solids takes megabytes, which the screens after it don't need.
    if (corners.capacity() > mostKeptCorners && corners.size() < corners.capacity() / 8)
        corners = decltype(corners)();
    corners.clear();
    views.clear();
    clips.clear();
    batches.clear();
    slice_ = 0;
}

void DrawList::StartBatch(Batch batch)
{
    batch.first = corners.size();
    if (!batches.empty() && batches.back().first == batch.first)
        batches.back() = batch;  // nothing was drawn with the last one
    else
        batches.push_back(batch);
}

void DrawList::Start(const View& view)
{
    views.push_back(view);
    StartBatch({0, int(views.size()) - 1});
}

void DrawList::Cut(int clip)
{
    if (batches.back().clip == clip) return;
    // The copy keeps the view and `solid`, so solids of one level stay in their slice across a
    // cut.
    Batch batch = batches.back();
    batch.clip = clip;
    StartBatch(batch);
}

void DrawList::SetSolid(bool solid)
{
    Batch batch = batches.back();
    batch.solid = solid;
    StartBatch(batch);
}

void DrawList::Quad(const Corner (&quad)[4])
{
    if (batches.back().solid) SetSolid(false);
    corners.insert(corners.end(), std::begin(quad), std::end(quad));
}

void DrawList::SolidQuad(const Corner (&quad)[4])
{
    if (!batches.back().solid || sliceLevel_ != level) {
        if (!batches.back().solid) SetSolid(true);
        // Clear sets the slice to 0 and the first solid raises it to 1. From 63 on, all further
        // solids share the last slice, so the number never outgrows its six bits.
        slice_ = std::min(slice_ + 1, slices - 1);
        sliceLevel_ = level;
    }
    corners.insert(corners.end(), std::begin(quad), std::end(quad));
    // Only the stored copies are marked. Slice 3 with kind `Lit` becomes 3 * 256 + 6 = 774.
    for (auto corner = corners.end() - 4; corner != corners.end(); ++corner)
        corner->kind |= std::uint32_t(slice_) << sliceShift;
}

void DrawList::Box(const Rect& box, const Rect& uv, const Paint& paint)
{
    if (batches.back().solid) SetSolid(false);
    // These two are offsets without the origin, which `low` and `high` already contain; each
    // corner adds one of both.
    Vec3 left = world.x * box.min.x, right = world.x * box.max.x;
    Vec3 low = world.origin + world.y * box.min.y, high = world.origin + world.y * box.max.y;
    auto corner = [&](Vec3 at, float u, float v) {
        return Corner{at, {u, v}, paint.color, paint.a, paint.b, paint.c, paint.d, paint.under, paint.kind};
    };
    const Corner quad[] = {corner(low + left, uv.min.x, uv.min.y), corner(high + left, uv.min.x, uv.max.y),
                           corner(high + right, uv.max.x, uv.max.y), corner(low + right, uv.max.x, uv.min.y)};
    corners.insert(corners.end(), std::begin(quad), std::end(quad));
}

void DrawList::PictureBox(const Rect& box, const Rect& uv, Paint paint)
{
    if (box.Width() <= 0 || box.Height() <= 0) return;
    if (paint.kind == Pictured) {
        // The limits are those of the uv before widening. Min and max are needed because v may
        // fall from the lower edge to the upper one.
        paint.a = std::min(uv.min.x, uv.max.x), paint.b = std::min(uv.min.y, uv.max.y);
        paint.c = std::max(uv.min.x, uv.max.x), paint.d = std::max(uv.min.y, uv.max.y);
    }
    Vec2 pixel = LocalPixels();  // the outermost pixels are covered in part
    // The uv grows in proportion, so the picture keeps its scale: a box 2 wide with a uv width of
    // 0.5 and a pixel of 0.01 gets 0.01 / 2 * 0.5 = 0.0025 more on each side. The check for empty
    // boxes above also prevents a division by zero here.
    Vec2 more = pixel / box.Size() * (uv.max - uv.min);
    Box({box.min - pixel, box.max + pixel}, {uv.min - more, uv.max + more}, paint);
}

DrawList::Corner DrawList::CornerAt(Vec2 local, Vec2 uv, const Paint& paint) const
{
    return {world.Point(local), uv, paint.color, paint.a, paint.b, paint.c, paint.d, paint.under, paint.kind};
}

std::uint32_t DrawList::Pack(Color color) const
{
    // Adding 0.5 rounds to the nearest step: 0.5 becomes 128. Values outside 0..1 are clamped, so
    // they can't spill into the next colour's byte.
    auto byte = [](float v) { return std::uint32_t(std::clamp(v, 0.f, 1.f) * 255 + 0.5f); };
    return byte(color.r) | byte(color.g) << 8 | byte(color.b) << 16 | byte(color.a * alpha) << 24;
}

float DrawList::LocalPixel() const
{
    return LocalPixels().x;
}

Vec2 DrawList::LocalPixels() const
{
    auto along = [this](const Vec3& axis) { return axis.Length() > 0 ? pixel / axis.Length() : 0; };
    return {along(world.x), along(world.y)};
}

DrawList::PicturePaint DrawList::PaintOf(const Picture& picture, Color color, float width)
{
    if (!picture.bank) {
        Paint placeholder{Rounded, Pack(Color::Hex(0x80839A, 0.5f * color.a)), 0.5f, 0.5f, 0.2f};
        return {placeholder, {{-0.5f, -0.5f}, {0.5f, 0.5f}}};
    }
    // Picture columns for each screen pixel: 400 columns drawn 1 unit wide, with pixels of 0.01,
    // give 400 * 0.01 / 1 = 4.
    float shrinks = width > 0 ? float(picture.columns) * LocalPixel() / width : 1;
    Rect area = sheet.PlaceOf(picture, shrinks);
    Paint paint{Pictured, Pack(color)};
    paint.a = area.min.x, paint.b = area.max.y, paint.c = area.max.x, paint.d = area.min.y;
    return {paint, area};
}

}  // namespace lumidor
