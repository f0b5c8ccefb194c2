// The pieces of one board, and what concerns them all: loose pieces, the colours of the cells below them, and
// dealing them at random. Its object is a child of the board's view. Scripts know the pieces as "Ship0" to
// "Ship4".
#pragma once
#include "games/party/naval_battle/placement/placement_ship.h"
#include "games/party/naval_battle/view/board_view.h"

namespace lumidor::naval_battle {

inline constexpr float autoPlacementTimeBetweenShips = 0.1f;

struct RandomPlacement {
    bool hideShips = false;  // the computer's: nothing may tell where they go
    float timeBetweenShips = autoPlacementTimeBetweenShips;
    bool animated = true;
    bool mustComplete = false;  // where a ship finds no room, the whole fleet is dealt anew
};

class FleetEditor : public Component {
public:
    using Piece = BattleshipPlacementShip;

    BattleshipBoard& board;
    BoardView& view;
    std::function<bool()> canTap = [] { return true; };
    std::function<void()> onChanged = [] {};  // the fleet may have become complete or incomplete
    std::function<void(const char*)> playAudio = [](auto) {}, playAudioRandomPitch = [](auto) {};

    FleetEditor(BattleshipBoard& board, BoardView& view) : board(board), view(view) {}

    Piece& AddPiece(ShipKind kind, Vec2 slot, int startRotation);  // unseen until it is shown
    const std::vector<Piece*>& Pieces() const { return pieces_; }  // in the order of the tray
    bool IsPlacingAShip() const;

    void PlaceNextShipIn(Vec2i cell);
    // Around those that are placed, largest first. A fleet that is complete is dealt anew, at once.
    Routine PlaceRemainingShipsAtRandom(RandomPlacement how);
    void ClearPlacedShips();
    void CancelDrags();
    void Close();  // the fleet is final: no piece and no colour tells any more where it lies

    // --- for the pieces -------------------------------------------------------------------------------
    void AddEmptyShip(Piece& piece);  // to the loose ones, on top
    void RemoveEmptyShip(Piece& piece);
    void PlaceEmptyShips();  // those that fit by now
    void Settle();           // after a piece has come to rest
    void Refresh();          // the colours and the drawing order
    void UpdateShipsSorting();
    void SetShipsRotationElementColor();

private:
    void SetCellColorValidation();
    void PlaceAtRandom(Piece& piece, bool animated, bool withSound);
    std::vector<Piece*> LargestFirst() const;

    std::vector<Piece*> pieces_, emptyPlacedShips_;  // children of this object
};

}  // namespace lumidor::naval_battle
