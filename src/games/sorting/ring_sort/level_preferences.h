// Which levels a player is given by preference. Each field is the player's variant of an experiment, -1 where
// unset.
#pragma once
#include "games/sorting/ring_sort/level.h"
#include "games/sorting/shared/level_store.h"

namespace lumidor::ring_sort {

struct LevelPreferences {
    int preferSmallerPuzzlesMore = -1;
    bool hardMinSize6 = true;
    int preferLessMoves = -1, preferLessOneEmpty = -1;
    int preferLessNpb = -1, preferLessNpbWeights = -1;  // npb: nuts per bolt
    int preferVaryingNpb = -1, preferVaryingNumNuts = -1;
    int preferMoreNpb4 = -1, preferMoreNpb4New = -1, preferLessNpb6 = -1;
    int preferLessNcwt = -1;  // ncwt: colours that fill two bolts
    int preferLargerLimit = -1, hiddenLevelsDiffFactor = -1;
    int sizeLimitN = -1, sizeLimitTotal = -1, sizeLimitEarly = -1;
    int maxCandidatesLimit = -1;

    // Whether a board is small enough for the level number `listCount`.
    bool SizeOk(int n, int numPerBottle, int listCount, Difficulty diff) const;
    sorting::HiddenLevelShift HiddenShift() const;

    // The level with the lowest score is chosen.
    float GetSimilarityScore(const RingSortLevel& level, const RingSortLevel& past) const;
    float AdjustSimilarityScore(float score, const RingSortLevel& level) const;

private:
    bool SizeLimitNOk(int n, int subtract) const;
    bool SizeLimitTotalOk(float total, int subtract) const;
    float DoSmallerPuzzlesAdj(const RingSortLevel& level) const;
    float NutsPerBoltAdj(int numPerBottle) const;
    float FourNutsAdj() const;
};

}  // namespace lumidor::ring_sort
