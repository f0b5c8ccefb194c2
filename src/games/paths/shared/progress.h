// How far a player has come in one difficulty: the counters that both games save beside the board.
#pragma once
#include <cstdint>
#include <string>

#include "foundation/save/base64_record.h"
#include "games/paths/shared/cells.h"

namespace lumidor::paths {

// Free hints. All difficulties have the same.
struct Settings {
    static constexpr int startNumHints = 2;
    static constexpr int extraHintEveryInitial = 4, extraHintEveryMax = 6;  // solved levels
};

struct Progress {
    int level = 0;  // the player sees one more
    int numHintsRemaining = Settings::startNumHints;
    std::int64_t timeSoFarOnThisPuzzleMs = 0;
    int hintsUsed = 0;  // on this level
    int numSolvedSinceLastHintGift = 0;
    int currentExtraHintEvery = Settings::extraHintEveryInitial;

    // Counts the solved level, and tells whether that brought a free hint.
    bool NextLevel(bool hintEveryMaxAdd);
    void CheckCounters() const;  // throws when one is out of range
    std::string ToString() const;
};

// How many of the latest levels come again after the last one.
struct Repeat {
    int most;
    double divisor = 0;  // for a share of all levels, which is 250 at least

    int Of(int numLevels) const;
};
inline constexpr Repeat usualRepeat{250};
inline constexpr Repeat repeats[] = {{200},      {210},      {230},      {250},     {250},
                                     {250},      {300, 2.5}, {300, 2.3}, {300, 2},  {350, 2.5},
                                     {350, 2.3}, {350, 2},   {400, 2.5}, {400, 2.3}};  // by A/B variant

int CycledLevel(int level, int numLevels, Repeat repeat, std::string_view endOfLogLine = {});

// A line in a saved game: its length in 8 bits, and each cell in 4 and 4.
void WritePath(Base64Writer& writer, const Path& path);
Path ReadPath(Base64Reader& reader);

}  // namespace lumidor::paths
