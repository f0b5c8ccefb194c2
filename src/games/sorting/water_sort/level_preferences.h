// Which levels a player is given by preference.
#pragma once
#include "games/sorting/shared/level_store.h"
#include "games/sorting/water_sort/level.h"

namespace lumidor::water_sort {

struct LevelPreferences {
    struct Weights {
        float solvable, perBottle;
    };

    // Parts of a level's score.
    std::optional<Weights> smallerPuzzles;  // else those of the curve
    bool hardMinSize6 = true;
    float perMove = 0.25f, oneEmpty = 1;
    std::optional<sorting::HiddenLevelShift> hiddenShift;
    int earlyMediumLimit = -1;  // the player's variant
    int mostCandidates = 1000;

    // Whether so many bottles are few enough for this level number.
    bool SizeOk(int n, int level, Difficulty difficulty, int curve) const;

    // The level with the lowest score is chosen.
    static float GetSimilarityScore(const WaterSortLevel& level, const WaterSortLevel& past);
    float AdjustSimilarityScore(float score, const WaterSortLevel& level, int curve) const;

private:
    int MostBottlesEarlyInMedium(int level, int curve) const;
    float SmallerPuzzlesAdj(const WaterSortLevel& level, int curve) const;
};

}  // namespace lumidor::water_sort
