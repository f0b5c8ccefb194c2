// A ship while its fleet is being placed: it waits in the tray, is dragged onto the board and turned by a
// tap.
//
// A piece that fits is *placed*, and the board knows its ship. One that lies on the board without fitting is
// *loose*, and is placed as soon as there is room. Points are in columns and rows of the board; the piece is
// held and turned by its pivot, the middle cell or the one before the middle.
#pragma once
#include "games/party/naval_battle/board.h"
#include "games/party/naval_battle/placement/piece_view.h"

namespace lumidor::naval_battle {

class FleetEditor;

class BattleshipPlacementShip : public Component {
public:
    const ShipKind referenceShip;
    PieceView& view;

    // `slot` is the middle of its place in the tray.
    BattleshipPlacementShip(FleetEditor& editor, ShipKind kind, Vec2 slot, int startRotation);

    bool IsPlaced() const { return isPlaced_; }
    bool IsHeld() const { return isHeld_; }
    bool IsDragging() const { return isDragging_; }
    bool IsInsideBoard() const { return isInsideBoard_; }
    Vec2 Pivot() const { return pivot_; }
    std::vector<Vec2i> CellsBelow() const;

    // --- the finger -----------------------------------------------------------------------------------
    bool OnPress();                             // false when the piece can't be taken now
    void OnHold(Vec2 finger, float travelled);  // in each frame; `travelled` in shares of the screen
    void OnRelease();
    void CancelDrag();  // lets go: a dragged piece drops, and one that is only held doesn't turn

    // --- placing --------------------------------------------------------------------------------------
    void PlaceShip(bool playAudio);  // where it is, or leaves it loose there
    void PlaceInCell(Vec2i cell);    // flies there, or to a place close by where it fits
    void SetPlacedShip(const BattleshipShip& ship, bool animated,
                       bool playAudio);  // the board has it already
    void Rotate();
    void ResetPlacement();  // back to the tray

    void UpdateSortingOrder(int looseIndex);
    void SetRotationElementColor();

private:
    Vec2 PositionOffset() const { return Direction(rotation_) * -float(cellOffset_); }  // pivot to anchor
    Vec2 LastCellPositionOffset() const { return Direction(rotation_) * float(referenceShip.size - 1); }
    Vec2 Anchor() const { return pivot_ + PositionOffset(); }
    Vec2i RotatedSize() const { return VectorSize(referenceShip.size, rotation_); }
    std::optional<Vec2i> GetCellAtPosition() const;
    std::optional<Vec2i> GetCellAtLastPosition() const;
    bool TouchesBoard() const { return GetCellAtPosition() || GetCellAtLastPosition(); }
    bool Validate() const;
    Vec2 TryToPlaceInsideBoard(Vec2 anchor) const;
    Vec2 TryToPlaceInValidCell(Vec2 anchor) const;

    void SetColorValidation();
    void SetColorPlaced() { view.SetOverlapping(!isPlaced_); }
    void MoveAnchorTo(Vec2 anchor);
    void Drag(Vec2 finger);
    void Drop();
    void RemoveShip();
    void PlaceShipEmpty(Vec2i lastCell);
    void LieLoose(Vec2 anchor);

    FleetEditor& editor_;
    int cellOffset_;  // cells from the anchor to the pivot
    Vec2 startPosition_, pivot_;
    int startRotation_, rotation_ = 0;
    bool isPlaced_ = false, isHeld_ = false, isDragging_ = false;
    bool isInsideBoard_ = false;  // the finger has been over the board, which the piece then cannot leave
};

}  // namespace lumidor::naval_battle
