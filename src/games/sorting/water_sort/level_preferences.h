// Which levels a player is given by preference. Each field is the player's variant of an experiment, -1 where
// unset; of an old and a new one the newest that is set counts.
#pragma once
#include "games/sorting/shared/level_store.h"
#include "games/sorting/water_sort/level.h"

namespace lumidor::water_sort {

struct LevelPreferences {
    int favourSmallerPuzzlesMoreOld = -1, favourSmallerPuzzlesMoreNew = -1;
    bool hardMinSize6 = true;
    int preferLessMovesOld = -1, preferLessMovesNew = -1;
    int preferLessOneEmptyOld = -1, preferLessOneEmptyNew = -1, preferLessOneEmptyNew2 = -1;
    int hiddenLevelsDiffFactor = -1, earlyMediumLimit = -1, maxCandidatesLimit = -1;

    // Whether so many bottles are few enough for this level number.
    bool SizeOk(int n, int level, Difficulty difficulty, int curve) const;
    std::optional<sorting::HiddenLevelShift> HiddenShift() const;

    // The level with the lowest score is chosen.
    static float GetSimilarityScore(const WaterSortLevel& level, const WaterSortLevel& past);
    float AdjustSimilarityScore(float score, const WaterSortLevel& level, int curve) const;

private:
    int MostBottlesEarlyInMedium(int level, int curve) const;
    float WeightOfMoves(int curve) const;
    float SmallerPuzzlesAdj(const WaterSortLevel& level, int curve) const;
    float OneEmptyFactor() const;
};

}  // namespace lumidor::water_sort
