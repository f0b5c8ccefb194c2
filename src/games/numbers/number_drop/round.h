// The rules of number drop: the next block, merges, gravity and progression.
//
// Row 0 is the top one; a block that lands on a full column rests in row -1. Blocks are known by their
// exponent.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "platform/base/math.h"
#include "platform/base/random.h"

namespace lumidor::number_drop {

constexpr int columns = 5;

enum class GameState { GenerateLevel, Dropping, Dropped, Merging, Lose };  // stored by number
enum class ProgressionType { None, IncreaseMinAndMax, JustIncreaseMax };

struct Settings {
    int rows = 7;
    bool autoFall = false;
    bool onlyEndWhenNoMergePossible = true;
    ProgressionType progressionType = ProgressionType::JustIncreaseMax;
    bool fasterProgress2x = false, fasterProgress2xLater = false;
    double lateProgressionSpeed = 2.4;
    float reRandomizeProb = 0, reRandomizeProb2 = 0;  // of a block like the one in flight; like the last two
    int lastRoundOfSmallRange = 5;                    // then new blocks have one more power
    int MinHighestBlockPower = 5;
    bool eliminateEveryNewHigh = false;  // the minimum keeps pace with the highest block
};

struct Merge {
    Vec2i centre;
    std::vector<Vec2i> group;
};

struct Fall {
    Vec2i from, to;
};

struct NewHigh {
    Vec2i cell;
    bool raisedMinimum;
};

class Round {
public:
    Settings settings;
    GameState state = GameState::GenerateLevel;
    int currentBlockThatDropping = 0;  // 0: none
    float flightRow = -1;              // grows as it sinks
    int lastDropCol = -1;
    std::vector<int> nextPreviewBlocks, prevPreviewPowers;
    double score = 0;
    int minBlockPower = 1, highestBlockPower, rangeAdd = 0, round = 0;
    std::vector<Vec2i> blocksToConsiderForMerging;  // where the chain looks for merges, in this order
    int mergeSequenceNumber = 0;
    double mergeSequencePointsTotal = 0;

    explicit Round(const Settings& settings = {});

    int operator[](Vec2i cell) const { return cells_[(cell.y + 1) * columns + cell.x]; }  // 0: empty
    int& operator[](Vec2i cell) { return cells_[(cell.y + 1) * columns + cell.x]; }
    std::vector<Vec2i> Blocks() const;  // those at rest, from the top
    int TopmostRow() const;             // that has a block at rest; `rows` on an empty board

    // --- a drop ---------------------------------------------------------------------------------------
    int GetRangeNow() const;  // how many powers a new block can have, without `rangeAdd`
    void UpdatePreviewBlocks(Random& random);
    void StartNewDrop(Random& random);  // or the game is lost
    int LandingRow(int column) const;
    bool CanMoveTo(int column) const;  // no stack is in the way
    bool CanDropInto(int column) const;
    Vec2i Land();
    bool AreWeStuck(int upcomingPower) const;

    // --- the chain after it: merge, new high, gravity, and again -------------------------------------
    std::optional<Merge> FindMerge();
    void Apply(const Merge& merge);
    std::optional<NewHigh> CheckForNewHigh();
    bool HasBlocksBelowMinimum() const;
    std::vector<Vec2i> RemoveBlocksWithPower(Random& random);  // of the preview too
    std::vector<Fall> DropBlocks();
    bool EndChain();  // whether it was a combo, whose bonus is then added

    // For trying out late games.
    void MultiplyAllBlocksBy(double factor);  // a power of two; the block in flight stays
    void UpdateHighestBlockNumber();

    std::string ToString() const;

private:
    std::vector<Vec2i> GetBlocksToMerge(Vec2i cell) const;
    void RemoveBlock(Vec2i cell);

    std::vector<int> cells_;
};

}  // namespace lumidor::number_drop
