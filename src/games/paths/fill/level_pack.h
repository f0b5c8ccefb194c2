// The stored sets of levels: their names, and the layout of their packs.
//
// A pack is a 16-bit count and that many records. A record has size, start and holes, and then either the
// solution as moves of two bits or only its number of turns.
#pragma once
#include <span>

#include "foundation/difficulty.h"
#include "foundation/save/bit_stream.h"
#include "gameframework/loaders/level_ranges.h"
#include "games/paths/fill/level.h"

namespace lumidor::fill {

// Alternatives 1 to 3 play the same levels: 2 with ranges of its own, 3 from packs without solutions.
struct LevelSet {
    static constexpr int numSections = 16;
    static constexpr RangeFormat rangeFormat{};

    int altDiffN = -1;

    int AllLevelsCount() const { return altDiffN == -1 ? 27126 : 27765; }
    bool NewFormat() const { return altDiffN == 3; }  // without solutions
    std::string AltDiffSuffixForAllLevels() const;
    std::string PackName(int section) const;
    std::string RangesName(Difficulty difficulty, int curve) const;
};

// These throw where the bytes end.
FillLevel ReadLevel(BitReader& reader, bool hasExtraInfo, bool newFormatWithNoSolution);
std::vector<FillLevel> ReadPack(BitReader& reader, bool newFormatWithNoSolution);
// For tools: a file with solutions, by its path.
std::vector<FillLevel> LoadLevels(const std::string& filename, bool hasExtraInfo, bool countIs16Bit);
Bytes WritePack(std::span<const FillLevel> levels, bool newFormatWithNoSolution);

}  // namespace lumidor::fill
