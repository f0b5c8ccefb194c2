/*
 * Keeps one side's grid and its list of ships in step while ships are placed, removed and fired
 * at. Placing marks the cells of a ship as taken, and the validation methods read those marks, so
 * a ship must be validated before PlaceShip. Firing marks the cell and passes the hit on to the
 * ship there, from which sinking and the end of the fleet are worked out.
 */
#include "games/party/naval_battle/board.h"

namespace lumidor::naval_battle {

std::optional<Vec2i> AnyOf(const std::vector<Vec2i>& cells, Random& random)
{
    if (cells.empty()) return {};
    return GetRandomElement(cells, random);
}

BattleshipBoard::BattleshipBoard(Vec2i boardSize, bool gapBetweenShips)
    : cells_(boardSize.x, boardSize.y), gapBetweenShips_(gapBetweenShips)
{
    // The nested order fixes what a given random seed picks, since the random choices draw from
    // lists filtered out of this one.
    for (int x = 0; x < boardSize.x; ++x)
        for (int y = 0; y < boardSize.y; ++y) allCells_.push_back({x, y});
}

std::optional<Vec2i> BattleshipBoard::GetCellAt(Vec2 point) const
{
    // Floor rounds towards minus infinity, which matters at the left and bottom edges: -0.6
    // becomes -1 and is refused, whereas a plain cast of -0.1 would give cell 0.
    Vec2i cell{int(std::floor(point.x + 0.5f)), int(std::floor(point.y + 0.5f))};
    if (!Contains(cell)) return {};
    return cell;
}

// --- placing ----------------------------------------------------------------------------------------

bool BattleshipBoard::ValidatePosition(Vec2i cell) const
{
    // Bounds come first, because Cell must not be asked about a place outside the grid.
    if (!Contains(cell) || !Cell(cell).isEmpty) return false;
    // A neighbour beyond the edge reads as a default cell, which is empty, so ships may lie along
    // the border.
    auto isFree = [&](Vec2i step) { return cells_.GetOrDefault(cell + step).isEmpty; };
    return !gapBetweenShips_ || std::ranges::all_of(edgeSteps, isFree);
}

// The cells of a ship that is already on the board count as taken, so one that is being moved has
// to be removed before its new place is checked.
bool BattleshipBoard::ValidateShip(Vec2i vector, Vec2i anchor) const
{
    return std::ranges::all_of(Footprint(vector, anchor), [&](Vec2i cell) { return ValidatePosition(cell); });
}

bool BattleshipBoard::ValidatePlacementPosition(Vec2i vector, Vec2 point) const
{
    auto anchor = GetCellAt(point);
    return anchor && ValidateShip(vector, *anchor);
}

BattleshipShip BattleshipBoard::PlaceShip(ShipKind kind, Vec2i anchor, int rotation)
{
    auto& ship = placedShips_.emplace_back(kind, anchor, rotation);
    for (Vec2i cell : ship.Cells()) cells_.Get(cell).isEmpty = false;
    // The caller gets a copy. Later hits change the ship in the list, not this one.
    return ship;
}

std::optional<BattleshipShip> BattleshipBoard::PlaceShipRandom(ShipKind kind, Random& random)
{
    std::vector<std::pair<int, std::vector<Vec2i>>> choices;
    for (int rotation : {0, 90, 180, 270}) {
        auto anchors =
            CellsWhere([&](Vec2i cell) { return ValidateShip(VectorSize(kind.size, rotation), cell); });
        if (!anchors.empty()) choices.emplace_back(rotation, std::move(anchors));
    }
    // When no rotation fits, the board is left as it was.
    if (choices.empty()) return {};
    auto [rotation, anchors] = GetRandomElement(choices, random);
    return PlaceShip(kind, GetRandomElement(anchors, random), rotation);
}

// An unknown id does nothing. Erasing shifts the later ships, so pointers from FindShipWithCell
// don't survive it.
void BattleshipBoard::RemoveShip(int id)
{
    auto ship = std::ranges::find(placedShips_, id, &BattleshipShip::ID);
    if (ship == placedShips_.end()) return;
    for (Vec2i cell : ship->Cells()) cells_.Get(cell).isEmpty = true;
    placedShips_.erase(ship);
}

const BattleshipShip* BattleshipBoard::FindShipWithCell(Vec2i cell) const
{
    auto ship = std::ranges::find_if(placedShips_, [&](auto& each) { return each.Covers(cell); });
    return ship == placedShips_.end() ? nullptr : &*ship;
}

// --- firing -----------------------------------------------------------------------------------------

Shot BattleshipBoard::Fire(Vec2i cell)
{
    cells_.Get(cell).hasBeenHit = true;
    Shot shot{.cell = cell, .isHit = !Cell(cell).isEmpty};
    for (auto& ship : placedShips_) {
        if (!ship.Covers(cell)) continue;
        // The hit must be recorded before the check, or the shot that sinks a ship would not
        // report it.
        ship.Hit(cell);
        if (ship.IsDestroyed()) shot.sunk = ship;
    }
    return shot;
}

bool BattleshipBoard::IsFresh() const
{
    return std::ranges::none_of(allCells_, [&](Vec2i cell) { return Cell(cell).hasBeenHit; });
}

bool BattleshipBoard::IsFleetSunk() const
{
    // With no ships placed this is true, so it means a defeat only once a fleet is there.
    return std::ranges::all_of(placedShips_, &BattleshipShip::IsDestroyed);
}

std::optional<Vec2i> BattleshipBoard::GetRandomCell(Random& random) const
{
    return AnyOf(CellsWhere([&](Vec2i cell) { return !Cell(cell).hasBeenHit; }), random);
}

std::string BattleshipBoard::ToString() const
{
    std::string text;
    // Row 0 is at the bottom, so the text starts with the highest row.
    for (int y = cells_.height - 1; y >= 0; --y) {
        for (int x = 0; x < cells_.width; ++x) {
            auto* ship = FindShipWithCell({x, y});
            if (Cell({x, y}).hasBeenHit)
                text += ship ? 'x' : 'o';
            else
                text += ship ? char('0' + ship->ID()) : '.';
        }
        if (y > 0) text += '\n';
    }
    return text;
}

}  // namespace lumidor::naval_battle
