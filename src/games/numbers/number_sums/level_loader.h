// Chooses the level for a level number: one of its range that is unlike those played lately.
#pragma once
#include "gameframework/loaders/new_level_loader.h"
#include "games/numbers/number_sums/level.h"

namespace lumidor::number_sums {

// What the player gets by preference.
struct LevelChoice {
    // Parts of a candidate's score: for each row, for another size than the last, for the hardest strategy.
    float perRow = -0.3f, rowsOf8x8 = 8, otherSize = 0.05f, hardestStrategy = 0;
    // These three are the player's A/B variants.
    int limitHardestStart = -1;
    bool exclude5x5InXHard = false;
    int limit8x8 = 0;

    std::optional<int> levelLimit;  // of different level numbers; the last `numCycling` then come again
    int numLeftOut = 0, numCycling = 250;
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
