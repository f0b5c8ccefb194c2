// Shows a level and counts its running animations. When the last one ends it checks for a win or a loss.
#pragma once
#include "framework/audio_manager.h"
#include "games/tiles/tile_match/view/tile_view.h"
#include "models/routine_queue.h"

namespace lumidor::tile_match {

class LevelView : public Component {
public:
    RoutineQueueComponent& routineQueueComponent;  // the level isn't finished while a routine waits in it
    Event<> OnPlay;
    Tiles whitelistedTiles;  // unless it is empty, only these can be picked
    bool isSilent = false;

    LevelView();  // on an object that is scaled to tiles

    void Initialize(std::unique_ptr<Level> level, const TileSetView& tileSetView);
    void ClearLevel();  // also stops its animations; then another one can be shown
    Level& level() const { return *level_; }
    Routine AddTileViewsCo(bool animate);  // the layers fly in one after the other
    Routine PlayCo();
    void Continue();  // after it was lost

    TileView& FindTileView(const Tile& tile) const { return *tileViews_.at(&tile); }  // in the stack too
    void DeleteAllTileViews();                                                        // of the board
    SceneObject& contentChild() const { return content_; }
    Vec3 CalculateTileViewPosition(const Tile& tile, int layerIndex) const;
    Vec2 GetLevelPositionFromScreenPosition(Vec2 screen) const;  // in fine cells

    void BlockInput() { ++inputBlockedCounter_; }
    void UnblockInput();
    bool inputBlocked() const;

    // The level isn't finished while one of these runs.
    void StartFinishableRoutine(Routine routine);
    Routine StartFinishableRoutineCo(Routine routine);
    void PlaySound(const AudioClipWithVolume& clip) const;
    void PlaySelectedSound() const;

private:
    void CalculatePositionsOffset();
    void AddTileView(Tile& tile);
    void FlyIn(TileView& view, int side);
    Routine RefreshTileViewsCo();

    SceneObject& content_;
    std::unique_ptr<Level> level_;
    const TileSetView* tileSetView_ = nullptr;
    Vec2 offset_;
    std::map<const Tile*, Ref<TileView>> tileViews_;
    std::set<const Tile*> updatedTiles_;  // their views follow in the next frame
    bool levelRunning_ = false;
    int inputBlockedCounter_ = 0, runningRoutinesCount_ = 0;
};

}  // namespace lumidor::tile_match
