/*
 * Holds the board and applies the rules to it, without drawing or timing. StartNewDrop takes a
 * block from the preview or ends the game, and Land puts it on the board as the first candidate of
 * a chain. FindMerge and Apply then work through blocksToConsiderForMerging, while DropBlocks puts
 * what has fallen back into that queue. A new high can raise the smallest power, after which
 * RemoveBlocksWithPower sweeps what is now too small. EndChain relies on the totals that Land
 * clears and Apply adds up, so it belongs after the last merge.
 */
#include "games/numbers/number_drop/round.h"

#include <algorithm>

#include "foundation/log/enforce.h"
#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "games/numbers/shared/power_tile.h"
#include "games/numbers/shared/powers.h"

namespace lumidor::number_drop {
namespace {

using namespace numbers;

constexpr int smallRange = 5, maxRedraws = 200, longestPlainChain = 3;

}  // namespace

// The extra row is row -1, stored first: seven rows take 40 cells, and index 7 is column 2 of row
// 0.
Round::Round(const Settings& settings)
    : settings(settings),
      highestBlockPower(settings.MinHighestBlockPower),
      cells_((settings.rows + 1) * columns)
{}

// Goes through the cells row by row from row -1, so the front is a topmost block. TopmostRow and
// the saved game depend on that order.
std::vector<Vec2i> Round::Blocks() const
{
    std::vector<Vec2i> cells;
    for (int i = 0; i < std::ssize(cells_); ++i)
        if (cells_[i]) cells.push_back({i % columns, i / columns - 1});
    return cells;
}

int Round::TopmostRow() const
{
    auto blocks = Blocks();
    return blocks.empty() ? settings.rows : blocks.front().y;
}

// --- a drop -----------------------------------------------------------------------------------------

int Round::GetRangeNow() const
{
    // With the default of 5, rounds up to 5 give five powers and later ones six.
    return smallRange + (round > settings.lastRoundOfSmallRange);
}

void Round::UpdatePreviewBlocks(Random& random)
{
    if (!nextPreviewBlocks.empty()) return;
    auto& past = prevPreviewPowers;
    auto isRefused = [&](int power) {
        if (power == currentBlockThatDropping && random.Value() < settings.reRandomizeProb) return true;
        // Needs two earlier powers, so the first draws can't be refused for this reason. A
        // probability of 0 turns either refusal off.
        bool isRecent = past.size() >= 2 && (power == past.end()[-1] || power == past.end()[-2]);
        return isRecent && random.Value() < settings.reRandomizeProb2;
    };
    int range = GetRangeNow() + rangeAdd;
    int power, redraws = 0;
    do power = random.Int(minBlockPower, minBlockPower + range);
    while (isRefused(power) && redraws++ < maxRedraws);
    // Gets here only if the 201st draw is refused too. That power is used all the same, so a
    // probability of 1 can't hang the game.
    if (redraws > maxRedraws) Log::Error(">200 repeats!?");

    // Keeps at most three, which is also the most that a saved game may contain.
    if (past.size() >= 3) past.erase(past.begin());
    past.push_back(power);
    nextPreviewBlocks.push_back(power);
}

void Round::StartNewDrop(Random& random)
{
    // Makes sure there is a block to test; it does nothing if the preview is already filled. On a
    // loss that block stays in the preview.
    UpdatePreviewBlocks(random);
    state = AreWeStuck(nextPreviewBlocks.front()) ? GameState::Lose : GameState::Dropping;
    if (state == GameState::Lose) return;
    currentBlockThatDropping = nextPreviewBlocks.front();
    nextPreviewBlocks.erase(nextPreviewBlocks.begin());
    // Comes after the new block is in flight, so that the redraw compares with this one and not
    // with its predecessor.
    UpdatePreviewBlocks(random);
    if (lastDropCol < 0 || !settings.autoFall) lastDropCol = columns / 2;
    flightRow = -1;
    ++round;
}

// Searches from the top for the first block. An empty column of seven rows gives 6, a full one -1.
int Round::LandingRow(int column) const
{
    int row = 0;
    while (row < settings.rows && !(*this)[{column, row}]) ++row;
    return row - 1;
}

bool Round::CanMoveTo(int column) const
{
    if (!settings.autoFall || column == lastDropCol) return true;
    // Checks each column on the way, not just the target. At flightRow 3.5 a column with landing
    // row 3 blocks the move, one with landing row 4 lets it pass.
    for (int x = std::min(column, lastDropCol); x <= std::max(column, lastDropCol); ++x)
        if (flightRow > LandingRow(x)) return false;
    return true;
}

bool Round::CanDropInto(int column) const
{
    int top = (*this)[{column, 0}];
    return settings.autoFall || !top ||
           (settings.onlyEndWhenNoMergePossible && top == currentBlockThatDropping);
}

// Goes by the column alone and doesn't look at flightRow, so the caller decides when the block has
// arrived. Emptying the flight matters for saving too: a record in the Merging state may not have
// a block in flight.
Vec2i Round::Land()
{
    Vec2i cell{lastDropCol, LandingRow(lastDropCol)};
    (*this)[cell] = std::exchange(currentBlockThatDropping, 0);
    blocksToConsiderForMerging = {cell};
    mergeSequenceNumber = 0;
    mergeSequencePointsTotal = 0;
    state = GameState::Merging;
    return cell;
}

// With auto-fall one full column ends the game; without it only a full board does.
bool Round::AreWeStuck(int upcomingPower) const
{
    int numFull = 0;
    bool canMerge = false;
    for (int x = 0; x < columns; ++x) {
        int top = (*this)[{x, 0}];
        numFull += top != 0;
        // A sinking block can be rescued only by the column it starts in. Without auto-fall any
        // column will do: with tops 3, 1, 4, 2, 5 a coming 4 plays on, while a 6 is stuck.
        canMerge |= top == upcomingPower && (!settings.autoFall || x == lastDropCol);
    }
    return numFull >= (settings.autoFall ? 1 : columns) && !(settings.onlyEndWhenNoMergePossible && canMerge);
}

// --- the chain --------------------------------------------------------------------------------------

std::vector<Vec2i> Round::GetBlocksToMerge(Vec2i cell) const
{
    std::vector<Vec2i> partners;
    for (Vec2i step : {Vec2i{0, -1}, {-1, 0}, {1, 0}, {0, 1}}) {
        Vec2i other = cell + step;
        // Row -1 is never a partner, though the cell itself may lie there. The cell must hold a
        // block, or empty neighbours would count as equal.
        bool isInside = other.x >= 0 && other.x < columns && other.y >= 0 && other.y < settings.rows;
        if (isInside && (*this)[other] == (*this)[cell]) partners.push_back(other);
    }
    return partners;
}

std::optional<Merge> Round::FindMerge()
{
    for (; !blocksToConsiderForMerging.empty();
         blocksToConsiderForMerging.erase(blocksToConsiderForMerging.begin())) {
        auto partners = GetBlocksToMerge(blocksToConsiderForMerging.front());
        if (partners.empty()) continue;
        Merge merge{blocksToConsiderForMerging.front(), partners};
        // A partner that touches more equal blocks becomes the centre. For three in a row with the
        // left one as candidate, the middle one has two partners and takes all three; on a tie the
        // candidate stays.
        for (Vec2i partner : partners)
            if (auto group = GetBlocksToMerge(partner); group.size() > merge.group.size())
                merge = {partner, group};
        return merge;
    }
    return {};
}

// Clears the candidate along with the cell, so the queue doesn't point at a cell emptied here.
void Round::RemoveBlock(Vec2i cell)
{
    (*this)[cell] = 0;
    std::erase(blocksToConsiderForMerging, cell);
}

void Round::Apply(const Merge& merge)
{
    // Worked out before the cells are cleared, as it needs the old power. The result goes to the
    // end of the queue and may merge again.
    int power = (*this)[merge.centre] + PowerReaching(merge.group.size() + 1);
    for (Vec2i cell : merge.group) RemoveBlock(cell);
    RemoveBlock(merge.centre);
    (*this)[merge.centre] = power;
    blocksToConsiderForMerging.push_back(merge.centre);
    ++mergeSequenceNumber;
    mergeSequencePointsTotal += ValueOf(power);
    score += ValueOf(power);
}

std::optional<NewHigh> Round::CheckForNewHigh()
{
    auto highest = std::ranges::max_element(cells_);
    if (*highest <= highestBlockPower) return {};
    int step = *highest - highestBlockPower;
    highestBlockPower = *highest;
    int before = minBlockPower, index = int(highest - cells_.begin());
    // The flag adds one power, which doubles the value both for the threshold and for the
    // progression. The "later" flag below doubles it just for the progression.
    double high = ValueOf(highestBlockPower + settings.fasterProgress2x);
    if (settings.progressionType != ProgressionType::None && high >= firstHighThatCounts) {
        int minimum =
            MinPowerAfter(settings.fasterProgress2xLater ? 2 * high : high, settings.lateProgressionSpeed);
        if (settings.progressionType == ProgressionType::JustIncreaseMax)
            rangeAdd = minimum - 1;
        else
            minBlockPower = minimum;
    }
    // Overrides the minimum set above: if the highest goes from 6 to 8, a minimum of 2 becomes 4.
    if (settings.eliminateEveryNewHigh) minBlockPower = before + step;
    if (minBlockPower > before)
        Log::Info(Format(
            "minBlockNumber increased! [newHigh:{0}, minBlockPow:{1}, prevMinBlockPow:{2}, progType:{3}]",
            ValueOf(highestBlockPower), minBlockPower, before, int(settings.progressionType)));
    return NewHigh{{index % columns, index / columns - 1}, minBlockPower > before};
}

bool Round::HasBlocksBelowMinimum() const
{
    auto isSmall = [this](int power) { return power > 0 && power < minBlockPower; };
    return std::ranges::any_of(cells_, isSmall) || std::ranges::any_of(nextPreviewBlocks, isSmall);
}

std::vector<Vec2i> Round::RemoveBlocksWithPower(Random& random)
{
    auto cells = Blocks();
    std::erase_if(cells, [this](Vec2i cell) { return (*this)[cell] >= minBlockPower; });
    for (Vec2i cell : cells) RemoveBlock(cell);
    // The preview has to be cleared before the refill, which does nothing while a block is left in
    // it.
    std::erase_if(nextPreviewBlocks, [this](int power) { return power < minBlockPower; });
    UpdatePreviewBlocks(random);
    return cells;
}

// What has fallen is looked at first.
std::vector<Fall> Round::DropBlocks()
{
    std::vector<Fall> falls;
    std::vector<Vec2i> fallen;
    // Works upwards so that lower blocks have settled first. With blocks in rows 2 and 4 of seven,
    // the lower falls to 6 and then the upper to 5; the other way round the upper would stop at 3
    // and hang there.
    for (int y = settings.rows - 2; y >= -1; --y) {
        for (int x = 0; x < columns; ++x) {
            Vec2i from{x, y}, to = from;
            if (!(*this)[from]) continue;
            while (to.y + 1 < settings.rows && !(*this)[{x, to.y + 1}]) ++to.y;
            if (to == from) continue;
            (*this)[to] = (*this)[from];
            RemoveBlock(from);
            falls.push_back({from, to});
            fallen.push_back(to);
        }
    }
    blocksToConsiderForMerging.insert(blocksToConsiderForMerging.begin(), fallen.begin(), fallen.end());
    return falls;
}

bool Round::EndChain()
{
    if (mergeSequenceNumber <= longestPlainChain) return false;
    // Each merge beyond the third adds a tenth of the chain's points. Five merges worth 200 points
    // bring 40, plus 5 for their number.
    float share = float(mergeSequenceNumber - longestPlainChain) * 0.1f;
    score += std::trunc(mergeSequencePointsTotal * share) + mergeSequenceNumber;
    return true;
}

void Round::MultiplyAllBlocksBy(double factor)
{
    // Factor 8 adds 3 to each power; 6 is refused, since its exponent rounds down to 2 and gives
    // 4. highestBlockPower is left alone, so call UpdateHighestBlockNumber afterwards or the next
    // check may report a new high.
    if (!Enforce::True(factor >= 1 && ValueOf(std::ilogb(factor)) == factor, "The factor is no power of two"))
        return;
    for (Vec2i cell : Blocks()) (*this)[cell] += std::ilogb(factor);
}

void Round::UpdateHighestBlockNumber()
{
    highestBlockPower = std::max(std::ranges::max(cells_), settings.MinHighestBlockPower);
}

std::string Round::ToString() const
{
    std::string text;
    // Starts at row 0, so a block resting above a full column isn't shown.
    for (int i = columns; i < std::ssize(cells_); ++i)
        text += (cells_[i] ? PowerTile::Label(cells_[i]) : ".") + ((i + 1) % columns ? " " : "\n");
    return text;
}

}  // namespace lumidor::number_drop
