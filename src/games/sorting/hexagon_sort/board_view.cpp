/*
 * Turns a grid into tiles on a stage and plays the steps of a round on them; it reads the grid but
 * doesn't change it. Show must come first, as it fills the map of tiles that the other methods
 * use. The turn and the tilt are kept in one projection, and after each change to it the tiles are
 * placed anew; the zoom is the scale of the stage. In a transfer a piece leaves its sender's list
 * at once, flies as a loose piece, and joins the receiver's list only when it lands.
 */
#include "games/sorting/hexagon_sort/board_view.h"

#include "collections/list_extensions.h"
#include "foundation/text/format.h"
#include "framework/audio_manager.h"
#include "framework/haptic.h"
#include "platform/draw/image.h"

namespace lumidor::hexagon_sort {
namespace {

using sorting::Effect;

// In seconds. Moving three pieces takes at least 3 * 0.1 + 0.2 = 0.5, and removing ten takes 10 *
// 0.1 + 0.2 = 1.2.
constexpr double delayPieceTransfer = 0.1, delayStackTransfer = 0.2, delayPieceRemove = 0.1;
constexpr float hammerAnimationDuration = 0.8f, cameraFocusDuration = 0.25f;
constexpr float cellRadius = 0.54f, touchDetectionRange = 0.6f, turnDetectionRange = 0.2f;  // board units
constexpr float secondTryLower = 0.3f;  // on the screen, when the cell at the first place isn't free
// The camera's size is half its height, and grows with the board's width. A board unit is 1.15 camera units.
constexpr float smallestSizeForFiveRows = 5.7f, smallestSize = 6.6f, largestSize = 8.4f, stageScale = 1.15f;

constexpr const char *audioPiecesMoving = "flip", *audioPieceDisappearing = "vanish", *audioHammer = "hammer";

// Halves what is left with each tenth of the time: 0.1 gives 0.5, 0.2 gives 0.75, and 1 gives
// about 0.999.
float hammerAnimationCurve(float time)
{
    return 1 - std::exp2(-10 * time);
}

void PlayPieceMovingAudio()
{
    AudioManager::Play(audioPiecesMoving, {.randomPitch = 1});
}

void PlayPieceDisappearingAudio()
{
    AudioManager::Play(audioPieceDisappearing, {.randomPitch = 1});
}

}  // namespace

BoardView::BoardView()
{
    object.With<SortingGroup>();
    stage = object.Add("Stage");
    // The pool lies on the stage, so its pieces are scaled with the tiles. Show must spare it when
    // it destroys the stage's other children.
    pool_ = stage->Add("Pieces").With<HexagonSortPool>(view_);
    effects_ = object.Add("Effects").With<sorting::SortEffects>();
}

void BoardView::Show(const Grid& grid)
{
    GameTween::CancelBelow(object);
    pool_->RemoveAllPieces();
    for (auto* child : stage->Children())
        if (child != &pool_->object) child->Destroy();
    effects_->StopAllEffects();
    tiles_.clear();
    view_ = {};
    isHammerMode_ = false;
    gridSize = {grid.width, grid.height};
    middle_ = {CoordToPosition({grid.width - 1, 0}).x / 2, float((grid.height - 1) / 2)};
    for (Vec2i cell : AllCoords(grid)) CreateTile(cell, grid.Get(cell));
    PlaceTiles();
    // Set at once, without the animation of Focus. It comes last because the zoom depends on the
    // tiles, the turn and the hammer mode, all renewed above.
    stage->SetScale(TargetZoom());
}

void BoardView::CreateTile(Vec2i cell, const HexagonSortStack& setting)
{
    // A hidden cell gets no entry in the map, so Tile() throws for it. Callers must pass cells
    // that are on the board.
    if (setting.Status == TileState::Hidden) return;
    auto& tile = stage->Add(Format("Tile{0}x{1}", cell.x, cell.y), {.size = {unit * 0.8f, unit * 0.8f}});
    tiles_[cell] = tile.With<HexagonSortTile>(view_, setting);
    tiles_[cell]->gridPos = cell;
}

// --- places -------------------------------------------------------------------------------------------

Vec3 BoardView::OnStage(Vec2i cell, int stackIndex) const
{
    return Vec3(CoordToPosition(cell) - middle_) + StackPosition(stackIndex);
}

void BoardView::PlaceTiles()
{
    for (auto& [cell, tile] : tiles_) {
        Vec2 at = view_.Project(OnStage(cell));
        tile->object.SetAt({at, at.y * 1e-4f});
    }
}

// In board units, measured in the plane of that height.
float BoardView::DistanceTo(Vec2i cell, Vec2 local, int stackIndex) const
{
    Vec2 apart = local - view_.Project(OnStage(cell, stackIndex));
    // The tilt shortens heights by its cosine, and the division undoes that: at 60 degrees, 10 up
    // the screen count as 20.
    return Vec2{apart.x, apart.y / std::cos(view_.tilt * pi / 180)}.Length() / unit;
}

std::optional<Vec2i> BoardView::CheckHitStackRaycast(Vec3 world) const
{
    Vec2 local = stage->ToLocal(world).xy();
    std::optional<Vec2i> hit;
    int highest = -1;  // what lies higher is nearer to the eye
    for (auto& [cell, tile] : tiles_) {
        // Index 0 is the cell itself, the others are pieces. Each tile is searched from its top
        // down, and only above the best hit so far: after a hit at height 3, another stack needs
        // one at 4 or more.
        for (int index = int(tile->pieces.size()); index > highest; --index) {
            if (DistanceTo(cell, local, index) > (index > 0 ? 0.46f : cellRadius)) continue;
            hit = cell;
            highest = index;
        }
    }
    return hit;
}

std::optional<Vec2i> BoardView::CheckHitStack(Vec3 world) const
{
    Vec2 local = stage->ToLocal(world).xy();
    // The second try is made only when the nearest cell is in reach, at most 0.54 + 0.6 = 1.14
    // away, but not free. A point beyond that reach ends the search at once.
    for (float lower : {0.f, secondTryLower}) {
        auto distance = [&, at = local - Vec2{0, lower * unit}](auto& entry) {
            return DistanceTo(entry.first, at, 0);
        };
        auto nearest = MinElement(tiles_, distance);
        if (distance(nearest) > cellRadius + touchDetectionRange) return {};
        if (nearest.second->IsFree()) return nearest.first;
    }
    return {};
}

bool BoardView::CheckValidPlaceToRotateStage(Vec3 world) const
{
    float y = stage->ToLocal(world).y;
    return std::ranges::any_of(tiles_, [&](auto& entry) {
        // Takes the tile's own x, so only the height counts: a touch far to the side passes if it
        // is level with some tile, within 0.74.
        return DistanceTo(entry.first, {entry.second->object.At().x, y}, 0) < cellRadius + turnDetectionRange;
    });
}

// --- turning and framing ------------------------------------------------------------------------------

float BoardView::TouchAngle(Vec3 world) const
{
    Vec2 toPivot = (stage->Position() - world).xy();
    // Straight below the middle is 0 and to its right is 90. There the angle jumps to -270, a full
    // turn less, which SetTurn folds away.
    return std::atan2(toPivot.y, toPivot.x) * 180 / pi - 90;
}

void BoardView::SetTurn(float degrees)
{
    snapping_.Cancel();
    // Folds into 0 up to 360: -30 becomes 330, and 370 becomes 10.
    view_.turn = degrees - 360 * std::floor(degrees / 360);
    PlaceTiles();
    Focus();
}

void BoardView::StopStageRotation()
{
    snapping_.Cancel();
    // The goal isn't folded, so that the board takes the short way: from 340 it goes on to 360,
    // not back to 0. The next SetTurn folds it.
    snapping_ = GameTween::Value(*this, view_.turn, std::nearbyint(view_.turn / 60) * 60, 0.2f)
                    .SetCurve(Ease::InOutSine)
                    .SetOnUpdate([this](float degrees) {
                        view_.turn = degrees;
                        PlaceTiles();
                        Focus();
                    });
}

void BoardView::SetHammerMode(bool on)
{
    if (std::exchange(isHammerMode_, on) == on) return;
    GameTween::Value(*this, view_.tilt, on ? Projection::hammerTilt : Projection::usualTilt, 0.1f)
        .SetCurve(Ease::InOutSine)
        .SetOnUpdate([this](float degrees) {
            view_.tilt = degrees;
            PlaceTiles();
        });
    // Once is enough here, since the zoom depends on the mode and the turn but not on the tilt.
    Focus();
}

// Around the corners of the grid as it is turned now, in the camera's units.
Rect BoardView::StageBounds() const
{
    Vec2i topRight = gridSize - Vec2i{1, 1};
    Vec2 lowerRight = CoordToPosition({topRight.x, 0});
    // One row less when the last column has no tile in the top row: a grid of six rows then counts
    // five, plus the allowance for a stack.
    Vec2 up{0, float(tiles_.contains(topRight) ? gridSize.y : topRight.y) + STACK_SIZE / 2};
    std::array corners{Vec2{}, up, lowerRight, lowerRight + up};
    for (Vec2& corner : corners) corner = (corner - middle_).Rotated(view_.turn) * stageScale;
    auto [left, right] = std::ranges::minmax(corners, {}, &Vec2::x);
    auto [bottom, top] = std::ranges::minmax(corners, {}, &Vec2::y);
    return {{left.x, bottom.y}, {right.x, top.y}};
}

float BoardView::TargetZoom() const
{
    float size = std::clamp(StageBounds().Size().x, gridSize.y == 5 ? smallestSizeForFiveRows : smallestSize,
                            largestSize);
    // A wider board gives a smaller scale, within the limits: a width of 9 counts as 8.4. Hammer
    // mode shrinks the board by a sixth.
    return 960 * stageScale / (size * (isHammerMode_ ? 1.2f : 1)) / unit;
}

void BoardView::Focus()
{
    GameTween::Scale(stage, TargetZoom(), cameraFocusDuration).SetCurve(Ease::OutQuad).SetReplacesSimilar();
}

// --- playing ------------------------------------------------------------------------------------------

void BoardView::LandStack(Vec2i cell, Vec3 from)
{
    HexagonSortTile& tile = Tile(cell);
    tile.Land(view_.OnBoard((stage->ToLocal(from) - tile.object.At()).xy()));
}

Routine BoardView::TransferBetweenStacks(Transfer transfer)
{
    SetActiveAllStackAmountUIs(false);
    HexagonSortTile& receiver = Tile(transfer.receiver);
    // Counted here because pieces in flight aren't in the receiver's list yet. With three there
    // and two to come, they fly to 4 and 5, and the last wait is for a size of 5.
    int height = int(receiver.pieces.size());
    for (int i = 0; i < transfer.count; ++i) {
        ReceiveTopPieceFromContainer(transfer, ++height);
        PlayPieceMovingAudio();
        co_await Seconds(delayPieceTransfer);
    }
    co_await Seconds(delayStackTransfer);
    co_await Until([&receiver, height] { return int(receiver.pieces.size()) >= height; }, 1);
}

void BoardView::ReceiveTopPieceFromContainer(const Transfer& transfer, int stackIndex)
{
    HexagonSortTile &sender = Tile(transfer.sender), &receiver = Tile(transfer.receiver);
    // Must be worked out before the piece is taken off, as the size of the list is its height.
    Vec3 start = OnStage(transfer.sender, int(sender.pieces.size())) + Vec3(sender.LeftToGlide());
    HexaPieceType type = RemoveLast(sender.pieces);
    pool_->GetPiece(type, start).FlyTo(OnStage(transfer.receiver, stackIndex), [&receiver, type] {
        receiver.pieces.push_back(type);
    });
}

Routine BoardView::RemoveSequenceCompleted(Removal removal)
{
    HexagonSortTile& tile = Tile(removal.cell);
    Haptic::LightFeedback();
    tile.SetActiveStackAmount(false);
    // Needs the colour of the top piece, so it must run before the loop, which may empty the
    // stack.
    ShowCompleteEffect(tile);
    for (int i = 0; i < removal.count; ++i) {
        RemoveTopPiece(removal.cell);
        PlayPieceDisappearingAudio();
        co_await Seconds(delayPieceRemove);
    }
    co_await Seconds(delayStackTransfer);
}

void BoardView::RemoveTopPiece(Vec2i cell)
{
    Pieces& pieces = Tile(cell).pieces;
    Vec3 at = OnStage(cell, int(pieces.size()));
    pool_->GetPiece(RemoveLast(pieces), at).Shrink();
}

void BoardView::ShowCompleteEffect(const HexagonSortTile& tile)
{
    effects_->Play(Effect::Filled, tile.object, tile.TopPosition(), ColorOf(tile.pieces.back()));
}

Routine BoardView::SwingHammerCo(Vec2i cell)
{
    // The hammer turns about the end of its handle, on the side on which there is more room.
    HexagonSortTile& tile = Tile(cell);
    float side = tile.object.At().x > 0 ? -1 : 1;
    auto& hammer =
        stage->Add("Mallet", {.at = tile.object.At().xy() + tile.TopPosition() + Vec2{196 * side, 62},
                              .pivot = {side > 0 ? 0.94f : 0.06f, 0.5f}});
    auto& picture = hammer.With<Image>("mallet");
    picture.order = Labels + 1;
    picture.flipped = side < 0;
    hammer.SetTurn(-90 * side);
    // Linear, because hammerAnimationCurve does the easing: the angle left is 90 degrees at first,
    // 45 after 0.08 seconds and under 3 halfway.
    GameTween::Value(hammer, 0, 1, hammerAnimationDuration)
        .SetCurve(Ease::Linear)
        .SetOnUpdate(
            [&hammer, side](float time) { hammer.SetTurn(-90 * side * (1 - hammerAnimationCurve(time))); });
    co_await Seconds(hammerAnimationDuration);
    OnHammer(tile);
    hammer.Destroy();
}

void BoardView::OnHammer(HexagonSortTile& tile)
{
    AudioManager::Play(audioHammer);
    // Every second piece gets an effect, so seven give four. The colours are read here, before the
    // list is cleared.
    for (int i = 0; i < int(tile.pieces.size()); i += 2)
        effects_->Play(Effect::Landing, tile.object, view_.Project(StackPosition(i)), ColorOf(tile.pieces[i]),
                       2);
    tile.pieces.clear();
    tile.UpdateStackAmount(true);
}

void BoardView::OnGrabPlaced(Vec2i cell, bool success)
{
    HexagonSortTile& tile = Tile(cell);
    if (success) tile.pieces.clear();
    tile.SetGrabbed(false);
    effects_->Play(Effect::Unlock, tile.object, {}, Palette::honey);
}

void BoardView::OpenLocks(const Grid& grid, int shownScore)
{
    for (auto& [cell, tile] : tiles_) {
        // A lock of 100 that the grid has opened stays shut while the screen says 90; a later call
        // with 100 or more opens it.
        if (tile->Status() == grid.Get(cell).Status || tile->AmountToUnlock > shownScore) continue;
        tile->Unlock([this, tile = tile] {
            effects_->Play(Effect::Unlock, tile->object, {}, Palette::honey);
            AudioManager::Play("unlock");
        });
    }
}

void BoardView::SetActiveAllStackAmountUIs(bool active)
{
    for (auto& [cell, tile] : tiles_) tile->SetActiveStackAmount(active);
}

void BoardView::ActivePossibleTiles(bool show)
{
    for (auto& [cell, tile] : tiles_) tile->ShowActiveEffect(show && !tile->pieces.empty());
}

}  // namespace lumidor::hexagon_sort
