#include "games/sorting/water_sort/level_preferences.h"

#include <cmath>

namespace lumidor::water_sort {

// --- sizes --------------------------------------------------------------------------------------------

// Each group of six variants allows one more bottle from some level number on.
int LevelPreferences::MostBottlesEarlyInMedium(int level, int curve) const
{
    int variant = earlyMediumLimit;
    if (variant <= 0 || (variant > 12 && curve < 18)) return 7;
    if (variant <= 6) return level >= variant - 1 ? 8 : 7;
    if (variant <= 12) return level >= variant - 7 ? 9 : 8;
    if (variant <= 18) return level >= variant - 13 ? 8 : 7;
    return level >= variant - 19 ? 9 : 8;
}

bool LevelPreferences::SizeOk(int n, int level, Difficulty difficulty, int curve) const
{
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

std::optional<sorting::HiddenLevelShift> LevelPreferences::HiddenShift() const
{
    if (hiddenLevelsDiffFactor <= 2) return {};
    return ByVariant<sorting::HiddenLevelShift>(hiddenLevelsDiffFactor - 3,
                                                {{100, .95f},
                                                 {50, .95f},
                                                 {100, .9f},
                                                 {50, .9f},
                                                 {100, .85f},
                                                 {50, .85f},
                                                 {200, .8f},
                                                 {100, .8f},
                                                 {50, .8f}},
                                                {}, "Unexpected hiddenLevelsDiffFactor:{0}");
}

// --- scores -------------------------------------------------------------------------------------------

float LevelPreferences::GetSimilarityScore(const WaterSortLevel& level, const WaterSortLevel& past)
{
    return (level.N() == past.N() ? 3 : 0) + (level.NumEmpty() == past.NumEmpty() ? 0.3f : 0);
}

float LevelPreferences::WeightOfMoves(int curve) const
{
    if (curve <= 2) return 0.5f;
    if (preferLessMovesNew == -1)
        return ByVariant(preferLessMovesOld,
                         {0.f, .075f, .15f, .25f, .25f, .25f, .25f, .375f, .5f, .625f, .7f}, .25f,
                         "Unexpected value for preferLessMovesOld:{0}");
    return ByVariant(
        preferLessMovesNew,
        {-.15f, -.11f, -.075f, -.0375f, 0.f, 0.f, 0.f, .0375f, .075f, .11f, .15f, .25f, .375f, .5f}, .25f,
        "Unexpected value for preferLessMovesNew:{0}");
}

float LevelPreferences::SmallerPuzzlesAdj(const WaterSortLevel& level, int curve) const
{
    struct Weights {
        float solvable, perBottle;
    };
    Weights usual = curve < 3 ? Weights{0, 1} : Weights{-5, 0};
    Weights weights = ByVariant<Weights>(
        favourSmallerPuzzlesMoreOld,
        {{-7, 0}, usual, usual, usual, usual, usual, {-2.5f, 0}, {-2, .2f}, {-1, .4f}, {0, .7f}, {0, .85f}},
        usual);
    if (favourSmallerPuzzlesMoreNew >= 0)
        weights = ByVariant<Weights>(favourSmallerPuzzlesMoreNew,
                                     {{-9, -.15f},
                                      {-9, 0},
                                      {-7, -.15f},
                                      {-8, -.1f},
                                      {-7, -.1f},
                                      {-8, 0},
                                      {-7, 0},
                                      {-7, 0},
                                      {-7, 0},
                                      {-7, 0},
                                      {-5, 0},
                                      {-5, 0},
                                      {-2.5f, 0},
                                      {-2, .2f}},
                                     {-7, 0}, "Unexpected favourSmallerPuzzlesMoreNew value:{0}");
    return weights.solvable * std::sqrt(float(level.percentSolvable)) + weights.perBottle * level.N();
}

float LevelPreferences::OneEmptyFactor() const
{
    if (preferLessOneEmptyNew2 != -1)
        return ByVariant(preferLessOneEmptyNew2,
                         {1.5f, 1.525f, 1.55f, 1.55f, 1.55f, 1.55f, 1.55f, 1.55f, 1.575f, 1.6f, 1.625f, 1.65f,
                          1.675f, 1.7f},
                         1.f, "Unexpected value for preferLessOneEmptyNew2:{0}");
    if (preferLessOneEmptyNew != -1)
        return ByVariant(preferLessOneEmptyNew,
                         {1.f, 1.1f, 1.2f, 1.3f, 1.35f, 1.375f, 1.4f, 1.4f, 1.4f, 1.425f, 1.45f, 1.5f, 1.55f},
                         1.f, "Unexpected value for preferLessOneEmptyNew:{0}");
    return ByVariant(preferLessOneEmptyOld,
                     {.7f, .8f, .9f, 1.f, 1.f, 1.f, 1.f, 1.f, 1.1f, 1.2f, 1.3f, 1.35f, 1.4f}, 1.f,
                     "Unexpected value for preferLessOneEmptyOld:{0}");
}

float LevelPreferences::AdjustSimilarityScore(float score, const WaterSortLevel& level, int curve) const
{
    score += WeightOfMoves(curve) * level.solutionMinDepth;
    score += SmallerPuzzlesAdj(level, curve);
    return score + (level.NumEmpty() == 2 ? 0 : 6 * OneEmptyFactor());
}

}  // namespace lumidor::water_sort
