// The board on the screen: it shows a grid, plays the steps of a round, and can be turned about its middle.
#pragma once
#include <map>

#include "framework/tween/tween.h"
#include "games/sorting/hexagon_sort/loose_piece.h"
#include "games/sorting/hexagon_sort/round.h"
#include "games/sorting/hexagon_sort/tile.h"
#include "games/sorting/shared/effects.h"

namespace lumidor::hexagon_sort {

class BoardView : public Component {
public:
    BoardView();

    void Show(const Grid& grid);
    HexagonSortTile& Tile(Vec2i cell) const { return *tiles_.at(cell); }
    const Projection& View() const { return view_; }
    float Zoom() const { return stage->Scale().x; }
    float WorldScale() const { return stage->World().Scale().x; }

    // --- what lies at a point of the world ----------------------------------------------------------
    std::optional<Vec2i> CheckHitStackRaycast(Vec3 world) const;  // the cell, or the stack on it
    std::optional<Vec2i> CheckHitStack(Vec3 world) const;         // the free cell nearby
    bool CheckValidPlaceToRotateStage(Vec3 world) const;          // beside the board or on it

    // --- turning, in degrees ------------------------------------------------------------------------
    float TouchAngle(Vec3 world) const;
    void SetTurn(float degrees);
    void StopStageRotation();  // to the nearest sixth of a turn
    void SetHammerMode(bool on);

    // --- playing ------------------------------------------------------------------------------------
    void LandStack(Vec2i cell, Vec3 from);  // a point of the world
    Routine TransferBetweenStacks(Transfer transfer);
    Routine RemoveSequenceCompleted(Removal removal);
    Routine SwingHammerCo(Vec2i cell);  // and empties the cell
    // Those that the grid no longer has. It is ahead of the score on the screen, which some wait for.
    void OpenLocks(const Grid& grid, int shownScore);
    void OnGrabbed(Vec2i cell) { Tile(cell).SetGrabbed(true); }
    void OnGrabPlaced(Vec2i cell, bool success);  // the cell is empty now, or has its stack back
    void SetActiveAllStackAmountUIs(bool active);
    void ActivePossibleTiles(bool show);

private:
    Vec3 OnStage(Vec2i cell, int stackIndex = 0) const;
    float DistanceTo(Vec2i cell, Vec2 local, int stackIndex) const;
    Rect StageBounds() const;
    float TargetZoom() const;
    void Focus();
    void PlaceTiles();
    void CreateTile(Vec2i cell, const HexagonSortStack& setting);
    void ReceiveTopPieceFromContainer(const Transfer& transfer, int stackIndex);
    void RemoveTopPiece(Vec2i cell);
    void ShowCompleteEffect(const HexagonSortTile& tile);
    void OnHammer(HexagonSortTile& tile);

    Projection view_;
    Vec2i gridSize;
    Vec2 middle_;  // of the grid, in board units
    bool isHammerMode_ = false;
    std::map<Vec2i, Ref<HexagonSortTile>> tiles_;
    Ref<SceneObject> stage;
    Ref<HexagonSortPool> pool_;
    Ref<sorting::SortEffects> effects_;
    Tween snapping_;
};

}  // namespace lumidor::hexagon_sort
