/*
 * Draws a board as dots, faint free lines, strokes and won boxes, and finds the line that belongs
 * to a point. All positions come from PlaceOf, so drawing and touch share one geometry. Show
 * rebuilds strokes and boxes from a Board, while Draw adds a single move with motion and remembers
 * its stroke in coloredLines_ until ChangeLinesToStatic makes it plain.
 */
#include "games/board/dots_and_boxes/board_view.h"

#include "games/board/shared/board_look.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"
#include "platform/scene/object.h"

namespace lumidor::dots_and_boxes {
namespace {

constexpr float pitch = 176, dotSize = 34, lineWidth = 14, newLineWidth = 22, touchWidth = 120;
constexpr Tint lineStaticColor = Palette::softInk, freeLine = Palette::honey.WithAlpha(0.45f);

// Of a column and row of dots, or a place between them.
Vec2 PlaceOf(Vec2 dot)
{
    // Rows count downwards but y grows upwards, hence the swapped subtraction. Dot (0, 0) lands at
    // (-440, 440) and dot (5, 5) at (440, -440). The 2.f keeps the half that whole division of 5
    // would lose.
    return Vec2{dot.x - boxesPerSide / 2.f, boxesPerSide / 2.f - dot.y} * pitch;
}

Vec2 MiddleOf(int line)
{
    return PlaceOf(Vec2(FirstDot(line)) + (IsHorizontal(line) ? Vec2{0.5f, 0} : Vec2{0, 0.5f}));
}

Place Along(int line, Vec2 size)
{
    // Sizes are given as length by thickness for both directions; a vertical line is a horizontal
    // one turned.
    return {.at = MiddleOf(line), .size = size, .turn = IsHorizontal(line) ? 0.f : 90.f};
}

}  // namespace

Rect BoardView::AreaOf(int line)
{
    // Reaches 60 to each side of the line, while the middle of a box is 88 away, so a finger
    // lifted there picks no line.
    return Rect::Around(MiddleOf(line),
                        IsHorizontal(line) ? Vec2{pitch, touchWidth} : Vec2{touchWidth, pitch});
}

std::optional<int> BoardView::LineAt(Vec2 point)
{
    std::optional<int> nearest;
    for (int line = 0; line < numLines; ++line) {
        if (!AreaOf(line).Contains(point)) continue;
        // Areas of neighbouring lines overlap around the dots. On equal distance the lower number
        // stays.
        if (!nearest || Distance(point, MiddleOf(line)) < Distance(point, MiddleOf(*nearest))) nearest = line;
    }
    return nearest;
}

BoardView::BoardView()
{
    board::MakePanel(object, {1000, 1000}, 52);
    for (int line = 0; line < numLines; ++line) {
        // A free line is 122 long, which leaves a gap of 10 between each end and the edge of a dot
        // with radius 17.
        freeLines_[line] = object.Add("FreeLine", Along(line, {pitch - 54, lineWidth}));
        freeLines_[line]->With<Shape>(freeLine, lineWidth / 2);
    }
    // Strokes and boxes have parents of their own, so that Show can delete them all and leave the
    // dots and free lines alone.
    boxes_ = object.Add("Boxes");
    lines_ = object.Add("Lines");
    for (int dot = 0; dot < dotsPerSide * dotsPerSide; ++dot)
        object
            .Add("Dot",
                 {.at = PlaceOf(Vec2i{dot % dotsPerSide, dot / dotsPerSide}), .size = {dotSize, dotSize}})
            .With<Shape>(Palette::ink, dotSize / 2);
}

Shape& BoardView::AddLine(int line, Tint tint, float width)
{
    // The faint line is hidden, not deleted, because Show turns it on again.
    freeLines_[line]->SetActive(false);
    return lines_->Add("Stroke", Along(line, {pitch, width})).With<Shape>(tint, width / 2);
}

SceneObject& BoardView::AddBox(int box, Player player)
{
    Vec2 corner = Vec2i{box % boxesPerSide, box / boxesPerSide};
    auto& square = boxes_->Add("Box", {.at = PlaceOf(corner + Vec2{0.5f, 0.5f})});
    square.With<Image>(player == Player::RED ? "dots_and_boxes/red_box" : "dots_and_boxes/blue_box");
    return square;
}

void BoardView::Show(const Board& board)
{
    // Forgotten before the strokes are deleted, so that ChangeLinesToStatic has none of them left
    // to recolour.
    coloredLines_.clear();
    lines_->DeleteAllChildren();
    boxes_->DeleteAllChildren();
    for (auto line : freeLines_) line->SetActive(true);
    for (int line = 0; line < numLines; ++line)
        if (board.IsDrawn(line)) AddLine(line, lineStaticColor, lineWidth);
    for (int box = 0; box < numBoxes; ++box)
        if (auto owner = board.OwnerOf(box)) AddBox(box, *owner);
}

void BoardView::Draw(const DrawnLine& drawn, Player player)
{
    auto& stroke = AddLine(drawn.line, PlayerMethods::GetColor(player), newLineWidth);
    GameTween::ScaleX(stroke, 1, 0.15f).SetFrom(0).SetCurve(Ease::OutCubic);
    // Kept for every line drawn since the last ChangeLinesToStatic, so a whole chain of boxes
    // stays in its side's colour.
    coloredLines_.push_back(stroke);
    for (int box : drawn.closedBoxes) board::PopIn(AddBox(box, player));
}

void BoardView::ChangeLinesToStatic()
{
    // The exchange empties the list, so a stroke fades only once. Its width drops from 22 to 14 at
    // once, the colour within 0.15 s.
    for (auto stroke : std::exchange(coloredLines_, {})) {
        stroke->object.SetSize({pitch, lineWidth});
        GameTween::Color(*stroke, lineStaticColor, 0.15f);
    }
}

}  // namespace lumidor::dots_and_boxes
