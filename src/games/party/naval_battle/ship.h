// The kinds of ship in a fleet, and one ship as it lies on a board.
//
// Columns count from the left and rows from the bottom. A ship runs from its anchor, the stern, to the right
// at 0 degrees, up at 90, to the left at 180 and down at 270.
#pragma once
#include <optional>
#include <vector>

#include "platform/base/math.h"

namespace lumidor::naval_battle {

struct ShipKind {
    int id;    // its place in the fleet, the tray and the row of icons
    int size;  // in cells
};

inline constexpr ShipKind fleet[] = {{0, 5}, {1, 4}, {2, 3}, {3, 3}, {4, 2}};
inline constexpr int fleetSize = int(std::size(fleet));

Vec2i Direction(int rotation);
Vec2i VectorSize(int size, int rotation);                  // (-3, 1) is three cells to the left
std::vector<Vec2i> Footprint(Vec2i vector, Vec2i anchor);  // from the anchor outwards

class BattleshipShip {
public:
    BattleshipShip(ShipKind kind, Vec2i anchor, int rotation);

    int ID() const { return id_; }
    int Size() const { return int(cells_.size()); }
    int Rotation() const { return rotation_; }
    Vec2i Anchor() const { return cells_.front(); }
    const std::vector<Vec2i>& Cells() const { return cells_; }
    bool Covers(Vec2i cell) const;

    void Hit(Vec2i cell);
    int CellsHit() const;
    int CellsLeft() const { return Size() - CellsHit(); }
    bool HasBeenHit() const { return CellsHit() > 0; }
    bool IsDestroyed() const { return CellsLeft() == 0; }
    std::optional<Vec2i> GetCellAdjacentToHit() const;  // the first unharmed one beside a hit

private:
    int id_, rotation_;
    std::vector<Vec2i> cells_;
    std::vector<bool> isHit_;
};

}  // namespace lumidor::naval_battle
