// Shows a board and plays the shots at it. Scripts know a cell by its owner, column and row: "BlueA1" is the
// lower left one of BLUE.
#pragma once
#include <map>

#include "games/party/naval_battle/board.h"
#include "games/party/naval_battle/settings.h"
#include "games/party/naval_battle/view/cell_view.h"
#include "games/party/naval_battle/view/ship_view.h"

namespace lumidor {
class WTouch;
}  // namespace lumidor

namespace lumidor::naval_battle {

class BoardView : public Component {
public:
    // A finger has landed on, or slid onto, a cell of an interactable board that has not been fired at.
    std::function<void(Vec2i)> onTouch;
    std::function<bool()> canTap;  // whether touches on an interactable board count

    BoardView(const BattleshipBoard& board, Player owner, float pitch);

    Player Owner() const { return owner_; }
    float Pitch() const { return pitch_; }
    CellView& Cell(Vec2i cell) const { return *cells_.Get(cell); }
    // Between the board's columns and rows and the pixels of this object.
    Vec2 PlaceOf(Vec2 point) const { return (point - middle_) * pitch_; }
    Vec2 PointAt(Vec3 world) const { return object.ToLocal(world).xy() / pitch_ + middle_; }

    void Show() { Appear(object); }
    void Hide() { Disappear(object); }
    void SetInteractable(bool interactable);
    void ResetCellsColor();
    void ResetAvailableCellsColor();  // grey where no ship may go

    void AddShips();  // those of the board, unseen; once, when the fleet is final
    void RevealAllShips(float opacity);
    void RevealAllShipsAnimated(float opacity);
    void Play(const Shot& shot, Player shooter);

private:
    struct Finger {
        std::optional<Vec2i> cell;
        // Where it lay when touches began to count again, until it slides on.
        std::optional<Vec2> restsAt;
    };

    void Follow(const WTouch& touch);
    void SetDestroyed(const BattleshipShip& ship, Tint color);
    Routine SinkCo(std::vector<Vec2i> cells);

    const BattleshipBoard& board_;
    Player owner_;
    float pitch_;
    Vec2 middle_;
    Grid2D<Ref<CellView>> cells_;
    std::map<int, Ref<ShipView>> ships_;  // by id
    std::map<int, Finger> fingers_;       // by id
    bool interactable_ = false;
};

}  // namespace lumidor::naval_battle
