#include "games/tiles/tile_match/view/power_actions.h"

namespace lumidor::tile_match {
namespace {

constexpr float secondsToComplete = 10 * LevelStackController::DISTANCE_DURATION_FACTOR;
constexpr float secondsBeforeContinuing = 0.5f;

Routine ReshuffleCo(LevelView* levelView, LevelInitializer* levelInitializer)
{
    levelView->BlockInput();
    levelView->DeleteAllTileViews();
    levelInitializer->Reshuffle();
    co_await levelView->AddTileViewsCo(true);
    levelView->UnblockInput();
}

Routine ContinueCo(LevelStackController* stackController)
{
    stackController->levelView.BlockInput();
    co_await Seconds(secondsBeforeContinuing);
    PerformComplete(*stackController);
    stackController->levelView.Continue();
}

}  // namespace

// Neither power could count on a tile that is on its way back to the board.
bool PerformComplete(LevelStackController& stackController)
{
    auto& level = stackController.levelView.level();
    if (level.IsTileReturning()) return false;
    Tiles tiles = level.ChooseTilesToComplete();
    for (auto* tile : tiles) stackController.PerformStacked(*tile, true, secondsToComplete);
    return !tiles.empty();
}

bool PerformReshuffle(LevelView& levelView, LevelInitializer& levelInitializer)
{
    if (levelView.level().remainingTiles.empty() || levelView.level().IsTileReturning()) return false;
    levelView.StartFinishableRoutine(ReshuffleCo(&levelView, &levelInitializer));
    return true;
}

void ContinueLostLevel(LevelStackController& stackController)
{
    stackController.levelView.StartFinishableRoutine(ContinueCo(&stackController));
}

}  // namespace lumidor::tile_match
