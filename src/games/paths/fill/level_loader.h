// Chooses the next level: which levels count as alike, and what the player's variants prefer.
#pragma once
#include "games/paths/fill/level_pack.h"
#include "games/paths/shared/level_chooser.h"

namespace lumidor::fill {

// A/B values, -1 where unset.
struct LevelPreferences {
    int maxCandidatesLimit = -1;
    int preferLowerProb = -1, preferLessMissing = -1, preferLessMissingNew = -1, preferSmaller = -1;
    int varyZigRatio = -1, preferLessMissingWeighted = -1;
    bool preferLessMissingUseWeighted = false;
};

class FillLevelLoader : public paths::LevelChooser<FillLevel> {
public:
    struct Options {
        int difficultyCurve = 0;
        Difficulty difficulty = Difficulty::Easy;
        bool useModel = true;
        std::optional<int> limitLevelCount;
        int prevChosenSizeAbValue = -1;
        int altDiffN = -1;
        friend bool operator==(const Options&, const Options&) = default;
    };
    const Options options;

    explicit FillLevelLoader(const Options& options);

    // For a level number below NumLevels. Throws when no level can be read.
    const FillLevel& GetLevel(int level, const LevelPreferences& preferences);

    static std::pair<int, int> GetMinMaxCandidates() { return {4, 300}; }
    // Levels that can't go wrong are only for the very start.
    static bool SizeOk(const FillLevel& l, int listCount, Difficulty diff);
    static float GetSimilarityScore(const FillLevel& newLevel, const FillLevel& pastLevel, int varyZigRatio);
    // Added to a candidate's similarity; the lowest sum wins.
    static float GetAdjustmentForProb(const FillLevel& l, int preferLowerProb);
    static float GetAdjustmentForNMissing(const FillLevel& l, int preferLessMissing,
                                          int preferLessMissingNew);
    static float GetAdjustmentForNMissingWeighted(const FillLevel& l, int preferLessMissingWeighted);
    static float GetAdjustmentForSmaller(const FillLevel& l, int preferSmaller);

private:
    std::string GetRangesFilename() const override { return set_.RangesName(diff, diffCurve); }
    std::vector<FillLevel> ReadSection(int section) const override;

    LevelSet set_;
};

}  // namespace lumidor::fill
