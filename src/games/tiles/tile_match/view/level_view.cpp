/*
 * Turns a level into tile views on a board and holds back the check for its end while things still
 * move. Initialize comes first, AddTileViewsCo then builds the views and PlayCo sets the level
 * running; ClearLevel has to run before another Initialize. Changed tiles are gathered in
 * updatedTiles_ and passed on to their views one frame later. Routines given to
 * StartFinishableRoutine are counted, and CheckFinished waits until that count is back at zero and
 * the queue is empty.
 */
#include "games/tiles/tile_match/view/level_view.h"

#include "foundation/log/log.h"
#include "foundation/random_pick.h"
#include "foundation/routine_util.h"
#include "foundation/statistics.h"
#include "framework/tween/tween.h"
#include "models/popups/popup_manager.h"
#include "platform/draw/camera.h"
#include "platform/draw/screen.h"

namespace lumidor::tile_match {
namespace {

constexpr Vec2 LEVEL_CENTER{WIDTH / 2.f, HEIGHT / 2.f};
// 0.3 * 0.33 is about 0.1 s, so a layer sets off when the one before has done a third of its
// flight.
constexpr float flyInSeconds = 0.3f, secondsBetweenLayers = flyInSeconds * 0.33f;
// Picked by layer index modulo 4: layer 0 comes from above, 1 from the right, 2 from below, 3 from
// the left, and 4 from above again.
constexpr Vec2 sides[] = {{0, 1}, {1, 0}, {0, -1}, {-1, 0}};
constexpr const char* tileSelectedSounds[] = {"select1", "select2", "select3"};
constexpr const char* layerFlyInAudioClip = "layer_fly_in";

// The flag goes first, since a view ignores PerformUpdate while it is false.
void Arrive(TileView& view)
{
    view.performUpdate = true;
    view.tile.TriggerUpdated();
}

}  // namespace

LevelView::LevelView()
    : routineQueueComponent(object.With<RoutineQueueComponent>()), content_(object.Add("Content"))
{}

void LevelView::Initialize(std::unique_ptr<Level> level, const TileSetView& tileSetView)
{
    if (level_) throw std::logic_error("level already active!");
    level_ = std::move(level);
    tileSetView_ = &tileSetView;
    CalculatePositionsOffset();
    for (auto* tile : level_->remainingTiles)
        tile->OnUpdated.Add(*this, [this, tile] {
            // One routine serves a whole batch of changes. The test must come before the insert,
            // or the set would not be empty and no refresh would start.
            if (updatedTiles_.empty()) StartFinishableRoutine(RefreshTileViewsCo());
            updatedTiles_.insert(tile);
        });
}

void LevelView::ClearLevel()
{
    // Stopped routines don't reach their own decrement, so the counters are zeroed by hand below.
    // The views go before the level because they hold references to its tiles.
    StopAllRoutines();
    routineQueueComponent.Reset();
    for (auto& [tile, view] : std::exchange(tileViews_, {}))
        if (view) view->object.Destroy();
    // A leftover entry would keep the set from being empty, and the next level's changes would
    // start no refresh.
    updatedTiles_.clear();
    whitelistedTiles.clear();
    level_.reset();
    levelRunning_ = false;
    inputBlockedCounter_ = runningRoutinesCount_ = 0;
}

// --- places -------------------------------------------------------------------------------------------

void LevelView::CalculatePositionsOffset()
{
    // With x from 2 to 10 the middle is 6, and a tile there lands at 0 in content_, because
    // CalculateTileViewPosition takes LEVEL_CENTER off again.
    MinMaxInt xs, ys;
    for (auto* tile : level_->remainingTiles) {
        xs.Add(tile->x);
        ys.Add(tile->y);
    }
    offset_ = LEVEL_CENTER - Vec2i{xs.min + xs.max, ys.min + ys.max} * (0.5f / TILE_SIZE);
}

// Within a layer, tiles further right and down lie nearer.
Vec3 LevelView::CalculateTileViewPosition(const Tile& tile, int layerIndex) const
{
    constexpr float depthPerCell = 0.01f;  // the whole field stays within its layer
    // For layer 0, x 3 and y 1 the depth is -1 - 0.01 * 2 = -1.02; the same cell in layer 1 gets
    // -2.02.
    return {Vec2i{tile.x, tile.y} * (1.f / TILE_SIZE) - LEVEL_CENTER + offset_,
            -float(layerIndex + 1) - depthPerCell * float(tile.x - tile.y)};
}

Vec2 LevelView::GetLevelPositionFromScreenPosition(Vec2 screen) const
{
    Vec2 local = content_.ToLocal(Camera::Main()->ScreenToWorld(screen)).xy();
    return (local - offset_ + LEVEL_CENTER) * TILE_SIZE + Vec2{1, 1};
}

// --- the tiles' views ---------------------------------------------------------------------------------

void LevelView::AddTileView(Tile& tile)
{
    Place place{.at = CalculateTileViewPosition(tile, tile.layer()->index), .active = false};
    tileViews_[&tile] = content_.Add(tile.name, place).With<TileView>(tile, *tileSetView_);
}

void LevelView::DeleteAllTileViews()
{
    content_.DeleteAllChildren();
}

// Views start inactive and are switched on layer by layer. Without animate no wait is reached and
// they arrive at once; with it, a view arrives when its flight ends.
Routine LevelView::AddTileViewsCo(bool animate)
{
    for (auto* tile : level_->remainingTiles) AddTileView(*tile);
    if (animate) co_await NextFrame();
    for (auto& layer : level_->layers) {
        for (auto* tile : layer.allTiles) {
            auto& view = FindTileView(*tile);
            view.object.SetActive(true);
            if (animate)
                FlyIn(view, layer.index % int(std::size(sides)));
            else
                Arrive(view);
        }
        if (!animate) continue;
        PlaySound(layerFlyInAudioClip);
        co_await Seconds(secondsBetweenLayers);
    }
}

void LevelView::FlyIn(TileView& view, int side)
{
    Vec3 targetPosition = view.object.At();
    // The start is moved out by half the canvas in tile units plus half the field: a canvas 1400
    // wide adds 1400 / 280 = 5 units.
    view.object.SetAt(targetPosition +
                      sides[side] * (Screen::CanvasSize() / (2 * tilePixels) + LEVEL_CENTER));
    GameTween::Move(view, targetPosition, flyInSeconds)
        .SetLocalCoordinate()
        .SetCurve(Ease::OutCubic)
        .SetOnComplete([&view] { Arrive(view); });
}

// A tile reports a change while the level is still being validated, so its view reads it a frame later.
Routine LevelView::RefreshTileViewsCo()
{
    co_await NextFrame();
    // Taking the set out leaves it empty, so a change reported from here on begins a new batch.
    auto tiles = std::exchange(updatedTiles_, {});
    for (auto* tile : tiles)
        if (auto view = tileViews_[tile]) view->PerformUpdate();
}

// --- playing ------------------------------------------------------------------------------------------

Routine LevelView::PlayCo()
{
    if (std::exchange(levelRunning_, true)) {
        Log::Warning("LevelView: level already running!");
        co_return;
    }
    BlockInput();
    co_await NextFrame();
    UnblockInput();
    level_->state = Level::State::Running;
    OnPlay();
}

void LevelView::Continue()
{
    // The count drops to zero whoever was blocking. A caller that holds a block, as ContinueCo
    // does, must not call UnblockInput afterwards, since -1 throws.
    level_->Continue();
    inputBlockedCounter_ = 0;
}

void LevelView::UnblockInput()
{
    if (--inputBlockedCounter_ < 0) throw std::logic_error("UnblockInput called without BlockInput first!");
}

bool LevelView::inputBlocked() const
{
    auto& popups = PopupManager::Instance();
    return inputBlockedCounter_ >= 1 || level_->stack.isFull() || popups.HasOpenPopups() ||
           popups.HasQueuedPopups();
}

void LevelView::StartFinishableRoutine(Routine routine)
{
    StartRoutine(StartFinishableRoutineCo(std::move(routine)));
}

Routine LevelView::StartFinishableRoutineCo(Routine routine)
{
    ++runningRoutinesCount_;
    Routine guarded = RoutineUtil::Try(std::move(routine));
    co_await std::move(guarded);
    // Two overlapping routines bring the count to 2; the first to end leaves 1 and checks nothing,
    // the second reaches 0 and checks if the queue is empty.
    if (--runningRoutinesCount_ == 0 && routineQueueComponent.IsRoutineQueueEmpty()) level_->CheckFinished();
}

void LevelView::PlaySound(const AudioClipWithVolume& clip) const
{
    if (!isSilent) AudioManager::Play(clip);
}

void LevelView::PlaySelectedSound() const
{
    PlaySound(GetRandomElement(tileSelectedSounds, Random::Effects()));
}

}  // namespace lumidor::tile_match
