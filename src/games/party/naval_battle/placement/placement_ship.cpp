/*
 * Carries one ship between tray and board and keeps its pose, its flags and the board's record in
 * step. A press holds the piece, enough travel makes it a drag, and letting go drops it or, after
 * a tap, turns it. Dropping, turning and landing from PlaceInCell all end in PlaceShip, which
 * gives the ship to the board or leaves it loose. Drag and PlaceShip take the ship off the board
 * before they validate, so that it isn't in its own way. The editor hears of the changes, since
 * they affect the other pieces too.
 */
#include "games/party/naval_battle/placement/placement_ship.h"

#include "games/party/naval_battle/placement/fleet_editor.h"

namespace lumidor::naval_battle {
namespace {

constexpr float distanceToDrag = 0.02f;  // less than a cell, or a short drag would turn the ship
constexpr Tint overlappingShipElementColor = Palette::white.WithAlpha(0.5f);

int CellOffset(ShipKind kind)
{
    // Integer division: 5 gives 2, 4 gives 1 and 2 gives 0.
    return (kind.size - 1) / 2;
}

// Centres the ship on its slot: in the tray it shrinks towards its stern.
Vec2 PivotInTray(ShipKind kind, Vec2 slot)
{
    bool evenSize = kind.size % 2 == 0;
    return slot + Vec2{evenSize ? -0.5f * PieceView::standbySize : 1 - PieceView::standbySize, 0};
}

}  // namespace

BattleshipPlacementShip::BattleshipPlacementShip(FleetEditor& editor, ShipKind kind, Vec2 slot,
                                                 int startRotation)
    : referenceShip(kind),
      view(object.With<PieceView>(kind, CellOffset(kind), editor.view.Pitch(),
                                  GetPlayerShipColor(editor.view.Owner()))),
      editor_(editor),
      cellOffset_(CellOffset(kind)),
      startPosition_(PivotInTray(kind, slot)),
      startRotation_(startRotation)
{
    // isPlaced_ is still false, so the RemoveShip inside returns at once and leaves board and
    // editor alone during construction.
    ResetPlacement();
}

// --- where it is ------------------------------------------------------------------------------------

std::optional<Vec2i> BattleshipPlacementShip::GetCellAtPosition() const
{
    return editor_.board.GetCellAt(Anchor());
}

std::optional<Vec2i> BattleshipPlacementShip::GetCellAtLastPosition() const
{
    return editor_.board.GetCellAt(Anchor() + LastCellPositionOffset());
}

std::vector<Vec2i> BattleshipPlacementShip::CellsBelow() const
{
    std::vector<Vec2i> cells;
    // Cells off the board are left out, so the list can be shorter than the ship, or empty.
    for (Vec2i step : Footprint(RotatedSize(), {}))
        if (auto cell = editor_.board.GetCellAt(Anchor() + Vec2(step))) cells.push_back(*cell);
    return cells;
}

bool BattleshipPlacementShip::Validate() const
{
    return editor_.board.ValidatePlacementPosition(RotatedSize(), Anchor());
}

Vec2 BattleshipPlacementShip::TryToPlaceInsideBoard(Vec2 anchor) const
{
    auto fit = [](float first, float toLast, int count) {
        // toLast leads from the anchor to the last cell along one axis. With 9 columns, a value of
        // 3 lets the anchor go from 0 to 5, and -3 from 3 to 8. The ship mustn't be longer than
        // the side, because std::clamp needs a lower bound that isn't above the upper one.
        return std::clamp(first, std::max(0.f, -toLast), float(count - 1) - std::max(0.f, toLast));
    };
    Vec2 toLast = LastCellPositionOffset();
    Vec2i size = editor_.board.BoardSize();
    return {fit(anchor.x, toLast.x, size.x), fit(anchor.y, toLast.y, size.y)};
}

// Looks up to half the ship's signed extent to each side, so not along a ship that points left or down.
Vec2 BattleshipPlacementShip::TryToPlaceInValidCell(Vec2 anchor) const
{
    Vec2i size = RotatedSize();
    auto isValid = [&](Vec2 point) { return editor_.board.ValidatePlacementPosition(size, point); };
    if (isValid(anchor)) return anchor;
    for (Vec2i step : {Vec2i{1, 0}, Vec2i{-1, 0}, Vec2i{0, 1}, Vec2i{0, -1}}) {
        // A signed size of 4 allows 1 or 2 steps; -4 gives -3 / 2 = -1, and the loop doesn't run.
        int reach = ((step.x != 0 ? size.x : size.y) + 1) / 2;
        for (int k = 1; k <= reach; ++k)
            if (Vec2 point = anchor + Vec2(step * k); isValid(point)) return point;
    }
    return anchor;
}

void BattleshipPlacementShip::MoveAnchorTo(Vec2 anchor)
{
    pivot_ = anchor - PositionOffset();
    view.SetPose(editor_.view.PlaceOf(pivot_), rotation_);
}

// --- the finger -------------------------------------------------------------------------------------

bool BattleshipPlacementShip::OnPress()
{
    if (isHeld_ || !editor_.canTap()) return false;
    // A piece in flight lands first. Its callback may place it and set isInsideBoard_, so this has
    // to come before the flags are set for the new hold.
    view.CancelPositionTween(true);
    isHeld_ = true;
    isInsideBoard_ = false;
    view.AnimateScale(1);
    return true;
}

void BattleshipPlacementShip::OnHold(Vec2 finger, float travelled)
{
    if (!isHeld_) return;
    isInsideBoard_ |= editor_.board.GetCellAt(finger).has_value();
    // The path is summed, so moving to and fro counts too, and a drag never turns back into a tap.
    if (!isDragging_ && travelled > distanceToDrag) {
        isDragging_ = true;
        editor_.playAudioRandomPitch(BattleshipAudio::DragShip);
        editor_.PlaceEmptyShips();
    }
    if (isDragging_) Drag(finger);
}

void BattleshipPlacementShip::Drag(Vec2 finger)
{
    RemoveShip();
    // The finger sets the pivot, wherever the piece was touched; the offset leads from there to
    // the anchor.
    Vec2 anchor = finger + PositionOffset();
    MoveAnchorTo(isInsideBoard_ ? TryToPlaceInsideBoard(anchor) : anchor);
    SetColorValidation();
    editor_.Refresh();
}

void BattleshipPlacementShip::OnRelease()
{
    // ResetPlacement can clear isHeld_ while the finger is still down; the release then turns
    // nothing.
    if (isHeld_ && !isDragging_ && TouchesBoard() && editor_.canTap()) {
        Rotate();
        editor_.playAudioRandomPitch(BattleshipAudio::RotateShip);
    }
    CancelDrag();
}

void BattleshipPlacementShip::CancelDrag()
{
    if (!std::exchange(isHeld_, false)) return;
    // Cleared before Drop, because SetPlacedShip and UpdateSortingOrder treat a dragged piece
    // differently.
    if (std::exchange(isDragging_, false))
        Drop();
    else if (!TouchesBoard())
        view.AnimateScale(PieceView::standbySize);
}

void BattleshipPlacementShip::Drop()
{
    if (TouchesBoard())
        PlaceShip(true);
    else
        ResetPlacement();
    editor_.Settle();
}

// --- placing ----------------------------------------------------------------------------------------

void BattleshipPlacementShip::RemoveShip()
{
    // Clearing the flag first makes a repeated call harmless, so callers needn't ask whether the
    // piece is placed.
    if (!std::exchange(isPlaced_, false)) return;
    editor_.board.RemoveShip(referenceShip.id);
    editor_.AddEmptyShip(*this);
}

void BattleshipPlacementShip::PlaceShip(bool playAudio)
{
    RemoveShip();
    auto anchor = GetCellAtPosition();
    // Relies on a valid position having its anchor on the board, as *anchor is read without a
    // check of its own.
    if (Validate())
        SetPlacedShip(editor_.board.PlaceShip(referenceShip, *anchor, rotation_), false, playAudio);
    else if (anchor)
        LieLoose(*anchor);
    else if (auto lastCell = GetCellAtLastPosition())
        PlaceShipEmpty(*lastCell);
}

// Only its bow has reached the board.
void BattleshipPlacementShip::PlaceShipEmpty(Vec2i lastCell)
{
    // Steps back from the bow: for a ship of 4 pointing right with its last cell in column 0, the
    // anchor is in column -3, off the board.
    LieLoose(Vec2(lastCell) - LastCellPositionOffset());
    editor_.playAudioRandomPitch(BattleshipAudio::PlaceShip);
}

void BattleshipPlacementShip::LieLoose(Vec2 anchor)
{
    MoveAnchorTo(anchor);
    view.ShowOnBoard();
    SetColorPlaced();
    editor_.AddEmptyShip(*this);
}

void BattleshipPlacementShip::SetPlacedShip(const BattleshipShip& ship, bool animated, bool playAudio)
{
    if (std::exchange(isDragging_, false)) isHeld_ = false;  // dealt at random, it leaves the finger
    isPlaced_ = true;
    rotation_ = ship.Rotation();
    // Comes after rotation_, which PositionOffset reads. Place and flags hold from here on, even
    // if the picture arrives later.
    pivot_ = Vec2(ship.Anchor()) - PositionOffset();
    view.StopIdleRotation();
    editor_.RemoveEmptyShip(*this);

    auto finish = [this, playAudio] {
        MoveAnchorTo(Anchor());
        view.ShowOnBoard();
        SetColorPlaced();
        if (playAudio) editor_.playAudioRandomPitch(BattleshipAudio::PlaceShip);
        editor_.SetShipsRotationElementColor();
        editor_.UpdateShipsSorting();
    };
    if (!animated) return finish();
    view.AnimateRotation(rotation_);
    view.AnimateScale(1);
    view.AnimatePlacement(editor_.view.PlaceOf(pivot_), finish);
}

void BattleshipPlacementShip::PlaceInCell(Vec2i cell)
{
    // The cell is meant for the pivot. The search comes first; if it finds no room, the clamp
    // still brings the whole ship onto the board. Landing validates again through Drop, as the
    // board may have changed during the flight.
    Vec2 anchor = TryToPlaceInsideBoard(TryToPlaceInValidCell(Vec2(cell) + PositionOffset()));
    view.AnimateScale(1);
    view.AnimatePlacement(editor_.view.PlaceOf(anchor - PositionOffset()), [this, anchor] {
        isInsideBoard_ = true;
        MoveAnchorTo(anchor);
        Drop();
    });
}

void BattleshipPlacementShip::Rotate()
{
    RemoveShip();
    // 270 becomes 0. The pivot stays and the anchor swings round it; near an edge the clamp then
    // shifts the ship inwards.
    rotation_ = (rotation_ + 90) % 360;
    isInsideBoard_ = true;
    MoveAnchorTo(TryToPlaceInsideBoard(Anchor()));
    PlaceShip(false);
    editor_.Settle();
}

void BattleshipPlacementShip::ResetPlacement()
{
    RemoveShip();
    isHeld_ = isDragging_ = isInsideBoard_ = false;
    rotation_ = startRotation_;
    // Also ends a flight without its callback, so the piece can't land on the board afterwards.
    MoveAnchorTo(startPosition_ + PositionOffset());
    view.ShowInTray();
}

// --- its look among the others ----------------------------------------------------------------------

void BattleshipPlacementShip::SetColorValidation()
{
    if (isInsideBoard_) view.SetOverlapping(!Validate());
}

void BattleshipPlacementShip::UpdateSortingOrder(int looseIndex)
{
    // Placed pieces are at 51, loose ones start at 52, and a dragged or flying one is at 61.
    int above = isDragging_ || view.IsMoving() ? 10 : isPlaced_ ? 0 : 1 + looseIndex;
    view.SetSortingOrder(PieceView::baseSortingOrder + above);
}

void BattleshipPlacementShip::SetRotationElementColor()
{
    auto& handles = view.EditElements();
    if (isDragging_ || !isPlaced_)
        return handles.SetRotationElementColor(Palette::white.WithAlpha(isDragging_ ? 0 : 1));

    auto colorAt = [&](Vec3 arrow) {
        auto cell = editor_.board.GetCellAt(editor_.view.PointAt(arrow));
        // An arrow over an occupied cell turns half transparent; one that points off the board has
        // no cell to ask and stays white.
        return cell && !editor_.board.Cell(*cell).isEmpty ? overlappingShipElementColor : Palette::white;
    };
    handles.SetArrowColorUp(colorAt(handles.GetArrowUpPosition()));
    handles.SetArrowColorDown(colorAt(handles.GetArrowDownPosition()));
}

}  // namespace lumidor::naval_battle
