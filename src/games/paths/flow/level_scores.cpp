/*
 * Filters and ranks candidate levels. SizeOk rejects boards that are too crowded, or too wide or
 * narrow for the difficulty and level number; GetScore then adds up weighted terms for the rest,
 * starting from the similarity that GetSimilarityScore gives. The weights come from the experiment
 * tables, and -1 marks a preference that is not set. The functions keep no state of their own,
 * though the measures they ask for are stored in the level.
 */
#include "games/paths/flow/level_scores.h"

#include "games/paths/flow/experiments.h"

namespace lumidor::flow {
namespace {

bool HasTooManyPieces(int nPieces, int height, int width, Difficulty diff, int piecesLimit)
{
    // How far the pieces outnumber the average side: 12 pieces on an 8x9 board give 3.5, too many
    // for limits 3, 4 and 5.
    float surplus = float(nPieces) - float(height + width) / 2;
    switch (piecesLimit) {
        case 2: return nPieces > 15 || (nPieces >= 11 && height <= 8);
        case 3: return nPieces > 15 || surplus > 3;
        case 4: return nPieces > 15 || surplus > 2.5f;
        case 5: return nPieces > 15 || surplus > 2;
        case 6: return nPieces >= 15;
        case 7: return nPieces >= 14;
        case 8: return nPieces > (diff == Difficulty::ExtraHard ? 13 : 12);
        default:
            // Covers the unset -1 as well as 0 and 1. Larger unknown values are reported and then
            // reject nothing.
            if (piecesLimit < 2) return nPieces > 15;
            Enforce::Fail(Format("Unexpected piecesLimit: {0}", piecesLimit));
            return false;
    }
}

// Boards get wider with the level number.
int LargestWidth(int listCount, Difficulty diff, int loosened)
{
    constexpr int any = 99;
    bool isEarly = loosened == 1 || loosened == 2;
    // Variants 1 and 2 bring the steps forward, and 1, 4 and 5 add width. On Easy the usual limits
    // are 5 up to level 1, 6 up to level 11 and then 7; with variant 1 they are 6 at level 0, 7 up
    // to level 8 and then 8.
    int extra = loosened == 1 || loosened == 4 ? 1 : loosened == 5 ? 2 : 0;
    if (loosened == 3 && diff == Difficulty::ExtraHard) extra = 3;
    auto before = [&](int early, int usual) { return listCount < (isEarly ? early : usual); };

    if (diff == Difficulty::Easy) return extra + (before(1, 2) ? 5 : before(9, 12) ? 6 : 7);
    if (diff == Difficulty::Medium)
        return extra + (before(1, 2) ? 6 : before(9, 12) ? 7 : before(49, 99) ? 8 : any);
    if (diff == Difficulty::Hard) return extra + (before(1, 2) ? 7 : before(9, 12) ? 8 : any);
    return extra + (before(1, 2) ? 8 : before(6, 8) ? 9 : any);
}

bool IsWidthOk(int height, int width, int listCount, Difficulty diff, const SizeLimits& limits)
{
    bool fits = width <= LargestWidth(listCount, diff, limits.loosenedEarlyLimits);
    if (diff == Difficulty::Easy) return fits;
    if (diff == Difficulty::Medium)
        return fits && width > 5 && (limits.sizeLimit < 1 || width <= (limits.sizeLimit >= 3 ? 9 : 10));
    if (diff == Difficulty::Hard) return fits && width > 6 && (limits.sizeLimit < 2 || width <= 10);

    Enforce::Equal(diff, Difficulty::ExtraHard);
    if (width <= (limits.minSize >= 2 ? 7 : 6)) return false;
    // These two values answer without `fits`. The unloosened limit for the first Extra Hard levels
    // is 8, so asking for more than 8 as well would leave no board.
    if (limits.minSize == 8) return width > 8;
    if (limits.minSize == 7) return height > 8 || width > 8;
    return fits;
}

// How badly the number of pieces matches the size of the board.
float Mismatch(float apart, int preferPiecesMatchDim)
{
    // Distances up to 1.5 all cost 3.3, so small mismatches are not told apart.
    float mismatch = std::max(apart, 1.5f) * 1.4f + std::max(apart, 2.f) * 0.6f;
    if (preferPiecesMatchDim == -1) return mismatch;
    // Exact comparison works here, because the average side is a multiple of one half and the
    // piece count is whole. The three distances are raised from 5, 6 and 7 to 5.6, 7.2 and 8.75.
    if (apart == 2.5f) mismatch = 5 + 3 * 0.2f;
    if (apart == 3) mismatch = 6 + 3 * 0.4f;
    if (apart == 3.5f) mismatch = 7 + 3.5f * 0.5f;
    return mismatch * experiments::piecesMatchDim.Of(preferPiecesMatchDim);
}

float ForFewPieces(float dimMinusPieces, int preferDimMinusPiecesSmall)
{
    int value = preferDimMinusPiecesSmall;
    if (value < 0) return 0;
    // Value 3 is neutral and lower ones turn the term into a bonus. Value 5 with a gap of 4 gives
    // 4 * 2 * 0.35 = 2.8. Values from 12 on start the scale again with a lower floor of 1.7.
    if (value <= 11) return std::max(dimMinusPieces, 2.f) * float(value - 3) * 0.35f;
    if (value <= 19) return std::max(dimMinusPieces, 1.7f) * float(value - 11) * 0.35f;
    Enforce::Fail(Format("Unexpected value for preferDimMinusPiecesSmall: {0}", value));
    return 0;
}

// Counting turns is the most expensive measure, and most variants don't need it.
bool CaresForZigs(int preference)
{
    // Values 5 to 8 have factor 0 in both tables, so skipping them leaves the score unchanged.
    return preference != -1 && (preference < 5 || preference > 8);
}

}  // namespace

bool SizeOk(int nPieces, int height, int width, int listCount, Difficulty diff, bool includeExtraHard,
            const SizeLimits& limits)
{
    bool isCrowded = includeExtraHard ? HasTooManyPieces(nPieces, height, width, diff, limits.piecesLimit)
                                      : nPieces > (height <= 8 ? 10 : 11);
    return !isCrowded && IsWidthOk(height, width, listCount, diff, limits);
}

float GetSimilarityScore(const FlowLevel& newLevel, const FlowLevel& pastLevel)
{
    bool sameWidth = newLevel.width() == pastLevel.width();
    bool sameSize = sameWidth && newLevel.height() == pastLevel.height();
    int piecesApart = std::abs(newLevel.nPieces - pastLevel.nPieces);
    // Equal size and piece count give 11 + 10 + 5 = 26, and so 62 before the difference in longest
    // lines is taken off. Another width and 2 pieces apart give 8, and so 26.
    int score = (sameSize ? 11 : sameWidth ? 1 : 0) + 10 - piecesApart;
    if (piecesApart == 0) score += sameSize ? 5 : 4;
    return float(2 * score + 10 - std::abs(newLevel.LongestLine() - pastLevel.LongestLine()));
}

float GetScore(const FlowLevel& level, float similarityScore, const LevelPreferences& preferences)
{
    auto& p = preferences;
    float lineFactor = GetLineLengthFactor(p.lineLengthPenalty), dimension = level.AverageDimension();
    float score = AdjustSimilarityScore(similarityScore, p.similarityScoreAdj);
    score += GetAdjustmentForWH(level.width(), level.height(), p.preferLargerDim);
    // The floors keep short lines from earning a bonus: a longest line under twice the average
    // side costs the same 3.7 as one of exactly twice.
    score += lineFactor * (std::max(2.f, float(level.LongestLine()) / dimension) * 1.85f);
    score += lineFactor * (std::max(5.f, level.AverageLengthDiff()) * 1.1f);
    score += GetAdjustmentForNPieces(level.nPieces, dimension, p.preferMorePieces, p.preferPiecesMatchDim,
                                     p.preferDimMinusPiecesSmall);
    score += GetAdjustmentForAlt(level.isAlt, p.preferAlt, p.preferAltNew);
    // Testing first avoids CalcZigs, which follows every line of the board. Once one of the two
    // terms has asked for it, the other reuses the result.
    if (CaresForZigs(p.preferMaxZigs))
        score += GetAdjustmentForMaxZigs(float(level.MaxZigs()), p.preferMaxZigs);
    if (CaresForZigs(p.preferAvZigs)) score += GetAdjustmentForAvZigs(level.AvZigs(), p.preferAvZigs);
    return score;
}

float AdjustSimilarityScore(float similarityScore, int similarityScoreAdj)
{
    return similarityScore * experiments::similarity.Of(similarityScoreAdj);
}

float GetAdjustmentForWH(int width, int height, int preferLargerDim)
{
    if (preferLargerDim == -1 || preferLargerDim == 2 || preferLargerDim == 3) return float(width);
    return float(height + 2 * width) * experiments::largerDim.Of(preferLargerDim);
}

float GetLineLengthFactor(int lineLengthPenalty)
{
    return experiments::lineLengths.Of(lineLengthPenalty);
}

float GetAdjustmentForNPieces(int nPieces, float avgDim, int preferMorePieces, int preferPiecesMatchDim,
                              int preferDimMinusPiecesSmall)
{
    float dimMinusPieces = avgDim - float(nPieces);
    // The first term uses the signed gap and so weighs only on boards with few pieces, while
    // Mismatch takes the distance either way. With an average side of 8 and nothing set, 5 pieces
    // cost 1.5 + 6 and 11 pieces cost 1 + 6.
    float result =
        std::max(dimMinusPieces, 2.f) * 0.5f + Mismatch(std::abs(dimMinusPieces), preferPiecesMatchDim);
    result += ForFewPieces(dimMinusPieces, preferDimMinusPiecesSmall);
    return result + float(nPieces) * experiments::morePieces.Of(preferMorePieces);
}

float GetAdjustmentForAlt(bool isAlt, int preferAlt, int preferAltNew)
{
    if (!isAlt) return 0;
    // The newer preference wins whenever it is set, even if its factor is 0.
    return preferAltNew == -1 ? experiments::alt.Of(preferAlt) : experiments::altNew.Of(preferAltNew);
}

float GetAdjustmentForMaxZigs(float maxZigs, int preferMaxZigs)
{
    return maxZigs * experiments::maxZigs.Of(preferMaxZigs);
}

float GetAdjustmentForAvZigs(float avZigs, int preferAvZigs)
{
    return avZigs * experiments::avZigs.Of(preferAvZigs);
}

}  // namespace lumidor::flow
