// Shows the board and what happens on it, and finds the square on which a dragged block would land.
#pragma once
#include <map>

#include "framework/effect_pool.h"
#include "games/blocks/block_burst/model/grid.h"
#include "games/blocks/block_burst/view/grid_cell_controller.h"
#include "games/blocks/block_burst/view/grid_fx_controller.h"

namespace lumidor {
class Shaker;
}  // namespace lumidor

namespace lumidor::block_burst {

class GridController : public Component {
public:
    float MaxDistanceAllowed = 1.5f;  // from a block to the farthest square that still takes it
    const char* lineCompleteSound = nullptr;

    GridController();
    void Initialize(BlockBurstGrid& grid);  // follows it from now on

    static Vec2i GetGridPositionForWorldPosition(Vec2 position);
    static Vec2 CenterOf(Vec2i gridPosition);

    // The square under the block's anchor, or the nearest where it fits. Previews the lines it would fill.
    std::optional<Vec2i> CanDropBlockAt(Vec2 position, const BlockBurstBlock& block);
    void CancelAllFX() { SetOrHideRowOrColCanCompleteFX({}, 0); }

    void SetHammerMode(bool active);
    void PlayFXForCell(const BlockBurstGridCell& cell);

    // At the end of a game all squares pop, and each gives points.
    int PointsAtEnd() const { return int(grid_->GridCells().size()) * GridCellController::pointsAtEnd; }
    float SecondsOfGameEnd() const;
    Routine AnimateGameEnd(std::function<void(int pointsToCome)> onBlockDestroyed);

private:
    using LineFXs = std::array<Ref<GridFXController>, boardSize>;

    std::vector<Vec2i> AltPositionsByDistance(Vec2 position) const;
    void SetOrHideRowOrColCanCompleteFX(const Lines& lines, int colorIndex);
    void CheckForRowColCompleteHaptic(const Lines& lines);
    void HandleClear();
    void HandleCellAdded(const BlockBurstGridCell& cell);
    void HandleCellsToDestroy(const Cells& cells);
    void HandleLinesComplete(const Drop& drop, const BlockBurstBlock& block);
    void ShakeCamera();

    const BlockBurstGrid* grid_ = nullptr;
    Ref<Shaker> shaker_;
    Ref<SceneObject> cellsHolder_;
    std::map<Vec2i, Ref<GridCellController>> gridCells_;
    LineFXs rowFXs_, colFXs_;
    ParticleSystemPool hammeringFXsPool_;
    Lines hapticsPerformed_;
    double shakingUntil_ = 0;
};

}  // namespace lumidor::block_burst
