/*
 * Builds the board as scene objects and animates the changes that the controller reports. Show
 * makes everything anew from a Round and has to run before the other Show calls, which work on the
 * refs it fills. A falling block lives in inFlight_ until ShowLanding moves it into blocks_, where
 * pulls, merges, falls and sweeps find it by cell. These calls start tweens and return at once, so
 * the waiting between them is up to the caller. OnFrame drives only the warning at the top.
 */
#include "games/numbers/number_drop/board_view.h"

#include <cmath>
#include <numbers>

#include "framework/tween/sequence.h"
#include "platform/draw/canvas.h"
#include "platform/draw/line.h"
#include "platform/scene/object.h"
#include "platform/scene/time.h"
#include "ui/localized_text.h"

namespace lumidor::number_drop {
namespace {

constexpr Vec2 room{1040, 1570};  // the board fits there, with two rows above it
constexpr float blockSize = 156, framePadding = 18, previewBlockScale = 0.7f, ghostBlockAlpha = 0.5f;
constexpr Tint columnTint = Palette::emptyCell, cantMoveFrameColor = Palette::coral;
constexpr float previewRow = -1.98f, dropRowLift = 26;  // the waiting block stands clear of the frame
constexpr float newPreviewBlockScaleInTime = 0.3f, newPreviewBlockScaleInDelay = 0.1f;
constexpr float dropDuration = 0.15f, cantMoveFadeDuration = 0.2f;
constexpr float landBounceHeight = 15, landBounceDuration = 0.16f;
constexpr float topWarningGradientAlphaAlways = 0.1f;
constexpr float softLandBounceHeight = 11, softLandBounceDuration = 0.12f;

Tween MoveTo(PowerTile& block, Vec2 at, float seconds)
{
    return GameTween::Move(block, at, seconds).SetLocalCoordinate();
}

// Alpha is the progress to the power of `exponent`.
Tween Fade(PowerTile& block, float from, float to, float seconds, float exponent = 1.2f)
{
    // Set at once, so that a delayed tween doesn't show the block too early. Halfway, an exponent
    // of 1.2 gives 0.5^1.2, about 0.44.
    block.SetAlpha(from);
    return GameTween::Value(block, from, to, seconds)
        .SetCurve(Ease::Linear)
        .SetOnUpdate([&block, exponent](float value) { block.SetAlpha(std::pow(value, exponent)); });
}

void MoveAlphaTowards(Graphic& graphic, float goal, float speed)
{
    float step = speed * Time::Delta();
    // The clamp keeps alpha from swinging past the goal: at speed 5, a frame of 0.02 s moves it by
    // 0.1 at most.
    graphic.alpha += std::clamp(goal - graphic.alpha, -step, step);
}

// The block must already stand at `rest`, because the second loop goes back to where the first one
// began.
void Bounce(PowerTile& block, Vec2 rest, float height, float seconds)
{
    MoveTo(block, rest + Vec2{0, height}, seconds / 2).SetCurve(Ease::OutQuad).SetLoops(2, true);
}

}  // namespace

// Rows count downwards while y grows upwards, and `row` may be a fraction, or negative above the
// board. With 8 rows, row 0 lies at 2.5 * 168 = 420 and row 7 at -756; their middle, -168, is
// where BuildFrame centres the frame. The lift grows from 0 at row 0 to 26 at row -1 and stays at
// that.
Vec2 BoardView::PlaceOf(int column, float row) const
{
    float lift = dropRowLift * std::clamp(-row, 0.f, 1.f);
    return {(column - columns / 2) * pitch, ((rows_ - 3) / 2.f - row) * pitch + lift};
}

int BoardView::ClosestColumn(Vec3 world) const
{
    // ToLocal takes out the board's scale, so pitch holds here. With five columns, x = 200 rounds
    // to 1 and gives column 3; points beside the board count as the outer columns.
    return std::clamp(int(std::lround(object.ToLocal(world).x / pitch)) + columns / 2, 0, columns - 1);
}

Rect BoardView::FrameInWorld() const
{
    return frame_->object.WorldRect();
}

void BoardView::Show(const Round& round)
{
    // Comes first, as PlaceOf and the frame's size depend on it.
    rows_ = round.settings.rows;
    // Frame, ghost, label, blocks and the game over panel are all children of this object, so one
    // call clears them.
    object.DeleteAllChildren();
    // The tighter side wins. Five columns and 8 rows would give min(1040 / 876, 1570 / 1680),
    // about 0.93, set by the height.
    object.SetScale(std::min(room.x / (columns * pitch + 2 * framePadding), room.y / ((rows_ + 2) * pitch)));
    blocks_.clear();
    BuildFrame();
    for (Vec2i cell : round.Blocks()) Slot(cell) = CreateBlock(PlaceOf(cell), round[cell]);
    if (round.currentBlockThatDropping)
        inFlight_ = CreateBlock(PlaceOf(round.lastDropCol, round.flightRow), round.currentBlockThatDropping);
    ShowPreview(round, true);
    UpdateTopWarning(round);
}

void BoardView::BuildFrame()
{
    Vec2 size = Vec2{columns * pitch, rows_ * pitch} + Vec2{2, 2} * framePadding;
    auto& frame = object.Add("Frame", {.at = {0, -pitch}, .size = size});
    frame_ = frame.With<Shape>(Palette::well, 44.f);
    Vec2 laneSize{blockSize, rows_ * pitch - 6};
    for (int x = 0; x < columns; ++x)
        frame.Add("Column" + std::to_string(x), {.at = {PlaceOf(x, 0).x, 0}, .size = laneSize})
            .With<Shape>(columnTint, 28.f);
    lane_ = frame.Add("Lane", {.size = laneSize, .active = false}).With<Shape>(Palette::coral, 28.f);
    BuildTopWarning();
    // Power 1 is only a start value; ShowGhost sets the real one before the ghost is seen.
    ghostBlock_ = CreateBlock({}, 1);
    ghostBlock_->SetAlpha(ghostBlockAlpha);
    HideGhost();
    object
        .Add("NextLabel", {.at = PlaceOf(2, previewRow) - Vec2{76, 0}, .size = {300, 70}, .pivot = {1, 0.5f}})
        .With<LocalizedRichText>("Next block",
                                 TextStyle{.size = 42, .tint = Palette::softInk, .align = Align::Right});
}

PowerTile& BoardView::CreateBlock(Vec2 at, int power)
{
    return object.Add("Block", {.at = at}).With<PowerTile>(blockSize, power);
}

void BoardView::ShowPreview(const Round& round, bool instant)
{
    if (preview_) preview_->object.Destroy();
    if (round.nextPreviewBlocks.empty()) return;
    preview_ = CreateBlock(PlaceOf(columns / 2, previewRow), round.nextPreviewBlocks.front());
    // After a rebuild the preview is simply there; otherwise it grows from nothing after a short
    // delay.
    preview_->object.SetScale(instant ? previewBlockScale : 0);
    if (instant) return;
    GameTween::Scale(preview_, previewBlockScale, newPreviewBlockScaleInTime)
        .SetDelay(newPreviewBlockScaleInDelay);
    Fade(*preview_, 0, 1, newPreviewBlockScaleInTime, 1).SetDelay(newPreviewBlockScaleInDelay);
}

// --- the block in flight ----------------------------------------------------------------------------

void BoardView::ShowNewDrop(const Round& round)
{
    // The new block sets out from the preview's place, while ShowPreview brings the next one in
    // there.
    inFlight_ = CreateBlock(PlaceOf(columns / 2, previewRow), round.currentBlockThatDropping);
    inFlight_->object.SetScale(0.2f);
    MoveTo(*inFlight_, PlaceOf(round.lastDropCol, -1), previewToDropPointMoveTime);
    GameTween::Scale(inFlight_, 1, previewToDropPointMoveTime);
    Fade(*inFlight_, 0, 1, previewToDropPointMoveTime);
    ShowPreview(round, false);
}

void BoardView::ShowFlight(const Round& round)
{
    // The entrance tweens would fight over the position. Cut off, they leave scale and alpha part
    // way, so both get their final values.
    GameTween::Cancel(inFlight_);
    inFlight_->object.SetScale(1);
    inFlight_->SetAlpha(1);
    inFlight_->object.SetAt(PlaceOf(round.lastDropCol, round.flightRow));
}

void BoardView::ShowGhost(const Round& round)
{
    Vec2i cell{round.lastDropCol, round.LandingRow(round.lastDropCol)};
    // A negative row means that the column has no room.
    if (cell.y < 0) return HideGhost();
    ghostBlock_->SetPower(round.currentBlockThatDropping);
    ghostBlock_->object.SetAt(PlaceOf(cell));
    ghostBlock_->object.SetActive(true);
    lane_->tint = NumberTile::ColorOf(round.currentBlockThatDropping).WithAlpha(0.2f);
    // The lane is a child of the frame, which is centred in x: the column's x holds, but y has to
    // be 0.
    lane_->object.SetAt({PlaceOf(cell).x, 0});
    lane_->object.SetActive(true);
}

void BoardView::HideGhost()
{
    ghostBlock_->object.SetActive(false);
    lane_->object.SetActive(false);
}

void BoardView::EnableTrail()
{
    constexpr float length = 150;
    // As a child it moves with the block, and ShowLanding finds it by this name.
    auto& trail = inFlight_->object.Add("Trail", {.at = {0, blockSize / 2}})
                      .With<Line>(NumberTile::ColorOf(inFlight_->Power()).WithAlpha(0.45f), blockSize * 0.8f);
    trail.points = {{0, 0}, {0, length}};
    trail.endTint = trail.tint.WithAlpha(0);
    trail.fades = true;
    trail.round = false;
}

void BoardView::FlashFrame()
{
    for (const Ref<Shape>& part : {frame_, edge_}) {
        // A flash cut off by the next one would leave a tint in between, and the new flash would
        // swing back to that.
        GameTween::Cancel(part);
        part->tint = Palette::well;
        GameTween::Color(*part, cantMoveFrameColor, cantMoveFadeDuration)
            .SetCurve(Ease::OutSine)
            .SetLoops(2, true);
    }
}

void BoardView::ShowLanding(Vec2i cell)
{
    HideGhost();
    PowerTile& block = *inFlight_;
    // Taken by reference first, since this empties inFlight_. From here on the block is found by
    // its cell.
    Slot(cell) = std::exchange(inFlight_, {});
    block.object.SetAt(PlaceOf(cell));
    block.Play(PowerTile::Effect::Land);
    Bounce(block, PlaceOf(cell), landBounceHeight, landBounceDuration);
    if (auto* trail = block.object.Child("Trail")) {
        GameTween::ScaleY(*trail, 0, 0.2f);
        // A little longer than the shrinking, which is over after 0.2 s.
        trail->DestroyAfter(0.25);
    }
}

// --- the chain --------------------------------------------------------------------------------------

void BoardView::ShowPull(const Merge& merge)
{
    // The controller waits for only 0.19 of these 0.25 s, so ShowMerged removes the blocks while
    // their alpha is still about 0.2. The block at the centre stays as it is until then.
    float seconds = 0.25f * animationTimeFactor;
    for (Vec2i cell : merge.group) {
        // A fall over several rows may still be running, as the controller rests only for the time
        // of one row.
        GameTween::Cancel(At(cell));
        MoveTo(At(cell), PlaceOf(merge.centre), seconds);
        Fade(At(cell), 1, 0, seconds);
    }
}

void BoardView::ShowMerged(const Merge& merge, int power)
{
    for (Vec2i cell : merge.group) At(cell).object.Destroy();
    At(merge.centre).object.Destroy();
    PowerTile& block = CreateBlock(PlaceOf(merge.centre), power);
    Slot(merge.centre) = block;
    block.Play(PowerTile::Effect::Merge);
    GameTween::Scale(block, 1.14f, 0.1f * animationTimeFactor).SetCurve(Ease::InOutSine).SetLoops(2, true);
}

void BoardView::ShowFalls(const std::vector<Fall>& falls)
{
    for (auto [from, to] : falls) {
        // Within a column the lowest fall must come first: of 3 to 4 and 4 to 5, the second has to
        // go first, or its slot would be overwritten.
        Slot(to) = std::exchange(Slot(from), {});
        PowerTile& block = At(to);
        GameTween::Cancel(block);
        // The cancelled tween may be the pop from ShowMerged, which would leave the block too
        // large.
        block.object.SetScale(1);
        // Time grows with the distance, so all blocks fall at one speed: two rows take 0.3 s at a
        // factor of 1.
        MoveTo(block, PlaceOf(to), dropDuration * (to.y - from.y) * animationTimeFactor)
            .SetCurve(Ease::Linear)
            .SetOnComplete(
                [&block, rest = PlaceOf(to), seconds = softLandBounceDuration * animationTimeFactor] {
                    Bounce(block, rest, softLandBounceHeight, seconds);
                });
    }
}

void BoardView::ShowSweep(const Round& round, const std::vector<Vec2i>& cells)
{
    for (Vec2i cell : cells) {
        At(cell).Play(PowerTile::Effect::Elimination);
        At(cell).object.Destroy();
    }
    // preview_ still has its old power here. If that is now below the minimum, the round's next
    // block replaces it.
    if (preview_->Power() >= round.minBlockPower) return;
    preview_->Play(PowerTile::Effect::Elimination);
    ShowPreview(round, false);
}

// Going over all blocks also takes the mark off an earlier high. The test skips the empty refs
// that ShowFalls leaves in vacated slots.
void BoardView::MarkHighest(int power)
{
    for (auto& [cell, block] : blocks_)
        if (block) block->MarkAsHighest(block->Power() == power);
}

// --- the warning at the top -------------------------------------------------------------------------

void BoardView::BuildTopWarning()
{
    auto& frame = frame_->object;
    Vec2 top{0, frame.Size().y / 2 - 8};
    float width = (columns - 1) * pitch + blockSize;
    auto& gradient = frame.Add("TopWarningGradient", {.at = top}).With<Line>(Palette::coral, width);
    gradient.points = {{0, 0}, {0, -1.5f * pitch}};
    gradient.endTint = gradient.tint.WithAlpha(0);
    gradient.fades = true;
    gradient.round = false;
    gradient.alpha = topWarningGradientAlphaAlways;
    topWarningGradient_ = gradient;
    edge_ = frame.Add("Edge", {.size = frame.Size()}).With<Shape>(Palette::well, 44.f);
    edge_->outline = framePadding;
    topWarningTopBar_ = frame.Add("TopWarning", {.at = top - Vec2{0, 18}, .size = {width, 16}})
                            .With<Shape>(Palette::coral, 8.f);
    topWarningTopBar_->alpha = 0;
}

// An overlay on the board, until the result comes.
void BoardView::ShowGameOver()
{
    // As a child of the board it goes away with the next Show, after a restart or an undo.
    auto& panel = object.Add("GameOver", {.at = frame_->object.At().xy(), .size = frame_->object.Size()});
    panel.With<Shape>(Palette::well.WithAlpha(0.5f), 44.f);
    GameTween::Alpha(panel.With<Group>(0.f), 1, 0.4f);
}

void BoardView::UpdateTopWarning(const Round& round)
{
    // Rows count from the top, so this asks for a block in one of the top two. Without autoFall
    // the warning stays off, even after a loss.
    bool isHigh = round.settings.autoFall && round.TopmostRow() <= 1;
    warning_ = !isHigh ? Warning::Off : round.state == GameState::Lose ? Warning::GameOver : Warning::Pulsing;
}

void BoardView::OnFrame()
{
    constexpr float topWarningFrequencyWhenJustWarning = 2.5f, topWarningTopBarAlphaWhenGameOver = 0.7f,
                    topWarningGradientAlphaWhenGameOver = 0.7f;
    constexpr float barSpeeds[] = {5, 1, 3}, gradientSpeed = 5;  // the tables are indexed by Warning
    // Until the first Show there is no bar to drive.
    if (!topWarningTopBar_) return;
    // Off sets the clock back to 0, so the next pulse starts from its low point.
    float seconds = warningSeconds_ = warning_ == Warning::Off ? 0 : warningSeconds_ + Time::Delta();
    // The first 0.6 s run at half speed. Both branches give 0.3 at that point, so the pulse
    // doesn't jump.
    float eased = seconds < 0.6f ? seconds / 2 : seconds - 0.3f;
    // The quarter turn makes it start at 0; it goes to 1 and back in 2 pi / 2.5, about 2.5 s.
    float pulse =
        (std::sin(topWarningFrequencyWhenJustWarning * eased - std::numbers::pi_v<float> / 2) + 1) / 2;
    const float barGoals[] = {0, Lerp(0.2f, 0.9f, pulse), topWarningTopBarAlphaWhenGameOver};
    const float gradientGoals[] = {topWarningGradientAlphaAlways, Lerp(0.15f, 0.45f, pulse),
                                   topWarningGradientAlphaWhenGameOver};
    // The pulsing goal moves by at most 0.7 * 1.25 = 0.875 a second, so a speed of 1 keeps up with
    // it.
    MoveAlphaTowards(*topWarningTopBar_, barGoals[int(warning_)], barSpeeds[int(warning_)]);
    MoveAlphaTowards(*topWarningGradient_, gradientGoals[int(warning_)], gradientSpeed);
}

}  // namespace lumidor::number_drop
