/*
 * Handles the pieces of one board as a group, whether they are placed by a tap, by a random deal
 * or after a drag. The board decides what fits, and emptyPlacedShips_ keeps the loose pieces in
 * their drawing order. Refresh works out colours and order from the present state, and onChanged
 * lets the owner see whether the fleet is complete.
 */
#include "games/party/naval_battle/placement/fleet_editor.h"

#include "games/party/naval_battle/placement/piece_touch.h"

namespace lumidor::naval_battle {
namespace {

constexpr Tint validCellColor = Palette::honey, invalidCellColor = Palette::coral;

}  // namespace

FleetEditor::Piece& FleetEditor::AddPiece(ShipKind kind, Vec2 slot, int startRotation)
{
    auto& piece = object.Add(Format("Ship{0}", kind.id), {.active = false})
                      .With<Piece>(*this, kind, slot, startRotation);
    piece.object.With<PieceTouch>(piece, view);
    pieces_.push_back(&piece);
    return piece;
}

bool FleetEditor::IsPlacingAShip() const
{
    return std::ranges::any_of(pieces_,
                               [](auto* piece) { return piece->IsHeld() || piece->view.IsMoving(); });
}

void FleetEditor::PlaceNextShipIn(Vec2i cell)
{
    // While a piece is held or still moving, the tap is dropped. Once all are placed, a tap
    // changes nothing.
    if (IsPlacingAShip() || !board.ValidatePosition(cell)) return;
    auto next = std::ranges::find_if_not(pieces_, &Piece::IsPlaced);
    if (next != pieces_.end()) (*next)->PlaceInCell(cell);
}

void FleetEditor::ClearPlacedShips()
{
    for (auto* piece : pieces_) piece->ResetPlacement();
    Refresh();
}

void FleetEditor::CancelDrags()
{
    for (auto* piece : pieces_) piece->CancelDrag();
}

void FleetEditor::Close()
{
    CancelDrags();
    for (auto* piece : pieces_) piece->view.CancelPositionTween(false);
    object.SetActive(false);
    view.SetInteractable(false);
    view.ResetCellsColor();
}

// --- at random --------------------------------------------------------------------------------------

std::vector<FleetEditor::Piece*> FleetEditor::LargestFirst() const
{
    auto pieces = pieces_;
    // Large ships are harder to fit once the board fills up. The sort works on a copy and is
    // stable, so sizes 2, 3, 3 become 3, 3, 2 with the equal ones in tray order.
    std::ranges::stable_sort(pieces, std::greater(), [](auto* piece) { return piece->referenceShip.size; });
    return pieces;
}

void FleetEditor::PlaceAtRandom(Piece& piece, bool animated, bool withSound)
{
    if (piece.IsPlaced()) return;
    if (auto ship = board.PlaceShipRandom(piece.referenceShip, Random::Current()))
        piece.SetPlacedShip(*ship, animated, withSound);
    else if (piece.IsDragging())
        piece.CancelDrag();
}

Routine FleetEditor::PlaceRemainingShipsAtRandom(RandomPlacement how)
{
    auto pieces = LargestFirst();
    for (auto* piece : pieces) piece->view.CancelPositionTween(true);
    // Read before the clearing, since it also makes the new deal go without pauses and animation.
    bool wasComplete = board.HasWholeFleet();
    if (wasComplete) ClearPlacedShips();

    for (auto* piece : pieces) {
        if (!piece->IsPlaced()) playAudio(BattleshipAudio::DragShip);
        if (how.hideShips) piece->view.Hide();
        if (how.timeBetweenShips > 0 && !piece->IsPlaced() && !wasComplete)
            co_await Seconds(how.timeBetweenShips);
        if (how.hideShips) piece->object.SetActive(false);  // even if a slow frame has held up its exit
        PlaceAtRandom(*piece, how.animated && !wasComplete, true);
    }
    // Unlucky early ships can leave no room for a later one, so the fleet is dealt again until it
    // fits. The loop has no pause and no limit, so the board must be able to hold the fleet.
    while (how.mustComplete && !board.HasWholeFleet()) {
        ClearPlacedShips();
        for (auto* piece : pieces) PlaceAtRandom(*piece, false, false);
    }
    if (!how.hideShips) Refresh();
    onChanged();
    if (how.animated) co_await Seconds(how.timeBetweenShips);
}

// --- loose pieces -----------------------------------------------------------------------------------

void FleetEditor::AddEmptyShip(Piece& piece)
{
    // Taking it out first keeps the list free of duplicates and moves a known piece to the top.
    std::erase(emptyPlacedShips_, &piece);
    emptyPlacedShips_.push_back(&piece);
    UpdateShipsSorting();
}

void FleetEditor::RemoveEmptyShip(Piece& piece)
{
    std::erase(emptyPlacedShips_, &piece);
    UpdateShipsSorting();
}

void FleetEditor::PlaceEmptyShips()
{
    // Goes over a copy, so that placing a piece may change the list meanwhile.
    for (auto* piece : std::vector(emptyPlacedShips_))
        if (!piece->IsPlaced() && piece->IsInsideBoard() && !piece->IsDragging()) piece->PlaceShip(false);
}

void FleetEditor::Settle()
{
    // Comes first, since the piece that moved may have freed room for a loose one; the colours
    // then show the outcome.
    PlaceEmptyShips();
    Refresh();
    onChanged();
}

// --- colours and drawing order ----------------------------------------------------------------------

void FleetEditor::Refresh()
{
    view.ResetAvailableCellsColor();
    SetCellColorValidation();
    SetShipsRotationElementColor();
    UpdateShipsSorting();
}

void FleetEditor::SetCellColorValidation()
{
    for (auto* piece : pieces_) {
        if (piece->IsPlaced()) continue;
        for (Vec2i cell : piece->CellsBelow())
            view.Cell(cell).SetColor(board.ValidatePosition(cell) ? validCellColor : invalidCellColor);
    }
}

void FleetEditor::SetShipsRotationElementColor()
{
    for (auto* piece : pieces_) piece->SetRotationElementColor();
}

void FleetEditor::UpdateShipsSorting()
{
    for (auto* piece : pieces_) {
        // Of two loose pieces the earlier gets 0 and the later 1. A piece that is not loose gets 0
        // too.
        auto loose = std::ranges::find(emptyPlacedShips_, piece);
        piece->UpdateSortingOrder(loose == emptyPlacedShips_.end() ? 0
                                                                   : int(loose - emptyPlacedShips_.begin()));
    }
}

}  // namespace lumidor::naval_battle
