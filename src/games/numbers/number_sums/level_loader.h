// Chooses the level for a level number: one of its range that is unlike those played lately.
#pragma once
#include "gameframework/loaders/new_level_loader.h"
#include "games/numbers/number_sums/level.h"

namespace lumidor::number_sums {

// The player's A/B variants, -1 where unset; only the last is a count.
struct LevelChoice {
    int preferLarger = -1, preferVaryingSize = -1, preferLargerAdj = -1, preferLargerNew = -1;
    int limitHardestStart = -1, preferLessHardestStrat = -1;
    int levelLimit = -1, levelLimitXHard = -1, numCycling = -1, numCyclingXHard = -1;
    int exclude5x5InXHard = 0, limit8x8 = 0;
    int candidateLimit = 300;

    bool ExcludingHardestStrat() const { return limitHardestStart > 10; }
    bool SizeOk(const NumberSumsLevel& level, int rangeIndex, Difficulty difficulty) const;

    // Parts of a candidate's score, of which the lowest wins.
    float GetSimilarityScore(const NumberSumsLevel& newLevel, const NumberSumsLevel& pastLevel) const;
    float GetAdjustmentForSize(const NumberSumsLevel& level) const;
    float GetAdjustmentFor8x8(const NumberSumsLevel& level) const;
    float GetAdjustmentForHardestStrat(const NumberSumsLevel& level) const;
};

class NumberSumsLevelLoader : public NewLevelLoader {
public:
    // An `altDiffN` of 3 marks the timing logs as those of the new format.
    NumberSumsLevelLoader(const LevelLoaderOptions& options, const LevelChoice& choice, int altDiffN = -1);

    // Where the packs give none, a fresh level is made.
    NumberSumsLevel GetCurrentLevel(int levelIndex);
    int GetInternalIndex(int levelIndex) const;  // of its range; the last ranges repeat for ever
    const NumberSumsLevel* GetLevel(int id);     // null when its pack can't be read

private:
    std::string GetRangesFilename() const override;
    std::vector<const NumberSumsLevel*> Candidates(int rangeIndex);
    void ReportEndOfLevels(int rangeIndex, int numCandidates) const;
    std::vector<NumberSumsLevel> LoadSectionFor(int levelN) const;  // empty when it can't be read
    std::string LogPrefix(const char* operation) const;
    float Score(const NumberSumsLevel& level);

    LevelChoice choice_;
    int altDiffN_;
    std::map<int, std::vector<NumberSumsLevel>> packs_;  // those touched so far
};

}  // namespace lumidor::number_sums
