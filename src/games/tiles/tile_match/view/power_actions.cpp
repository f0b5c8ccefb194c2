/*
 * Carries out the back, complete and reshuffle powers and the continuation of a lost level. The
 * Perform functions test whether they can act and answer at once. Putting a tile back, reshuffling
 * and continuing then go on as finishable routines of the level view, so the level isn't judged
 * before they end. These routines keep pointers, so what they point to must outlive them.
 */
#include "games/tiles/tile_match/view/power_actions.h"

#include "foundation/log/log.h"
#include "framework/tween/tween.h"

namespace lumidor::tile_match {
namespace {

// The time PutBackCo would take for 10 units, here given to each chosen tile whatever its
// distance.
constexpr float secondsToComplete = 10 * LevelStackController::DISTANCE_DURATION_FACTOR;
constexpr float secondsBeforeContinuing = 0.5f;

Routine PutBackCo(LevelView* levelView, Tile* tile, int layerIndex)
{
    auto& view = levelView->FindTileView(*tile);
    tile->stacking = true;
    view.StopMoving();
    // Comes before At() is read, so that start and target are both in the content's coordinates
    // and the distance fits.
    view.object.SetParent(levelView->contentChild());
    Vec3 targetPosition = levelView->CalculateTileViewPosition(*tile, layerIndex);
    float duration =
        Distance(view.object.At().xy(), targetPosition.xy()) * LevelStackController::DISTANCE_DURATION_FACTOR;
    GameTween::Move(view, targetPosition.xy(), duration).SetLocalCoordinate();
    co_await Seconds(duration);

    // The level gets the tile back after the flight, and the update goes out last, so that views
    // refresh with the tile on its layer.
    levelView->level().PutBack(*tile, layerIndex);
    tile->stacking = false;
    view.StopMoving();
    // The tween moved x and y alone; this also sets the depth that belongs to the layer.
    view.object.SetAt(targetPosition);
    view.performUpdate = true;
    tile->TriggerUpdated();
}

Routine ReshuffleCo(LevelView* levelView, LevelInitializer* levelInitializer)
{
    levelView->BlockInput();
    // The board's old views go before the tiles are reshuffled; AddTileViewsCo then builds new
    // ones from the remaining tiles.
    levelView->DeleteAllTileViews();
    levelInitializer->Reshuffle();
    co_await levelView->AddTileViewsCo(true);
    levelView->UnblockInput();
}

Routine ContinueCo(LevelStackController* stackController)
{
    stackController->levelView.BlockInput();
    co_await Seconds(secondsBeforeContinuing);
    CompletePowerController::PerformComplete(*stackController);
    // This also lifts the block taken above, so no UnblockInput follows.
    stackController->levelView.Continue();
}

}  // namespace

bool BackPowerController::PerformBack(LevelStackController& stackController)
{
    auto& levelView = stackController.levelView;
    if (levelView.level().stack.isEmpty()) return false;
    auto entry = levelView.level().stack.RemoveLastEntry();
    if (!entry) {
        Log::Warning(
            "BackPowerController.PerformBack() - entry null despite isEmpty being false... so doing nothing "
            "and returning false!");
        return false;
    }
    // The entry has left the stack by now, so the positions are worked out without it.
    stackController.UpdateTilePositions();
    levelView.StartFinishableRoutine(PutBackCo(&levelView, entry->tile, entry->originalLayerIndex));
    return true;
}

// Neither this nor the reshuffle could count on a tile that is on its way back to the board.
bool CompletePowerController::PerformComplete(LevelStackController& stackController)
{
    auto& level = stackController.levelView.level();
    if (level.IsTileReturning()) return false;
    Tiles tiles = level.ChooseTilesToComplete();
    for (auto* tile : tiles) stackController.PerformStacked(*tile, true, secondsToComplete);
    return !tiles.empty();
}

bool ReshufflePowerController::PerformReshuffle(LevelView& levelView, LevelInitializer& levelInitializer)
{
    if (levelView.level().remainingTiles.empty() || levelView.level().IsTileReturning()) return false;
    levelView.StartFinishableRoutine(ReshuffleCo(&levelView, &levelInitializer));
    return true;
}

void CompletePowerController::Continue(LevelStackController& stackController)
{
    stackController.levelView.StartFinishableRoutine(ContinueCo(&stackController));
}

}  // namespace lumidor::tile_match
