// The stored levels: their names, and the layout of their files.
//
// One sorted set lies in eight packs, each a 16-bit count and that many records. The curves up to 3 play
// older lists instead, in order; their count has 32 bits.
#pragma once
#include <span>

#include "foundation/difficulty.h"
#include "gameframework/loaders/level_ranges.h"
#include "games/paths/flow/level.h"

namespace lumidor::flow {

struct LevelSet {
    static constexpr int levelCount = 23191, numSections = 8;
    static constexpr int firstCurve = 4;  // that chooses from the set
    static constexpr RangeFormat rangeFormat{.usingDeltasForPos = false};

    int altDiffN = 4;

    std::string PackName(int section) const;
    std::string RangesName(Difficulty difficulty, int curve) const;
};

std::string OldListName(Difficulty difficulty, int curve);
std::string OldAltEasyListName(int altEasyN);

// These throw where the bytes end.
std::vector<FlowLevel> ReadPack(BinaryReader reader);
std::vector<FlowLevel> ReadOldList(BinaryReader reader);
Bytes WritePack(std::span<const FlowLevel> levels);
Bytes WriteOldList(std::span<const FlowLevel> levels);

}  // namespace lumidor::flow
