// One side's waters: where ships may go, where they lie, and what has been fired at.
#pragma once
#include <string>

#include "collections/grid2d.h"
#include "foundation/random_pick.h"
#include "games/party/naval_battle/ship.h"

namespace lumidor::naval_battle {

inline constexpr Vec2i edgeSteps[] = {{-1, 0}, {1, 0}, {0, -1}, {0, 1}};

struct BattleshipCell {
    bool isEmpty = true;  // no ship covers it
    bool hasBeenHit = false;
};

struct Shot {
    Vec2i cell;
    bool isHit = false;
    std::optional<BattleshipShip> sunk;
};

class BattleshipBoard {
public:
    // With the gap rule ships may touch at corners only.
    BattleshipBoard(Vec2i boardSize, bool gapBetweenShips);

    Vec2i BoardSize() const { return {cells_.width, cells_.height}; }
    bool GapBetweenShips() const { return gapBetweenShips_; }
    bool Contains(Vec2i cell) const { return cells_.InBounds(cell); }
    const BattleshipCell& Cell(Vec2i cell) const { return cells_.Get(cell); }
    const std::vector<Vec2i>& AllCells() const { return allCells_; }  // column by column
    std::optional<Vec2i> GetCellAt(Vec2 point) const;  // whole numbers are the centres of cells

    // --- placing --------------------------------------------------------------------------------------
    bool ValidatePosition(Vec2i cell) const;
    bool ValidateShip(Vec2i vector, Vec2i anchor) const;
    bool ValidatePlacementPosition(Vec2i vector, Vec2 point) const;
    BattleshipShip PlaceShip(ShipKind kind, Vec2i anchor, int rotation);  // the caller has validated it
    // Each rotation that fits somewhere is equally likely, however few places it has.
    std::optional<BattleshipShip> PlaceShipRandom(ShipKind kind, Random& random);
    void RemoveShip(int id);
    const std::vector<BattleshipShip>& PlacedShips() const { return placedShips_; }  // oldest first
    const BattleshipShip* FindShipWithCell(Vec2i cell) const;
    bool HasWholeFleet() const { return std::ssize(placedShips_) == fleetSize; }

    // --- firing ---------------------------------------------------------------------------------------
    Shot Fire(Vec2i cell);  // at one that has not been hit
    bool IsFresh() const;   // nothing has been fired at
    bool IsFleetSunk() const;
    std::optional<Vec2i> GetRandomCell(Random& random) const;  // that has not been hit

    // Rows from the top: `.` water, `o` a miss, a ship's id, `x` a hit.
    std::string ToString() const;

    template<class Condition>
    std::vector<Vec2i> CellsWhere(Condition holds) const
    {
        std::vector<Vec2i> cells;
        std::ranges::copy_if(allCells_, std::back_inserter(cells), holds);
        return cells;
    }

private:
    Grid2D<BattleshipCell> cells_;
    std::vector<Vec2i> allCells_;
    std::vector<BattleshipShip> placedShips_;
    bool gapBetweenShips_;
};

std::optional<Vec2i> AnyOf(const std::vector<Vec2i>& cells, Random& random);

}  // namespace lumidor::naval_battle
