/*
 * Decides which level sizes suit a level number and scores the candidates that remain. SizeOk() is
 * a hard filter, applied while candidates are gathered; the scores then only rank them, and lower
 * is better.
 */
#include "games/sorting/water_sort/level_preferences.h"

#include <cmath>

namespace lumidor::water_sort {

// --- sizes --------------------------------------------------------------------------------------------

// Each group of six variants allows one more bottle from some level number on.
int LevelPreferences::MostBottlesEarlyInMedium(int level, int curve) const
{
    int variant = earlyMediumLimit;
    // Variants above 12 count only from curve 18 on. Variant 4 allows 8 bottles from level 3 and 7
    // before; variant 10 allows 9 and 8.
    if (variant <= 0 || (variant > 12 && curve < 18)) return 7;
    if (variant <= 6) return level >= variant - 1 ? 8 : 7;
    if (variant <= 12) return level >= variant - 7 ? 9 : 8;
    if (variant <= 18) return level >= variant - 13 ? 8 : 7;
    return level >= variant - 19 ? 9 : 8;
}

bool LevelPreferences::SizeOk(int n, int level, Difficulty difficulty, int curve) const
{
    // Easy levels 3 to 5 have exactly 5 bottles, 6 to 9 have 5 or 6, 10 to 14 have 5 to 7, and
    // later ones at least 5.
    switch (difficulty) {
        case Difficulty::Easy:
            if (level <= 0) return n < 5;
            if (level <= 2) return n < 6;
            if (n < 5) return false;
            if (level <= 5) return n < 6;
            if (level <= 9) return n < 7;
            return level > 14 || n < 8;
        case Difficulty::Medium:
            if (n < 5) return false;
            if (level > 5) return level > 9 || n < 10;
            return n <= MostBottlesEarlyInMedium(level, curve);
        case Difficulty::Hard: return n >= 6 || !hardMinSize6;
        case Difficulty::ExtraHard: return true;
        case Difficulty::Online: break;
    }
    return Enforce::Fail("Unknown list difficulty");
}

// --- scores -------------------------------------------------------------------------------------------

float LevelPreferences::GetSimilarityScore(const WaterSortLevel& level, const WaterSortLevel& past)
{
    // Equal size weighs ten times as much as an equal number of empty bottles.
    return (level.N() == past.N() ? 3 : 0) + (level.NumEmpty() == past.NumEmpty() ? 0.3f : 0);
}

float LevelPreferences::SmallerPuzzlesAdj(const WaterSortLevel& level, int curve) const
{
    // A negative weight favours levels that are often solved at random: a share of 0.25 takes 2.5
    // off the score.
    Weights weights = smallerPuzzles.value_or(curve < 3 ? Weights{0, 1} : Weights{-5, 0});
    return weights.solvable * std::sqrt(float(level.percentSolvable)) + weights.perBottle * level.N();
}

float LevelPreferences::AdjustSimilarityScore(float score, const WaterSortLevel& level, int curve) const
{
    score += (curve < 3 ? 0.5f : perMove) * level.solutionMinDepth;
    score += SmallerPuzzlesAdj(level, curve);
    // With the default weight, any number of empty bottles but two costs 6 points, as much as 24
    // moves at 0.25.
    return score + (level.NumEmpty() == 2 ? 0 : 6 * oneEmpty);
}

}  // namespace lumidor::water_sort
