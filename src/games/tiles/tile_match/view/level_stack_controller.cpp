/*
 * Carries a picked tile from the board to its slot and clears finished triples. PerformStacked
 * changes the level first and then starts a routine that flies the picture, waits for the whole
 * triple to land, plays its end and closes the gaps. Slots are read afresh from the stack's
 * current order, so flights running side by side adapt to one another. The stacking flag marks a
 * tile that its own flight is steering.
 */
#include "games/tiles/tile_match/view/level_stack_controller.h"

#include "framework/tween/tween.h"
#include "platform/scene/time.h"

namespace lumidor::tile_match {
namespace {

constexpr float inFlight = -10;  // nearer than all layers
constexpr const char* solveTileAudioClip = "solve";

}  // namespace

LevelStackController::LevelStackController(Vec2 boardAt, Vec2 stackAt)
    : levelView(object.Add("Level", {.at = boardAt, .scale = tilePixels}).With<LevelView>()),
      stackView_(object.Add("Stack", {.at = stackAt, .scale = tilePixels}).With<LevelStackView>())
{
    object.With<SortingGroup>();
}

Vec2 LevelStackController::SlotOf(const Tile& tile) const
{
    return LevelStackView::GetSlotPosition(levelView.level().stack.IndexOf(tile));
}

void LevelStackController::UpdateTilePositions()
{
    for (auto* tile : levelView.level().stack.tiles())
        if (!tile->stacking) levelView.FindTileView(*tile).MoveToSlotPosition(SlotOf(*tile));
}

void LevelStackController::PerformStacked(Tile& tile, bool triggeredByPower, float duration)
{
    // Done before any animation, so the next pick already finds this tile in the stack. The result
    // is empty unless a triple was completed.
    Tiles solved = levelView.level().MoveToStack(tile, triggeredByPower);
    levelView.StartFinishableRoutine(PerformStackedAnimateCo(&tile, triggeredByPower, duration, solved));
}

Routine LevelStackController::PerformStackedAnimateCo(Tile* tile, bool triggeredByPower, float duration,
                                                      Tiles solved)
{
    bool playTilesSolvedAnimation = !solved.empty() && !triggeredByPower;
    co_await StackTileCo(tile, playTilesSolvedAnimation, duration);
    if (solved.empty()) co_return;
    Routine solving = SolveTilesCo(solved);
    co_await std::move(solving);
    TilesSolved();
    UpdateTilePositions();
}

Routine LevelStackController::StackTileCo(Tile* tile, bool playTilesSolvedAnimation, float duration)
{
    auto& view = levelView.FindTileView(*tile);
    // Must precede UpdateTilePositions below, which then moves the others aside and leaves this
    // tile to its flight.
    tile->stacking = true;
    view.performUpdate = false;
    view.object.tag.clear();
    view.object.SetActive(true);
    view.StopMoving();
    view.SetAccessibleState(true);
    view.Play(TileView::Tile_Fly);
    view.object.SetParent(stackView_.itemHolderChild());
    view.object.SetAt(view.object.At() + Vec3{0, 0, inFlight});
    if (playTilesSolvedAnimation) stackView_.Sparkle(view.object.At().xy());
    UpdateTilePositions();

    Vec2 slot = SlotOf(*tile);
    // A distance of 6 tiles gives 6 * 0.035 = 0.21 seconds.
    if (duration == 0) duration = Distance(view.object.At().xy(), slot) * DISTANCE_DURATION_FACTOR;
    GameTween::MoveY(view, slot.y, duration).SetLocalCoordinate();
    // Its slot changes when another tile joins the stack or a triple leaves it.
    Tween sideways;
    // Empty at first, so the first pass starts the sideways move.
    std::optional<float> headingFor;
    for (double end = Time::Now() + duration; Time::Now() < end;) {
        if (float x = SlotOf(*tile).x; x != std::exchange(headingFor, x)) {
            sideways.Cancel();
            // Gets just the time that is left: if the slot shifts 0.15 seconds into a flight of
            // 0.21, the new move takes 0.06 and still lands on time.
            sideways = GameTween::MoveX(view, x, float(end - Time::Now())).SetLocalCoordinate();
        }
        co_await NextFrame();
    }
    view.StopMoving();
    view.object.SetAt({SlotOf(*tile), view.object.At().z});
    // Cleared before the update so that this tile takes part again, and so that SolveTilesCo can
    // stop waiting for it.
    tile->stacking = false;
    UpdateTilePositions();
    OnTileStacked(*tile);
}

// The third tile may have had the shortest way.
Routine LevelStackController::SolveTilesCo(Tiles solved)
{
    co_await Until([&solved] { return std::ranges::none_of(solved, &Tile::stacking); });
    levelView.PlaySound(solveTileAudioClip);
    std::vector<RoutineHandle> solving;
    // All are started before the first is awaited, so they play together; the routine ends after
    // the last.
    for (auto* tile : solved) solving.push_back(levelView.StartRoutine(SolveTileCo(tile)));
    for (RoutineHandle each : solving) co_await each;
}

Routine LevelStackController::SolveTileCo(Tile* tile)
{
    auto& view = levelView.FindTileView(*tile);
    stackView_.Sparkle(SlotOf(*tile));
    co_await Seconds(view.Play(TileView::Tile_Solve));
    view.object.Destroy();
    // Removed last, as SlotOf needs the tile's index and its neighbours should not close up while
    // it is still seen.
    levelView.level().stack.Remove(*tile);
}

}  // namespace lumidor::tile_match
