/*
 * Picks the computer's next shot and remembers where the last ones led. ChooseCell first draws
 * whether this shot should find water or a ship, looking at the real positions, then searches for
 * a believable cell of that sort. Above Easy it follows up its last hit in a locked direction
 * before it searches the whole board. Note must be called after each shot, since the last hit and
 * the direction change there.
 */
#include "games/party/naval_battle/computer_player.h"

namespace lumidor::naval_battle {
namespace {

bool IsOpen(const BattleshipBoard& board, Vec2i cell, bool empty)
{
    return board.Contains(cell) && !board.Cell(cell).hasBeenHit && board.Cell(cell).isEmpty == empty;
}

// True when the neighbour in that direction rules the cell out. Two hits show how a ship lies, so nothing
// can be alongside it; once it has sunk, nothing can be beyond its ends either.
bool ValidateBotHitInDirection(const BattleshipBoard& board, Vec2i direction, Vec2i cell)
{
    Vec2i neighbour = cell + direction;
    auto* ship = board.FindShipWithCell(neighbour);
    // A neighbour off the board has no ship and leaves here, before its cell is read. A cell of
    // the same ship isn't ruled out, or the computer could not finish what it had hit.
    if (!board.GapBetweenShips() || !ship || ship->Covers(cell)) return false;
    if (!board.Cell(neighbour).hasBeenHit || ship->CellsHit() <= 1) return false;
    // A zero dot product means the cell lies beside the ship. With hits on (3,4) and (4,4) of a
    // ship lying along x, (3,5) is out, but (5,4) stays possible until the ship sinks.
    return ship->IsDestroyed() || Dot(Vec2(direction), Vec2(Direction(ship->Rotation()))) == 0;
}

bool IsLikely(const BattleshipBoard& board, Vec2i cell, bool empty)
{
    return IsOpen(board, cell, empty) && ValidateBotHitPosition(board, cell);
}

std::optional<Vec2i> GetRandomEmptyCellBot(const BattleshipBoard& board, Random& random)
{
    return AnyOf(board.CellsWhere([&](Vec2i cell) { return IsLikely(board, cell, true); }), random);
}

// The wounded ship that is nearest to sinking comes first.
std::optional<Vec2i> GetRandomShipCell(const BattleshipBoard& board, Random& random)
{
    const BattleshipShip* weakest = nullptr;
    for (auto& ship : board.PlacedShips()) {
        if (!ship.HasBeenHit() || ship.IsDestroyed()) continue;
        // The strict comparison keeps the ship placed first when two have equally many cells left.
        if (!weakest || ship.CellsLeft() < weakest->CellsLeft()) weakest = &ship;
    }
    if (weakest) return weakest->GetCellAdjacentToHit();
    return AnyOf(board.CellsWhere([&](Vec2i cell) { return IsOpen(board, cell, false); }), random);
}

}  // namespace

bool ValidateBotHitPosition(const BattleshipBoard& board, Vec2i cell)
{
    if (!board.Contains(cell) || board.Cell(cell).hasBeenHit) return false;
    return std::ranges::none_of(edgeSteps,
                                [&](Vec2i step) { return ValidateBotHitInDirection(board, step, cell); });
}

Vec2i ComputerPlayer::ChooseCell(const BattleshipBoard& board, float strength, Random& random)
{
    // Strength is the chance of wanting a ship: at 0.7, a draw of 0.8 looks for water and 0.5 for
    // a ship.
    bool wantsWater = random.Value() > strength;
    // The opening shot is purely random at any strength, and so is one for which no wanted cell is
    // found.
    if (!board.IsFresh())
        if (auto cell = ChooseWantedCell(board, wantsWater, random)) return *cell;
    // At least one cell must be left to fire at, as value() throws on an empty result.
    return board.GetRandomCell(random).value();
}

// A miss turns the direction round but keeps the last hit, so the search goes on from there the
// other way. Without a direction the negation changes nothing.
void ComputerPlayer::Note(const Shot& shot)
{
    if (shot.isHit)
        lastCellHit = shot.cell;
    else
        botDirection = -botDirection;
    // The direction belonged to the sunk ship. The last hit is dropped later, when
    // ChooseWantedCell finds its ship destroyed.
    if (shot.sunk) botDirection = {};
}

std::optional<Vec2i> ComputerPlayer::ChooseWantedCell(const BattleshipBoard& board, bool empty,
                                                      Random& random)
{
    if (difficulty_ != Difficulty::Easy && lastCellHit) {
        auto* ship = board.FindShipWithCell(*lastCellHit);
        if (!ship || ship->IsDestroyed())
            lastCellHit.reset();
        else if (auto cell = GetCellAdjacentToLastHit(board, empty, true, random))
            return cell;
    }
    return empty ? GetRandomEmptyCellBot(board, random) : GetRandomShipCell(board, random);
}

// The locked direction is followed whatever lies there. Where it ends, the wounded ship tells the way.
std::optional<Vec2i> ComputerPlayer::GetCellAdjacentToLastHit(const BattleshipBoard& board, bool empty,
                                                              bool singleDirection, Random& random)
{
    if (!lastCellHit) return {};
    // The direction is chosen once and then kept over several turns, until a miss reverses it or a
    // sinking clears it.
    if (singleDirection && botDirection == Vec2i{}) botDirection = GetBotDirection(board, empty, random);
    if (botDirection != Vec2i{}) {
        // After hits on (3,4) and (4,4) and a miss on (5,4), the reversed step leads back to
        // (3,4), which has been hit. The check fails and the ship itself is asked for a cell next
        // to its hits.
        if (Vec2i next = *lastCellHit + botDirection; ValidateBotHitPosition(board, next)) return next;
        auto* ship = board.FindShipWithCell(*lastCellHit);
        if (auto next = ship ? ship->GetCellAdjacentToHit() : std::nullopt) return next;
    }
    std::vector<Vec2i> neighbours;
    for (Vec2i step : edgeSteps)
        if (IsLikely(board, *lastCellHit + step, empty)) neighbours.push_back(*lastCellHit + step);
    // An empty result isn't a failure: the caller goes on to search the whole board.
    return AnyOf(neighbours, random);
}

// Needs a last hit, which it reads unchecked. If no neighbour is of the wanted sort it returns any
// of the four steps, even one off the board, and the caller's check of the next cell catches that.
Vec2i ComputerPlayer::GetBotDirection(const BattleshipBoard& board, bool empty, Random& random) const
{
    std::vector<Vec2i> wanted;
    for (Vec2i step : edgeSteps)
        if (IsOpen(board, *lastCellHit + step, empty)) wanted.push_back(step);
    return wanted.empty() ? GetRandomElement(edgeSteps, random) : GetRandomElement(wanted, random);
}

}  // namespace lumidor::naval_battle
