/*
 * Follows each finger from the tile it went down on to its release. Process sorts the frame's
 * touches by phase; OnStart records and highlights a tile, OnReleased hands it to the stack
 * controller, and OnCancelled lets it go. A tile is held by one finger at most.
 */
#include "games/tiles/tile_match/view/level_touch_handler.h"

#include "collections/list_extensions.h"
#include "foundation/log/log.h"
#include "foundation/text/format.h"

namespace lumidor::tile_match {

GameLevelTouchHandler::GameLevelTouchHandler(LevelStackController& stackController)
    : stackController_(stackController), levelView_(stackController.levelView)
{}

void GameLevelTouchHandler::Process(bool inputBlocked)
{
    // Blocking lets go of held tiles, so a finger must go down anew afterwards. OnCancelled
    // removes the entry, which ends the loop.
    if (inputBlocked) {
        while (!touches_.empty()) OnCancelled(touches_.begin()->first);
        return;
    }
    for (auto& touch : Input::Touches()) {
        if (touch.phase == TouchPhase::Began) OnStart(touch);
        if (touch.phase == TouchPhase::Ended) OnReleased(touch);
        if (touch.phase == TouchPhase::Canceled) OnCancelled(touch.finger);
    }
}

Tile* GameLevelTouchHandler::TileUnder(const Touch& touch) const
{
    return levelView_.level().FindClosestAccessibleTile(
        levelView_.GetLevelPositionFromScreenPosition(touch.position));
}

void GameLevelTouchHandler::OnStart(const Touch& touch)
{
    if (touches_.contains(touch.finger)) {
        Log::Warning(Format("touch already exists for fingerId {0} cancelling", touch.finger));
        OnCancelled(touch.finger);
    }
    Tile* tile = TileUnder(touch);
    auto& whitelist = levelView_.whitelistedTiles;
    if (!tile || !(whitelist.empty() || Contains(whitelist, tile))) return;
    // The later finger takes the tile over. Lifting the earlier one then finds no entry, so the
    // tile cannot be stacked twice.
    std::erase_if(touches_, [tile](auto& other) { return other.second == tile; });
    touches_[touch.finger] = tile;
    levelView_.FindTileView(*tile).Play(TileView::Tile_Active);
    levelView_.PlaySelectedSound();
}

void GameLevelTouchHandler::OnReleased(const Touch& touch)
{
    auto held = touches_.find(touch.finger);
    if (held == touches_.end() || held->second != TileUnder(touch)) return OnCancelled(touch.finger);
    // Another finger may have filled the stack in this very frame.
    if (levelView_.level().stack.isFull()) {
        Log::Info("LevelStack is full - ignoreing click");
        return OnCancelled(touch.finger);
    }
    // The entry is taken out of the map before the tile moves.
    stackController_.PerformStacked(*touches_.extract(held).mapped());
}

// A power may have taken the tile from under the finger.
void GameLevelTouchHandler::OnCancelled(int finger)
{
    // An unknown finger yields an empty handle, and nothing happens.
    auto held = touches_.extract(finger);
    if (held && !held.mapped()->removed())
        levelView_.FindTileView(*held.mapped()).Play(TileView::Tile_Inactive);
}

}  // namespace lumidor::tile_match
