/*
 * Judges whether a board's size suits a level number, and scores levels so that the lowest score
 * is the best. `SizeOk` goes through fixed steps for the first level numbers and then hands over
 * to two general limits. A score has two parts: the likeness to one past level, and a sum of what
 * the level is in itself. Nothing is changed here; the weights and limits are the struct's fields.
 */
#include "games/sorting/ring_sort/level_preferences.h"

#include <cmath>

namespace lumidor::ring_sort {

// --- sizes --------------------------------------------------------------------------------------------

// The limits after the first levels. The higher the difficulty, the more is subtracted from their strictness.
bool LevelPreferences::SizeLimitNOk(int n, int subtract) const
{
    // A strictness below 1 lifts the limit. The default of 2 allows Easy 18 bolts and Medium,
    // which subtracts 1, 19; for Hard none is left.
    int strictness = strictnessByBolts - subtract;
    return strictness < 1 || n < 21 - strictness;
}

bool LevelPreferences::SizeLimitTotalOk(float total, int subtract) const
{
    // With the default of 3, Easy stays below 90, Medium below 100, and Hard has no limit.
    int strictness = strictnessByNuts - subtract;
    return strictness < 1 || total < 105 - 5 * strictness;
}

bool LevelPreferences::SizeOk(int n, int numPerBottle, int listCount, Difficulty diff) const
{
    auto [e, m, isFaster] = early;
    // Three bolts count as 3.4: with five nuts that is 17, above Easy's first limit of 16, though
    // there are 15 places.
    float total = (n == 3 ? 3.4f : float(n)) * float(numPerBottle);
    switch (diff) {
        case Difficulty::Easy:
            if (listCount <= 0) return total <= 16;
            if (listCount == 1) return total <= 20;
            // The order of these tests makes the steps. With `e` = 1 they cover the level numbers
            // 2 to 3, 4 to 5, 6 to 8 and 9 to 12.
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

// --- scores -------------------------------------------------------------------------------------------

float LevelPreferences::GetSimilarityScore(const RingSortLevel& level, const RingSortLevel& past) const
{
    // A level just like the past one gets 2.6 + 0.33 + 0.15 + 0.18 + 0.75 + 2 = 6.01 with the
    // default weights.
    float score = 0;
    if (level.n == past.n) score += 2.6f;
    if (level.numEmpty == past.numEmpty) score += 0.33f;
    if (level.numColoursWithTwo == past.numColoursWithTwo) score += 0.15f;
    if ((level.numColoursWithTwo > 0) == (past.numColoursWithTwo > 0)) score += 0.18f;
    score -= 0.07f * std::abs(level.numColoursWithTwo - past.numColoursWithTwo);
    if (level.numPerBottle == past.numPerBottle) score += sameNutsPerBolt;
    // By default a nut of difference costs about 0.02, so the 2 is used up at some 99 nuts.
    return score + (2 - 0.045f * nearNumNuts * std::abs(level.NumNuts() - past.NumNuts()));
}

float LevelPreferences::DoSmallerPuzzlesAdj(const RingSortLevel& level) const
{
    auto [above, factor] = largeBoards;
    // With the defaults, 20 bolts count as 17 + 3 * 0.625 = 18.875.
    float bolts = level.n > above ? above + (level.n - above) * factor : level.n;
    return -smallBoards.solvable * std::sqrt(float(level.percentSolvable)) - smallBoards.perBolt * bolts;
}

float LevelPreferences::NutsPerBoltAdj(int numPerBottle) const
{
    // By default four nuts give 0.10, three 0.98, five 1.40 and six 2.14, so four are preferred.
    float score = numPerBottle == 4 ? fourNuts : numPerBottle == 6 ? sixNuts : 0;
    float nuts = numPerBottle + (numPerBottle == 3 ? inwards : numPerBottle == 6 ? -inwards : 0);
    return score + nuts * perNutOfBolt;
}

float LevelPreferences::AdjustSimilarityScore(float score, const RingSortLevel& level) const
{
    score += level.solutionMinDepth * perMove;
    score += DoSmallerPuzzlesAdj(level);
    // By default this adds 15.96, more than the 6.01 of an identical level.
    if (level.numEmpty != 2) score += 11.4f * oneEmpty;
    score += NutsPerBoltAdj(level.numPerBottle);
    if (level.numColoursWithTwo != 0) score += 0.3f * coloursWithTwo;
    return score;
}

}  // namespace lumidor::ring_sort
