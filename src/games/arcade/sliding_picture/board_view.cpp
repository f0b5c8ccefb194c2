/*
 * Shows a board as slices of one picture and animates them. AddImageToButton builds the slices for
 * a side length and has to run before the others. From then on a slice's index among the children
 * is its piece number, which Show, MoveToPosition and ShakeSceneObject rely on. The board stays
 * the only record of where pieces are; it is passed in on each call.
 */
#include "games/arcade/sliding_picture/board_view.h"

#include "foundation/text/format.h"
#include "framework/tween/tween.h"
#include "platform/base/palette.h"
#include "platform/draw/shape.h"
#include "platform/input/pointer.h"
#include "platform/scene/object.h"

namespace lumidor::sliding_picture {
namespace {

constexpr float gap = 8, corner = 16;

// A piece moves as soon as it is pressed.
class SlidingPuzzleButton : public Component, public PressHandler {
public:
    explicit SlidingPuzzleButton(std::function<void()> onPress) : onPress_(std::move(onPress)) {}
    void OnPointerDown(const PointerEvent&) override { onPress_(); }

private:
    std::function<void()> onPress_;
};

Burst Confetti()
{
    return {.count = 60,
            .picture = "star",
            .tints = {Palette::coral, Palette::honey, Palette::azure, Palette::plum},
            .seconds = 1.2f,
            .size = 44,
            .speed = 800,
            .area = {600, 600}};
}

}  // namespace

SlidingPuzzleLayoutOrganizer::SlidingPuzzleLayoutOrganizer()
    : pieces_(object.Add("Pieces", {.size = {size + 40, size + 40}})),
      winImage_(object.Add("WholePicture", {.size = {size, size}, .active = false})
                    .With<Image>("sliding_picture/lake")),
      winParticles_(object.Add("Confetti").With<Particles>(Confetti()))
{
    pieces_.With<Shape>(Palette::emptyCell, 40.f);
    // The confetti waits until it is told to play.
    winParticles_.playsAtOnce = false;
}

void SlidingPuzzleLayoutOrganizer::AddImageToButton(const std::string& picture, int side)
{
    // Set before any slice is added, since AddPiece and PlaceOf divide by it.
    side_ = side;
    winImage_.picture = picture;
    winImage_.object.SetActive(false);
    pieces_.DeleteAllChildren();
    // The last index is the empty slot and gets no slice.
    for (int piece = 0; piece < side * side - 1; ++piece) AddPiece(picture, piece);
}

void SlidingPuzzleLayoutOrganizer::AddPiece(const std::string& picture, int piece)
{
    Vec2 home = PlaceOf({piece % side_, piece / side_}), face{size / side_ - gap, size / side_ - gap};
    auto& slice = pieces_.Add(Format("Piece{0}", piece + 1), {.at = home, .size = face});
    auto& image = slice.With<Image>(picture);
    image.fit = Image::Fit::Stretch;
    // The part is given in shares of the picture, while home counts from its middle. For side 3,
    // piece 0 is centred at 1/6 across and 5/6 up. The strip lost to the gap is cut away, not
    // squeezed in.
    image.part = Rect::Around(home / size + Vec2{0.5f, 0.5f}, face / size);
    // A ring in the colour of the empty slot rounds the corners off.
    slice.Add("Frame", {.size = face + Vec2{gap, gap} * 2})
        .With<Shape>(Palette::emptyCell, corner + gap)
        .outline = gap;
    // The handler has to be set before the slices are built; without one they get no button and
    // ignore presses.
    if (onPress) slice.With<SlidingPuzzleButton>([this, piece] { onPress(piece); });
}

Vec2 SlidingPuzzleLayoutOrganizer::PlaceOf(Vec2i cell) const
{
    float middle = (side_ - 1) / 2.f;
    // Rows count downwards but y points up, hence the swapped signs. For side 3, cell (0, 0) lies
    // a third of the size left of the middle and a third above it.
    return Vec2{cell.x - middle, middle - cell.y} * (size / side_);
}

void SlidingPuzzleLayoutOrganizer::Show(const Board& board)
{
    for (int piece = 0; auto* slice : pieces_.Children())
        slice->SetAt(PlaceOf(board.PositionInGrid(piece++)));
}

void SlidingPuzzleLayoutOrganizer::MoveToPosition(const Board& board)
{
    // Glides still under way jump to their ends first, so the comparison below sees slices at rest
    // and moves only those whose cell has changed.
    GameTween::CompleteBelow(pieces_);
    for (int piece = 0; auto* slice : pieces_.Children()) {
        Vec2 place = PlaceOf(board.PositionInGrid(piece++));
        if (place != slice->At().xy()) GameTween::Move(*slice, place, glideTime).SetLocalCoordinate();
    }
}

void SlidingPuzzleLayoutOrganizer::ShakeSceneObject(int piece)
{
    // Not for the empty slot, which has no child.
    auto& slice = *pieces_.Children()[piece];
    // A slice in motion is left alone: its place of the moment would be taken for its rest, and it
    // would end up there.
    if (GameTween::IsTweening(slice)) return;
    GameTween::Value(slice, 0.f, 1.f, 0.3f).SetOnUpdate([&slice, rest = slice.At()](float share) {
        // Each update starts from the rest place, so the jitter doesn't add up, and the last one
        // puts the slice back exactly.
        slice.SetAt(share < 1 ? rest + Random::Effects().InCircle() * 6 : rest);
    });
}

void SlidingPuzzleLayoutOrganizer::FadeInImage()
{
    winImage_.object.SetActive(true);
    // Clear from the start, as the tween waits 0.45 s before it first counts; until then the
    // pieces stay in view.
    winImage_.alpha = 0;
    GameTween::Value(winImage_.object, 0.f, 1.f, 1.3f)
        .SetCurve(Ease::Linear)
        .SetDelay(0.45f)
        .SetOnUpdate([this](float alpha) { winImage_.alpha = alpha; });
}

}  // namespace lumidor::sliding_picture
