#include "games/sorting/ring_sort/level_preferences.h"

#include <cmath>

namespace lumidor::ring_sort {

// --- sizes --------------------------------------------------------------------------------------------

// The limits after the first levels. The higher the difficulty, the more is subtracted from their strictness.
bool LevelPreferences::SizeLimitNOk(int n, int subtract) const
{
    int strictness =
        ByVariant(sizeLimitN, {0, 1, 2, 2, 2, 3, 4}, 2, "Unexpected value for sizeLimitN:{0}", 0) - subtract;
    return strictness < 1 || n < 21 - strictness;
}

bool LevelPreferences::SizeLimitTotalOk(float total, int subtract) const
{
    int strictness = ByVariant(sizeLimitTotal, {0, 1, 2, 3, 3, 3, 4, 5, 6}, 3,
                               "Unexpected value for sizeLimitTotal:{0}", 0) -
                     subtract;
    return strictness < 1 || total < 105 - 5 * strictness;
}

bool LevelPreferences::SizeOk(int n, int numPerBottle, int listCount, Difficulty diff) const
{
    struct Early {
        int longer;     // 1: each of the first limits holds for a level more
        int smaller;    // 1: Medium's first limits are tighter
        bool isFaster;  // the last of the first limits are dropped
    };
    auto [e, m, isFaster] = ByVariant<Early>(
        sizeLimitEarly,
        {{0, 0, true}, {1, 0, true}, {1, 0, true}, {1, 0, true}, {0, 1, false}, {1, 1, false}}, {1, 0, true},
        "Unexpected value for sizeLimitEarly:{0}", {0, 0, true});
    float total = (n == 3 ? 3.4f : float(n)) * float(numPerBottle);
    switch (diff) {
        case Difficulty::Easy:
            if (listCount <= 0) return total <= 16;
            if (listCount == 1) return total <= 20;
            if (listCount < e + 3) return total <= 24;
            if (n < 6) return false;
            if (listCount < e + 5) return total < 28;
            if (listCount < e + 8) return total < 32;
            if (listCount < e + 12) return total < 36;
            if (!isFaster && listCount < 2 * e + 16) return total < 40;
            return SizeLimitNOk(n, 0) && SizeLimitTotalOk(total, 0);
        case Difficulty::Medium:
            if (n <= 4) return false;
            if (listCount < e + 3) return total < 36 && n < (listCount <= e ? 10 : 11);
            if (listCount < e + 6) return total < 40 - 4 * m && n < 12 - m;
            if (listCount < 2 * e + 10) return total < 44 - 4 * m && n < 14 - m;
            return SizeLimitNOk(n, 1) && SizeLimitTotalOk(total, 2);
        case Difficulty::Hard:
            if (n <= 5 && hardMinSize6) return false;
            if (!isFaster && listCount < e + 2) return total < 90 && n < 19;
            if (!isFaster && listCount < e + 5) return total < 100 && n < 20;
            return SizeLimitNOk(n, 2) && SizeLimitTotalOk(total, 4);
        case Difficulty::ExtraHard: return true;
        case Difficulty::Online: break;
    }
    Enforce::Fail("Unknown list difficulty");
    return true;
}

sorting::HiddenLevelShift LevelPreferences::HiddenShift() const
{
    if (hiddenLevelsDiffFactor <= 5) return {};
    return ByVariant<sorting::HiddenLevelShift>(
        hiddenLevelsDiffFactor - 6,
        {{50, .99f}, {25, .99f}, {50, .98f}, {25, .98f}, {50, .97f}, {25, .97f}, {50, .96f}, {25, .96f}}, {},
        "Unexpected hiddenLevelsDiffFactor:{0}");
}

// --- scores -------------------------------------------------------------------------------------------

float LevelPreferences::GetSimilarityScore(const RingSortLevel& level, const RingSortLevel& past) const
{
    float sameSize = ByVariant(preferVaryingNpb, {.15f, .3f, .45f, .6f, .75f, .75f, .75f, .9f, 1.05f, 1.2f},
                               .75f, "Unexpected value for preferVaryingNpb:{0}");
    float perNut =
        ByVariant(preferVaryingNumNuts, {0.f, .2f, .45f, .45f, .45f, .45f, .7f, .95f, 1.2f, 1.45f, 1.7f},
                  .45f, "Unexpected value for preferVaryingNumNuts:{0}");
    float score = 0;
    if (level.n == past.n) score += 2.6f;
    if (level.numEmpty == past.numEmpty) score += 0.33f;
    if (level.numColoursWithTwo == past.numColoursWithTwo) score += 0.15f;
    if ((level.numColoursWithTwo > 0) == (past.numColoursWithTwo > 0)) score += 0.18f;
    score -= 0.07f * std::abs(level.numColoursWithTwo - past.numColoursWithTwo);
    if (level.numPerBottle == past.numPerBottle) score += sameSize;
    return score + (2 - 0.045f * perNut * std::abs(level.NumNuts() - past.NumNuts()));
}

float LevelPreferences::DoSmallerPuzzlesAdj(const RingSortLevel& level) const
{
    struct Damping {
        float above, factor;  // bolts beyond so many count only by this factor
    };
    auto [above, factor] = ByVariant<Damping>(preferLargerLimit,
                                              {{0, 1},
                                               {19, .5f},
                                               {18, .75f},
                                               {18, .5f},
                                               {17, .75f},
                                               {17, .625f},
                                               {17, .625f},
                                               {17, .625f},
                                               {17, .5f},
                                               {16, .75f},
                                               {16, .625f},
                                               {16, .5f}},
                                              {17, .625f}, "Unexpected abVal for preferLargerLimit: {0}");
    float bolts = level.n > above ? above + (level.n - above) * factor : level.n;

    struct Weights {
        float solvable, perBolt;
    };
    auto weights = ByVariant<Weights>(preferSmallerPuzzlesMore,
                                      {{9, .15f},
                                       {9, 0},
                                       {7, .15f},
                                       {7, .15f},
                                       {7, .15f},
                                       {7, .15f},
                                       {8, .1f},
                                       {7, .1f},
                                       {8, 0},
                                       {7, 0},
                                       {5, 0},
                                       {2.5f, 0}},
                                      {7, .15f}, "Unexpected PreferSmallerPuzzlesMore value:{0}", {7, 0});
    return -weights.solvable * std::sqrt(float(level.percentSolvable)) - weights.perBolt * bolts;
}

float LevelPreferences::FourNutsAdj() const
{
    if (preferMoreNpb4New == -1)
        return -0.17f * ByVariant(preferMoreNpb4, {0, 1, 2, 3, 4, 5, 6, 6, 6, 6, 6, 7, 8, 9, 10, 11, 12, 13},
                                  6, "Unexpected abVal for preferMoreNpb4 {0}");
    return ByVariant(preferMoreNpb4New,
                     {.22f,  .14f,  .06f,  0.f,   0.f,    0.f,    0.f,    0.f,    0.f,   -.085f, -.17f,
                      -.34f, -.51f, -.68f, -.85f, -1.02f, -1.19f, -1.36f, -1.53f, -1.7f, -1.87f},
                     0.f, "Unexpected abVal for preferMoreNpb4NEW {0}");
}

float LevelPreferences::NutsPerBoltAdj(int numPerBottle) const
{
    float score = numPerBottle == 4 ? FourNutsAdj() : 0;
    if (numPerBottle == 6)
        score += ByVariant(preferLessNpb6, {0.f, .15f, .3f, .45f, .6f, .6f, .6f, .75f, .9f, 1.05f, 1.2f}, .6f,
                           "Unexpected abVal for preferLessNpb6:{0}");

    // Three and six nuts count as so much nearer to the middle.
    float inwards = ByVariant(preferLessNpbWeights + 1, {.5f, 1.f, .75f, .5f, .5f, .5f, .5f, .25f}, 0.f);
    float nuts = numPerBottle + (numPerBottle == 3 ? inwards : numPerBottle == 6 ? -inwards : 0);
    return score + nuts * ByVariant(preferLessNpb,
                                    {0.f, .07f, .14f, .21f, .28f, .28f, .35f, .42f, .49f, .56f, .63f}, .28f,
                                    "Unexpected value for preferLessNpb:{0}", .36f / nuts);
}

float LevelPreferences::AdjustSimilarityScore(float score, const RingSortLevel& level) const
{
    score += level.solutionMinDepth *
             ByVariant(preferLessMoves, {-.15f, -.11f, -.075f, -.0375f, -.0375f, 0.f, .0375f, .075f, .11f},
                       -.0375f, "Unexpected value for preferLessMovesNew:{0}");
    score += DoSmallerPuzzlesAdj(level);
    if (level.numEmpty != 2)
        score += 11.4f * ByVariant(preferLessOneEmpty,
                                   {1.f, 1.1f, 1.2f, 1.3f, 1.35f, 1.375f, 1.4f, 1.4f, 1.4f, 1.425f, 1.45f,
                                    1.5f, 1.55f},
                                   1.4f, "Unexpected value for preferLessOneEmpty:{0}");
    score += NutsPerBoltAdj(level.numPerBottle);
    if (level.numColoursWithTwo != 0)
        score += 0.3f * ByVariant(preferLessNcwt, {-2, -1, 0, 1, 2, 3, 4, 4, 4, 4, 5, 6, 7, 8, 9}, 4,
                                  "Unexpected value for preferLessNcwt {0}", 3);
    return score;
}

}  // namespace lumidor::ring_sort
