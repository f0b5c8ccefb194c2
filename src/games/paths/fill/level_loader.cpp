/*
 * Chooses the next level by giving candidates a cost. GetLevel hands the base class's Choose three
 * functions: whether a level is allowed, how much it resembles an earlier one, and the final
 * score, which adds the variants' adjustments to that likeness. The lowest score wins, so a
 * positive adjustment is a penalty. Pack names and the pack format both come from set_, so they
 * stay in step.
 */
#include "games/paths/fill/level_loader.h"

#include "foundation/save/resource_loaders.h"
#include "games/paths/fill/experiments.h"

namespace lumidor::fill {

// The base is built before set_, so the level count comes from a temporary LevelSet with the same
// altDiffN. The ranges are loaded in the body, where set_ is ready and this class's overrides are
// in force.
FillLevelLoader::FillLevelLoader(const Options& options)
    : LevelChooser({.modelKey = "fill_prevChosen",
                    .diffCurve = options.difficultyCurve,
                    .difficulty = options.difficulty,
                    .useModel = options.useModel,
                    .prevChosenSizeAbValue = options.prevChosenSizeAbValue},
                   "Fill", options.altDiffN, LevelSet{options.altDiffN}.AllLevelsCount(),
                   LevelSet::numSections),
      options(options),
      set_{options.altDiffN}
{
    PrefixedLogWithTimer log(Format("FillLevelLoader()[NEW_FORMAT:{0}]", set_.NewFormat()));
    LoadRangesOrSpare(LevelSet::rangeFormat, 0, options.limitLevelCount);
}

std::vector<FillLevel> FillLevelLoader::ReadSection(int section) const
{
    PrefixedLogWithTimer log(Format("FillLevelLoader.LoadSectionFor()[NEW_FORMAT:{0}]", set_.NewFormat()));
    BitReader reader = LoadFromBrotliFileToBitReader(set_.PackName(section));
    return ReadPack(reader, set_.NewFormat());
}

const FillLevel& FillLevelLoader::GetLevel(int level, const LevelPreferences& preferences)
{
    PrefixedLogWithTimer log(Format("FillLevelLoader.GetLevel()[NEW_FORMAT:{0}]", set_.NewFormat()));
    log.Info(Format("lvl:{0},{1},dc:{2},ad:{3})", level, diff, diffCurve, set_.altDiffN));
    auto& p = preferences;
    auto score = [&](const FillLevel& l, float similarity) {
        float forMissing = p.preferLessMissingUseWeighted
                               ? GetAdjustmentForNMissingWeighted(l, p.preferLessMissingWeighted)
                               : GetAdjustmentForNMissing(l, p.preferLessMissing, p.preferLessMissingNew);
        return similarity + GetAdjustmentForProb(l, p.preferLowerProb) + forMissing +
               GetAdjustmentForSmaller(l, p.preferSmaller);
    };
    auto [minCandidates, maxCandidates] = GetMinMaxCandidates();
    return Choose(
        {level, minCandidates, maxCandidates, p.maxCandidatesLimit},
        {.accepts = [&](auto& l) { return SizeOk(l, level, diff); },
         .similarity = [&](auto& l, auto& past) { return GetSimilarityScore(l, past, p.varyZigRatio); },
         .score = score});
}

bool FillLevelLoader::SizeOk(const FillLevel& l, int listCount, Difficulty diff)
{
    // The generator stores wins out of 64 walks, so the highest value below 1 is 63/64, about
    // 0.984: the limit singles out levels that were won every time.
    return l.solutionProb < 0.999f || (listCount <= 1 && diff == Difficulty::Easy);
}

float FillLevelLoader::GetSimilarityScore(const FillLevel& newLevel, const FillLevel& pastLevel,
                                          int varyZigRatio)
{
    int missingApart = std::abs(newLevel.NMissing() - pastLevel.NMissing());
    int cellsApart = std::abs(newLevel.NumEmpty() - pastLevel.NumEmpty());
    bool sameWidth = newLevel.width == pastLevel.width;

    float score = 0;
    if (sameWidth && newLevel.height == pastLevel.height) {
        score = 10;
        // Only the grids are compared, so the same holes with another start still count as a
        // repeat. Without the turn term, a repeat gets (120 + 5 + 5 + 2 + 10) * 1.5 = 213, and
        // another pattern with as many holes gets 63.
        if (missingApart == 0) score = pastLevel.AllHashes().contains(newLevel.HashOfJustGrid()) ? 120 : 20;
    }
    if (float factor = experiments::zigRatio.Of(varyZigRatio))
        score += factor * std::abs(newLevel.ZigsRatio() - pastLevel.ZigsRatio());
    if (sameWidth) score += 5;
    if (missingApart <= 1) score += missingApart == 0 ? 5 : 1;
    if (cellsApart == 0) score += 2;
    // Goes below zero from 11 cells apart on: 14 apart gives -4, which favours levels of a clearly
    // different size.
    score += float(10 - cellsApart);
    return score * 1.5f;
}

float FillLevelLoader::GetAdjustmentForProb(const FillLevel& l, int preferLowerProb)
{
    return l.solutionProb * experiments::lowerProb.Of(preferLowerProb);
}

float FillLevelLoader::GetAdjustmentForNMissing(const FillLevel& l, int preferLessMissing,
                                                int preferLessMissingNew)
{
    // The newer variant has a say only where the older one is unset.
    if (preferLessMissing != -1) return float(l.NMissing()) * experiments::lessMissing.Of(preferLessMissing);
    return float(l.NMissing()) * experiments::lessMissingNew.Of(preferLessMissingNew);
}

float FillLevelLoader::GetAdjustmentForNMissingWeighted(const FillLevel& l, int preferLessMissingWeighted)
{
    float factor = experiments::lessMissingWeighted.Of(preferLessMissingWeighted);
    // A factor of 0 returns early, so the weighted measure isn't worked out for nothing.
    return factor == 0 ? 0 : l.NMissingWeighted() * factor;
}

float FillLevelLoader::GetAdjustmentForSmaller(const FillLevel& l, int preferSmaller)
{
    return float(l.width + l.height) * experiments::smaller.Of(preferSmaller);
}

}  // namespace lumidor::fill
