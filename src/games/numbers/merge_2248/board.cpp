/*
 * Keeps the grid as one row-by-row list of exponents, where 0 is an empty cell. A chain merges
 * into its last cell, and a refill lets tiles fall and fills the gaps from above. CheckForNewHigh
 * can raise minPower, so it has to run before RemoveBlocksWithValue, which clears the tiles that
 * are now too low. Both merging and removing leave holes until the next SpawnBlocksInternal.
 */
#include "games/numbers/merge_2248/board.h"

#include <algorithm>
#include <map>

#include "games/numbers/shared/power_tile.h"
#include "games/numbers/shared/powers.h"

namespace lumidor::merge_2248 {
namespace {

using namespace numbers;

bool AreNeighbours(Vec2i a, Vec2i b)
{
    // Diagonal cells count, and a cell isn't its own neighbour, which AreWeStuck relies on when it
    // pairs each tile with all tiles.
    return std::max(std::abs(a.x - b.x), std::abs(a.y - b.y)) == 1;
}

}  // namespace

Board::Board(const Settings& settings)
    : highestPower(settings.range), settings_(settings), powers_(columns * settings.rows)
{}

void Board::Put(Vec2i cell, int power)
{
    At(cell) = power;
    // Keeps a restored tile from being reported as a new high later.
    highestPower = std::max(highestPower, power);
}

std::vector<Vec2i> Board::Tiles() const
{
    std::vector<Vec2i> cells;
    for (int i = 0; i < std::ssize(powers_); ++i)
        if (powers_[i]) cells.push_back({i % columns, i / columns});
    return cells;
}

// --- chains -----------------------------------------------------------------------------------------

bool Board::CanJoin(const Chain& chain, Vec2i cell) const
{
    if (chain.empty() || std::ranges::count(chain, cell) > 0) return true;
    int step = (*this)[cell] - (*this)[chain.back()];
    // The first two tiles must be equal; after that each may equal the last or be one power
    // higher. 2 2 4 8 is a chain, 2 4 isn't.
    return AreNeighbours(cell, chain.back()) && (step == 0 || (step == 1 && chain.size() > 1));
}

double Board::GetNewTileValue(const Chain& chain) const
{
    double sum = 0;
    for (Vec2i cell : chain) sum += ValueOf((*this)[cell]);
    return ValueOf(PowerReaching(sum));
}

void Board::Merge(const Chain& chain)
{
    // Read before the cells are cleared, as it is summed from them.
    double value = GetNewTileValue(chain);
    for (Vec2i cell : chain) At(cell) = 0;
    At(chain.back()) = PowerReaching(value);
    score += value;
}

bool Board::AreWeStuck() const
{
    // Each chain needs an equal pair to begin, so looking for one is enough. Holes aren't
    // considered, so ask after the refill.
    auto tiles = Tiles();
    for (Vec2i a : tiles)
        for (Vec2i b : tiles)
            if (AreNeighbours(a, b) && (*this)[a] == (*this)[b]) return false;
    return true;
}

// --- refills ----------------------------------------------------------------------------------------

void Board::ApplyGravity(std::vector<Fall>& falls)
{
    for (int x = 0; x < columns; ++x) {
        // free is the lowest row not yet taken. With tiles in rows 3 and 5 of six, the lower stays
        // and the upper falls to 4.
        for (int y = Rows() - 1, free = y; y >= 0; --y) {
            if (!At({x, y})) continue;
            if (y != free) falls.push_back({y, {x, free}});
            std::swap(At({x, y}), At({x, free--}));
        }
    }
}

std::vector<Fall> Board::SpawnBlocksInternal(Random& random, bool isStart)
{
    std::vector<Fall> falls;
    ApplyGravity(falls);

    float reRandomizeProb = settings_.GetReRandomizeProb(isStart);
    // With 30 cells and 7 powers it is about 4.3, so a power is frequent after 5 tiles of this
    // refill, the lowest one after 6.
    float fairShare = float(powers_.size()) / settings_.range;
    std::map<int, int> counts;
    auto drawPower = [&] {
        int drawn = minPower + random.Int(0, settings_.range);
        auto orLowest = [&] { return random.Value() < settings_.lowestProbInc ? minPower : drawn; };
        int power = orLowest();
        bool isFrequent = counts[power] > fairShare + (power == minPower);
        return isFrequent && random.Value() < reRandomizeProb ? orLowest() : power;
    };
    for (int x = 0; x < columns; ++x) {
        for (int y = Rows() - 1; y >= 0; --y) {
            if (At({x, y})) continue;
            int power = At({x, y}) = drawPower();
            ++counts[power];
            falls.push_back({.to = {x, y}});
        }
    }
    return falls;
}

// --- progression ------------------------------------------------------------------------------------

int Board::MinPowerForHighest() const
{
    // The flag counts as 0 or 1, and one power less is half the value.
    double high = ValueOf(highestPower - settings_.halvesHigh);
    if (high < firstHighThatCounts) return minPower;
    return MinPowerAfter(high, settings_.lateProgressionSpeed) - settings_.halvesMinimum;
}

std::optional<NewHigh> Board::CheckForNewHigh()
{
    auto highest = std::ranges::max_element(powers_);
    if (*highest <= highestPower) return {};
    int step = *highest - highestPower;
    // Set before the new minimum is worked out, because MinPowerForHighest reads it.
    highestPower = *highest;
    int before = minPower, index = int(highest - powers_.begin());
    // With eliminateEveryNewHigh, a highest power going from 7 to 9 lifts a minimum of 1 to 3.
    minPower = settings_.eliminateEveryNewHigh ? before + step : MinPowerForHighest();
    return NewHigh{{index % columns, index / columns}, minPower > before};
}

bool Board::HasBlocksBelowMinimum() const
{
    // Empty cells hold 0 and must not count as low tiles.
    return std::ranges::any_of(powers_, [this](int power) { return power > 0 && power < minPower; });
}

std::vector<Vec2i> Board::RemoveBlocksWithValue()
{
    auto cells = Tiles();
    std::erase_if(cells, [this](Vec2i cell) { return At(cell) >= minPower; });
    for (Vec2i cell : cells) At(cell) = 0;
    return cells;
}

void Board::MultiplyBlocksBy(double factor, const std::vector<Vec2i>& tiles)
{
    for (Vec2i cell : tiles) {
        // Adding exponents multiplies values: a factor of 4 adds 2.
        At(cell) += PowerReaching(factor);
        CheckForNewHigh();
    }
}

std::string Board::ToString() const
{
    std::string text;
    // i counts from 1, so each fifth cell ends its line.
    for (int i = 1; int power : powers_)
        text += (power ? PowerTile::Label(power) : ".") + (i++ % columns ? " " : "\n");
    return text;
}

}  // namespace lumidor::merge_2248
