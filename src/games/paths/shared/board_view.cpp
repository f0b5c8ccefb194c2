/*
 * Lays out a board of cells around its own centre and converts between cells, local units and the
 * world. Resize must come before drawing, since it sets the cell list, scale and line thickness
 * that the rest uses. Everything inside is placed in units of a fixed pitch, so fitting the board
 * into its room changes only the object's scale.
 */
#include "games/paths/shared/board_view.h"

#include "platform/draw/canvas.h"

namespace lumidor::paths {
namespace {

constexpr float largestCell = 220;  // canvas pixels
constexpr float fingerSize = 1.3f, fingerAlpha = 0.5f;

// The table is meant for a board that is 680 wide, with cells of 160 at the most.
float LineThicknessFor(int width)
{
    constexpr float fromWidth3[] = {60, 55, 50, 43, 38, 34, 31, 29, 28};
    bool isKnown = Enforce::InRange(width, 3, 12, [&] { return Format("Unexpected grid size: {0}", width); });
    // The thickness is converted from the table's cell width to the pitch. At width 5 a cell there
    // is 680 / 5 = 136, so 50 becomes 50 / 136 of the pitch; widths 3 and 4 are held at 160. A
    // width outside 3 to 11 is reported and gets 50.
    return (isKnown ? fromWidth3[width - 3] : 50) * pitch / std::min(160.f, 680.f / float(width));
}

}  // namespace

Shape& AddDisc(SceneObject& tile, std::string name, float share, int order)
{
    // The corner radius is a full pitch, more than half the size of any disc made here, which
    // rounds the square into a circle.
    auto& disc = tile.Add(std::move(name), {.size = Vec2{pitch, pitch} * share}).With<Shape>(Tint(), pitch);
    disc.order = order;
    return disc;
}

BoardView::BoardView(Vec2 room)
    : sequencer(object.Add("Drawing").With<Sequencer>(Tint(), 0.f)),
      room_(room),
      fingerCircle_(AddDisc(object, "FingerCircle", fingerSize, ofFinger))
{
    object.With<SortingGroup>();
    fingerCircle_.object.SetActive(false);
    sequencer.object.Get<Line>()->order = ofLines;
    sequencer.drawUnfinishedSegment = false;
    sequencer.canJumpBackToAnyPoint = true;  // a fast finger skips cells on its way back too
    // The centre is worked out at each call, so the drawn line follows a later change of scale.
    sequencer.getCenterPos = [this](Vec2i cell) { return object.ToWorld(CentreOf(cell)).xy(); };
}

Line& BoardView::AddLine()
{
    // The line has no width or colour until Draw gives it both.
    auto& line = object.Add("Line").With<Line>(Tint(), 0.f);
    line.order = ofLines;
    return line;
}

void BoardView::Resize(int width, int height)
{
    // Running tweens are stopped first, so that none goes on changing parts that are being set up
    // for the new level.
    GameTween::CancelBelow(object);
    size_ = {width, height};
    cells_.clear();
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) cells_.push_back({x, y});
    object.SetSize(size_ * pitch);
    FitIntoRoom();
    lineThickness_ = LineThicknessFor(width);
    sequencer.Reset();
    sequencer.SetLineThickness(lineThickness_);
}

void BoardView::SetRoom(Vec2 room)
{
    if (room == room_) return;
    room_ = room;
    FitIntoRoom();
}

void BoardView::FitIntoRoom()
{
    Vec2 cell = room_ / Vec2(size_);
    // The tighter direction decides. Five cells in a room of 1000 get 200 pixels each, while three
    // would get 333 and are held at 220.
    object.SetScale(std::min({cell.x, cell.y, largestCell}) / pitch);
}

Vec2 BoardView::CentreOf(Vec2i cell) const
{
    // Rows count downwards but local y goes up, hence the negative pitch. On a 5 by 5 board cell
    // {0, 0} lies two pitches left of the middle and two above it.
    return (Vec2(cell) - (size_ - Vec2i{1, 1}) * 0.5f) * Vec2{pitch, -pitch};
}

Vec2 BoardView::PlaceOf(Vec2i cell) const
{
    return CentreOf(cell) * object.Scale().x;
}

Vec2 BoardView::FingerAt(Vec2 world) const
{
    // This undoes CentreOf: whole numbers are cell centres, and 1.3 is three tenths of a cell past
    // the second column's centre.
    return (object.ToLocal(world).xy() - CentreOf({0, 0})) / Vec2{pitch, -pitch};
}

void BoardView::Draw(Line& renderer, const Path& cells, Tint colour) const
{
    renderer.points.clear();
    for (Vec2i cell : cells) renderer.points.push_back(CentreOf(cell));
    renderer.tint = colour;
    renderer.width = lineThickness_;
}

void BoardView::SetDrawingColour(Tint colour)
{
    sequencer.SetLineColour(colour);
    fingerCircle_.tint = colour.WithAlpha(fingerAlpha);
}

void BoardView::UpdateFingerCircle()
{
    if (!sequencer.InDrag()) return fingerCircle_.object.SetActive(false);
    Vec2 screen = sequencer.dragTracker->LastPosition();
    // The screen point is projected at the board's own depth before it is made local, and the
    // circle is hidden while the finger is outside the board.
    Vec2 at =
        object.ToLocal(object.FindAbove<Canvas>()->View()->ScreenToWorld(screen, object.Position().z)).xy();
    fingerCircle_.object.SetActive(object.LocalRect().Contains(at));
    fingerCircle_.object.SetAt(at);
}

}  // namespace lumidor::paths
