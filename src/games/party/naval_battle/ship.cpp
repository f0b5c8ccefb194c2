/*
 * Turns a kind, an anchor and a rotation into the cells a ship covers, then keeps the hits on
 * them. The constructor runs Direction, VectorSize and Footprint once. After that the methods work
 * on cells_ and isHit_, which share one index.
 */
#include "games/party/naval_battle/ship.h"

namespace lumidor::naval_battle {

Vec2i Direction(int rotation)
{
    switch (rotation) {
        case 90: return {0, 1};
        case 180: return {-1, 0};
        case 270: return {0, -1};
        default: return {1, 0};
    }
}

Vec2i VectorSize(int size, int rotation)
{
    Vec2i along = Direction(rotation) * size;
    // The short side is 1, not 0, or Footprint would find no cells: size 3 at 270 gives (1, -3).
    return along.x != 0 ? Vec2i{along.x, 1} : Vec2i{1, along.y};
}

std::vector<Vec2i> Footprint(Vec2i vector, Vec2i anchor)
{
    std::vector<Vec2i> cells;
    for (int i = 0; i < std::abs(vector.x); ++i)
        for (int j = 0; j < std::abs(vector.y); ++j)
            cells.push_back(anchor + Vec2i{vector.x < 0 ? -i : i, vector.y < 0 ? -j : j});
    return cells;
}

// isHit_ takes its length from cells_, so cells_ must stay declared before it.
BattleshipShip::BattleshipShip(ShipKind kind, Vec2i anchor, int rotation)
    : id_(kind.id),
      rotation_(rotation),
      cells_(Footprint(VectorSize(kind.size, rotation), anchor)),
      isHit_(cells_.size())
{}

bool BattleshipShip::Covers(Vec2i cell) const
{
    return std::ranges::find(cells_, cell) != cells_.end();
}

void BattleshipShip::Hit(Vec2i cell)
{
    for (int i = 0; i < Size(); ++i)
        if (cells_[i] == cell) isHit_[i] = true;
}

int BattleshipShip::CellsHit() const
{
    return int(std::count(isHit_.begin(), isHit_.end(), true));
}

std::optional<Vec2i> BattleshipShip::GetCellAdjacentToHit() const
{
    // Where both neighbours are open, the one farther from the anchor wins.
    for (int i = 0; i < Size(); ++i) {
        if (!isHit_[i]) continue;
        if (i + 1 < Size() && !isHit_[i + 1]) return cells_[i + 1];
        if (i > 0 && !isHit_[i - 1]) return cells_[i - 1];
    }
    return {};
}

}  // namespace lumidor::naval_battle
