/*
 * Supplies levels in one of two ways, settled in the constructor. Curves below
 * LevelSet::firstCurve read a whole older list, from which GetLevel takes the entry at the level
 * number; other curves load ranges and let the shared chooser pick a candidate by filter,
 * similarity and score. Whether oldLevels_ is empty is the only mark of which way is in use, so
 * NumLevels and GetLevel both test it.
 */
#include "games/paths/flow/level_loader.h"

#include "foundation/save/resource_loaders.h"

namespace lumidor::flow {

FlowLevelLoader::FlowLevelLoader(const Options& options)
    : LevelChooser({.modelKey = "flow_prevChosen",
                    .diffCurve = options.difficultyCurve,
                    .difficulty = options.difficulty,
                    .useModel = options.useModel,
                    .prevChosenSizeAbValue = options.prevChosenSizeAbValue},
                   "Flow", options.altDiffN, LevelSet::levelCount, LevelSet::numSections),
      options(options),
      set_{options.altDiffN}
{
    PrefixedLogWithTimer log("FlowLevelLoader");
    if (diffCurve < LevelSet::firstCurve) {
        oldLevels_ = LoadLevelsOld(options);
        if (!oldLevels_.empty()) return;
        log.Error("Error loading old format levels, switching to dc 4!");
        // The name of the ranges file is built from diffCurve, so the curve is replaced before the
        // ranges are loaded. `options` still holds the curve that was asked for.
        diffCurve = LevelSet::firstCurve;
    }
    LoadRangesOrSpare(LevelSet::rangeFormat, LevelSet::firstCurve, options.limitLevelCount);
}

std::vector<FlowLevel> FlowLevelLoader::LoadLevelsOld(const Options& options)
{
    // The alternative list exists for Easy alone; at other difficulties altEasy has no effect.
    std::string name = options.difficulty == Difficulty::Easy && options.altEasy
                           ? OldAltEasyListName(options.altEasyN)
                           : OldListName(options.difficulty, options.difficultyCurve);
    try {
        // A missing or damaged file ends in the handler below. The empty list it returns makes the
        // constructor fall back to the newer curves.
        return ReadOldList(LoadFromBrotliFileToBinaryReader(name));
    } catch (const std::exception& error) {
        Log::Error(Format("FlowLevelLoader - Error reading from '{0}' (diff:{1}, dc:{2}, altEasy:{3} - e:{4}",
                          name, options.difficulty, options.difficultyCurve, options.altEasy, error.what()));
        return {};
    }
}

std::vector<FlowLevel> FlowLevelLoader::ReadSection(int section) const
{
    PrefixedLogWithTimer log("FlowLevelLoader.LoadSectionFor()");
    return ReadPack(LoadFromBrotliFileToBinaryReader(set_.PackName(section)));
}

int FlowLevelLoader::NumLevels() const
{
    return oldLevels_.empty() ? LevelChooser::NumLevels() : int(oldLevels_.size());
}

// The fewest and the most candidates to weigh. The minimum shrinks as levels go up and then stays
// at a floor: Easy starts at 15, has 11 at level 12 and stays at 5 from level 30.
std::pair<int, int> FlowLevelLoader::GetMinMaxCandidatesForNewWay(Difficulty diff, int level)
{
    switch (diff) {
        case Difficulty::Easy: return {std::max(15 - level / 3, 5), 300};
        case Difficulty::Medium: return {std::max(8 - level / 5, 4), 300};
        case Difficulty::Hard: return {std::max(5 - level / 5, 3), 250};
        case Difficulty::ExtraHard: return {std::max(4 - level / 5, 3), 200};
        case Difficulty::Online: break;
    }
    Enforce::Fail(Format("Unexpected diff!: {0}!", diff));
    return {0, 250};
}

const FlowLevel& FlowLevelLoader::GetLevel(int level, const LevelPreferences& preferences)
{
    PrefixedLogWithTimer log(
        Format("FlowLevelLoader.GetLevel(lvl:{0},{1},dc:{2},ad:{3})", level, diff, diffCurve, set_.altDiffN));
    // The older lists are played in order, so the preferences play no part. `at` throws for a
    // number past the end.
    if (!oldLevels_.empty()) return oldLevels_.at(level);

    auto [minCandidates, maxCandidates] = GetMinMaxCandidatesForNewWay(diff, level);
    // A hard filter, unlike the score: a level that fails it is not merely ranked lower. The
    // chooser's lambdas refer to local variables and to `preferences`, so they are valid only
    // during this call.
    auto accepts = [&](const FlowLevel& l) {
        return SizeOk(l.nPieces, l.height(), l.width(), level, diff, true, preferences.limits);
    };
    return Choose({level, minCandidates, maxCandidates, preferences.maxCandidatesLimit},
                  {.accepts = accepts,
                   .similarity = GetSimilarityScore,
                   .score = [&](auto& l, float similarity) { return GetScore(l, similarity, preferences); }});
}

}  // namespace lumidor::flow
