#include "games/paths/fill/level_loader.h"

#include "foundation/save/resource_loaders.h"
#include "models/by_variant.h"

namespace lumidor::fill {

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
        if (missingApart == 0) score = pastLevel.AllHashes().contains(newLevel.HashOfJustGrid()) ? 120 : 20;
    }
    if (float factor = ByVariant<float>(
            varyZigRatio, {0, 0, 0, 0, 0, 0, -0.08f, -0.28f, -0.6f, -1, -1.5f, -2.1f, -2.7f, -3.4f, -4.2f}, 0,
            "Unexpected varyZigRatio:{0}"))
        score += factor * std::abs(newLevel.ZigsRatio() - pastLevel.ZigsRatio());
    if (sameWidth) score += 5;
    if (missingApart <= 1) score += missingApart == 0 ? 5 : 1;
    if (cellsApart == 0) score += 2;
    score += float(10 - cellsApart);
    return score * 1.5f;
}

float FillLevelLoader::GetAdjustmentForProb(const FillLevel& l, int preferLowerProb)
{
    return l.solutionProb *
           ByVariant<float>(preferLowerProb, {-4.5f, -3, -1.5f, 0, 1.5f, 3, 3, 3, 4.5f, 6, 7.5f}, 3,
                            "GetAdjustmentForProb - unexpected value for preferLowerProb:{0}", 4.5f);
}

float FillLevelLoader::GetAdjustmentForNMissing(const FillLevel& l, int preferLessMissing,
                                                int preferLessMissingNew)
{
    if (preferLessMissing != -1)
        return float(l.NMissing()) *
               ByVariant<float>(preferLessMissing, {-5, -4, -3, -2, -1, -0.5f, 0, 0, 0, 1, 2, 3, 4, 5}, 0,
                                "GetAdjustmentForNMissing - unexpected value for preferLessMissing:{0}");
    return float(l.NMissing()) *
           ByVariant<float>(preferLessMissingNew, {-8, -7, -6, -5, -5, -5, -5, -5, -4, -3, -2, -1, 0}, -5,
                            "GetAdjustmentForNMissing - unexpected value for preferLessMissingNew:{0}", 0);
}

float FillLevelLoader::GetAdjustmentForNMissingWeighted(const FillLevel& l, int preferLessMissingWeighted)
{
    float factor = ByVariant<float>(
        preferLessMissingWeighted,
        {-4, -3.5f, -3, -2.333f, -1.666f, -1, -0.5f, 0, 0, 0, 0.5f, 1, 1.666f, 2.333f, 3}, 0,
        "GetAdjustmentForNMissingWeighted - unexpected value for preferLessMissingWeighted:{0}");
    return factor == 0 ? 0 : l.NMissingWeighted() * factor;
}

float FillLevelLoader::GetAdjustmentForSmaller(const FillLevel& l, int preferSmaller)
{
    return float(l.width + l.height) *
           ByVariant<float>(preferSmaller, {-5, -4, -3, -2, -1, -0.5f, 0, 0, 0, 1, 2, 3, 4, 5}, 0,
                            "GetAdjustmentForSmaller - unexpected value for preferSmaller:{0}");
}

}  // namespace lumidor::fill
