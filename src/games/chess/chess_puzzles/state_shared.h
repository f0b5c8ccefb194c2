// What all difficulties know of the player: every result, and which themes are hard for them.
#pragma once
#include <array>
#include <map>

#include "foundation/save/model.h"
#include "games/chess/chess_puzzles/state_for_diff.h"

namespace lumidor::chess_puzzles {

// Times are shares of the target time.
struct ThemeStats {
    double totalTime = 0;
    int count = 0, nFails = 0;
    LUMIDOR_RECORD(totalTime, count, nFails)

    void Add(const PuzzleResult& result, int targetTime);
    float AverageTime() const { return float((totalTime + 6. * nFails) / count); }
    std::string ToString() const { return ToJson(*this); }
};

using ResultsById = std::map<std::uint32_t, std::vector<PuzzleResult>>;  // each in the order played

struct StateShared {
    ResultsById allSolvedPuzzles;
    std::array<ThemeStats, 64> themeStats;
    bool isSaved = false;

    static StateShared Load();  // what can't be read starts empty
    void Save();                // packs every result, so only after a new one
    void Add(const PuzzleCompact& puzzle, const PuzzleResult& result, int targetTime);
    std::span<const PuzzleResult> ResultsOf(std::uint32_t id) const;
};

std::string SerializeAllSolvedPuzzles(const ResultsById& allSolvedPuzzles);
std::optional<ResultsById> DeserializeAllSolvedPuzzles(const std::string& text);  // logs what is wrong

// Both kinds of progress in one JSON text, for a developer to read.
std::string DescribeFeedback(const StateForDiff& state, const StateShared& shared);

}  // namespace lumidor::chess_puzzles
