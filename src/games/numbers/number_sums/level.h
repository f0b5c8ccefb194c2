// A level: digits and targets that follow from a seed, and what the packs store about it.
#pragma once
#include <array>
#include <span>
#include <string>
#include <vector>

#include "foundation/save/bit_stream.h"

namespace lumidor::number_sums {

enum class State : std::uint8_t { OUT, IN, NOT_SOLVED };

// The bits of a level's `strategies`.
enum Strategy {
    COMPLETE_ROW,
    TARGET_ZERO,
    REMOVE_BIG,
    REMOVE_ODD,
    FIX_ODD,
    FIX_BIG,
    IMPOSSIBLE_ENTRY,
    NECESSARY_ENTRY,
    IMPOSSIBLE_SQUARE,
};

constexpr int strategyBits = 11;
constexpr int minSide = 4, maxSide = 8;

// Square, with the top row first.
struct NumberSumsLevel {
    int LevelID = 0;
    int n_rows = 0, n_cols = 0;
    int seed = -1;
    std::uint8_t grid[maxSide][maxSide]{};
    std::uint8_t row_targets[maxSide]{}, col_targets[maxSide]{};
    State solution[maxSide][maxSide]{};

    int strategies = 0;
    float difficulty = 0;
    float diffPart1 = 0, diffPart2 = 0, diffPart3 = 0;  // for the size, the rules needed and the targets
    int removeSteps = 0, removeBeg = 0;                 // digits erased in all, and before the first circle

    // The packs store only seeds, so the order of the draws must never change. Seed -1 takes the clock.
    static NumberSumsLevel GetRandomPuzzle(int n_rows, int n_cols, int lower_bound, int upper_bound,
                                           int seed);

    int Size() const { return n_rows + 1; }  // of its board, with the targets
    int NumberOfCells() const { return Size() * Size(); }
    bool HasStrategy(Strategy strategy) const { return strategies >> strategy & 1; }
    bool HasHardestStrategy() const { return HasStrategy(IMPOSSIBLE_SQUARE); }
    std::int64_t Hash() const;  // of digits and targets
    std::uint32_t HashAsUInt32() const { return std::uint32_t(Hash()); }
    bool Equals(const NumberSumsLevel& other) const;  // in digits and targets
    int NMissing() const;                             // digits that don't count
    double MissingRatio() const { return double(NMissing()) / (n_rows * n_cols); }
    double AvValue() const;

    // The compacted form ends after the seed; the full one goes on with digits and targets.
    static NumberSumsLevel Load(BitReader& reader, bool compactedForm);  // throws when damaged
    void Save(BitWriter& writer, bool compactedForm) const;

    // For logs and tools; in level_texts.cpp.
    std::string ToString() const;
    std::string SolutionString() const;
    std::string ToShortString() const;
    std::string ExtraInfoString() const;
    std::string ExtraInfoStringShort() const;
    const char* HardestStrategyShortName() const;
};

constexpr int AllLevelsCount = 19992, levelsPerPack = 1250;

std::string PackName(int pack);
std::vector<NumberSumsLevel> ReadPack(BitReader& reader, int pack);  // throws when damaged
Bytes WritePack(std::span<const NumberSumsLevel> levels);

// The extra information is the solution and the rating.
NumberSumsLevel ReadLevel(BitReader& reader, bool hasExtraInfo, bool compactedForm);
// A resource with any number of levels, unlike a pack.
std::vector<NumberSumsLevel> LoadLevels(std::string_view filename, bool hasExtraInfo, bool compactedForm);

}  // namespace lumidor::number_sums
