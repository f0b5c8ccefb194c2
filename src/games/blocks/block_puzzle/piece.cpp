/*
 * Moves a piece between its holder and the finger, and tints its blocks. It grows in, rests, is
 * lifted, hangs free and returns to rest, and the state decides what is allowed meanwhile. Lift
 * comes first, then Follow each frame: this first runs the rise and afterwards ties the piece to
 * the finger. Growth and return are tweens instead, which set the resting state when they
 * complete.
 */
#include "games/blocks/block_puzzle/piece.h"

#include <algorithm>

#include "foundation/text/format.h"
#include "framework/tween/tween.h"
#include "platform/base/palette.h"
#include "platform/draw/canvas.h"
#include "platform/scene/time.h"

namespace lumidor::block_puzzle {
namespace {

constexpr float scaleReduction = 0.53f;  // size in its holder
constexpr float increaseDuration = 0.12f;
const Ease increaseCurve = Ease::OutCubic, spawnCurve = Ease::BackOut;

constexpr float touchOffset = 150;        // the lowest block stays so far above the finger
constexpr float dynamicOffsetAcc = 0.3f;  // it runs ahead of the finger by this share of the way

constexpr Tint originalColor = Palette::azure, highlightColor = Palette::azure.Shaded(-0.3f);
constexpr Tint unavailableColor = Palette::Pair(0xC6C3BE, 0x4B5068);

constexpr float colorSmall = 0, colorBig = 0.16f;  // opacity of the shadow in the holder and in the air
constexpr Vec2 offsetSmall{}, offsetBig{8, -26};

}  // namespace

// The object must already stand in its holder, as this place is kept for the way back. The cells
// must not be empty: their extremes are read below.
Piece::Piece(std::size_t holder, const Cells& positions)
    : holder(holder), positions(positions), shadow_(object.Add("Shadow")), origin_(object.At().xy())
{
    auto [left, right] =
        std::minmax_element(positions.begin(), positions.end(), [](Vec2i a, Vec2i b) { return a.x < b.x; });
    auto [low, high] =
        std::minmax_element(positions.begin(), positions.end(), [](Vec2i a, Vec2i b) { return a.y < b.y; });
    // Centres the piece on its object wherever its pivot cell lies. Cells with x from 0 to 2 give
    // -pitch, so the blocks stand at -pitch, 0 and pitch.
    pivot_ = Vec2{float(left->x + right->x), float(low->y + high->y)} * (-pitch / 2);
    // With y from -2 to 0 this is -pitch. HeldAt subtracts it, so tall and flat pieces keep the
    // same distance from the finger.
    lowest_ = float(low->y - high->y) * pitch / 2;

    shadow_.With<Group>(colorSmall);
    for (Vec2i cell : positions)
        shadow_.Add("Block", {.at = pivot_ + cell * pitch, .size = {blockSize, blockSize}})
            .With<Shape>(Palette::darkInk, blockCorner);
    for (Vec2i cell : positions)
        tiles_.push_back({&blocks::AddBlock(object, pivot_ + cell * pitch, blockSize, originalColor), cell});

    object.SetScale(0);
    GameTween::Scale(object, scaleReduction, spawnDuration).SetCurve(spawnCurve).SetOnComplete([this] {
        state_ = State::Resting;
    });
}

void Piece::PieceTile::SetAvailable(bool state)
{
    shape->tint = state ? originalColor : unavailableColor;
}

void Piece::PieceTile::SetHighlight(bool state)
{
    shape->tint = state ? highlightColor : originalColor;
}

void Piece::UpdateAvailability(const Board& board)
{
    isAvailable_ = board.CanPlaceAnywhere(positions);
    for (auto& tile : tiles_) tile.SetAvailable(isAvailable_);
}

void Piece::Highlight(Vec2i slot, const SlotSet& cleared)
{
    // With an empty set no index is worked out, so the slot doesn't matter then.
    for (auto& tile : tiles_) tile.SetHighlight(cleared.any() && cleared[IndexOf(slot + tile.pivotOffset)]);
}

// --- under the finger -------------------------------------------------------------------------------

void Piece::Lift(Vec2 finger)
{
    state_ = State::Lifted;
    lifted_ = 0;
    object.SetLast();
    Follow(finger);
}

Vec2 Piece::HeldAt(Vec2 finger) const
{
    return finger + Vec2{0, touchOffset - lowest_};
}

void Piece::Follow(Vec2 finger)
{
    if (!IsDragging()) return DragRoutine(finger);
    // Where the finger has gone 100 since the piece hung free, the piece has gone 130.
    object.SetAt(HeldAt(finger) + (finger - dynamicOffsetInitialPos_) * dynamicOffsetAcc);
}

void Piece::DragRoutine(Vec2 finger)
{
    // Capped at exactly 1, which the comparison at the end of the rise relies on.
    lifted_ = std::min(lifted_ + Time::Delta() / increaseDuration, 1.f);
    float share = increaseCurve.At(lifted_);
    object.SetAt(Lerp(origin_, HeldAt(finger), share));
    object.SetScale(std::lerp(scaleReduction, 1.f, share));
    // Kept up to date during the rise, so the lead over the finger begins at 0 and the piece
    // doesn't jump when it hangs free.
    dynamicOffsetInitialPos_ = finger;
    if (lifted_ == 1) state_ = State::Dragging;
}

void Piece::ReturnRoutine()
{
    state_ = State::Returning;
    for (auto& tile : tiles_) tile.SetHighlight(false);
    GameTween::Move(object, origin_, increaseDuration).SetLocalCoordinate().SetCurve(increaseCurve);
    // Both tweens take equally long, so one callback is enough. Until it comes the piece can't be
    // picked up and its holder looks empty.
    GameTween::Scale(object, scaleReduction, increaseDuration).SetCurve(increaseCurve).SetOnComplete([this] {
        state_ = State::Resting;
    });
}

void Piece::OnFrame()
{
    // From 0 at the holder's scale to 1 at full size: a scale of 0.765 gives 0.5. A piece that is
    // still growing is smaller than 0.53 and would fall below 0 without the clamp.
    float inAir = std::clamp((object.Scale().x - scaleReduction) / (1 - scaleReduction), 0.f, 1.f);
    shadow_.SetAt(Lerp(offsetSmall, offsetBig, inAir));
    shadow_.Get<Group>()->alpha = std::lerp(colorSmall, colorBig, inAir);
}

std::string Piece::ToString() const
{
    bool locked = state_ != State::Resting, isTapped = state_ == State::Lifted || IsDragging();
    return Format("[isAvailable:{0}, isDragging:{1}, locked:{2}, isTapped:{3}]", isAvailable_, IsDragging(),
                  locked, isTapped);
}

}  // namespace lumidor::block_puzzle
