// Follows the finger that holds a placement piece.
#pragma once
#include "games/party/naval_battle/placement/placement_ship.h"
#include "games/party/naval_battle/view/board_view.h"
#include "platform/input/pointer.h"

namespace lumidor::naval_battle {

class PieceTouch : public Component, public PressHandler {
public:
    PieceTouch(BattleshipPlacementShip& piece, const BoardView& board) : piece_(piece), board_(board) {}

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnFrame() override;

private:
    void Hold(Vec2 screen);

    BattleshipPlacementShip& piece_;
    const BoardView& board_;
    std::optional<PointerEvent> currentTouch_;  // as it was last seen
    float travelled_ = 0;
};

}  // namespace lumidor::naval_battle
