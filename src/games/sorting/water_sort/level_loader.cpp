/*
 * Picks a level in three steps: the level number gives a range in the store, Gather() collects
 * fitting candidates from there, and the one with the best score is chosen and remembered. The
 * constructor settles the curve and loads its ranges, on which the later steps depend. Scores
 * weigh likeness to recently chosen levels against the player's preferences.
 */
#include "games/sorting/water_sort/level_loader.h"

namespace lumidor::water_sort {
namespace {

constexpr int usualCurve = 10, cycleAmount = 250;

// From `fewest` on, the search may stop at the range's end difficulty; at `most` it stops in any
// case.
struct CandidateCounts {
    int fewest, most;
};

// For the curves whose ranges end at a difficulty.
CandidateCounts CountsFor(Difficulty difficulty, int level)
{
    // At level 30 this gives 5 and 235. The lower limits are reached at level 36 for the first
    // number and level 400 for the second.
    if (difficulty == Difficulty::Easy) return {std::max(15 - level / 3, 3), std::max(250 - level / 2, 50)};
    if (difficulty == Difficulty::Medium) return {std::max(8 - level / 5, 2), std::max(150 - level / 2, 30)};
    // Other difficulties don't get here, since their curves end at 17 and only those above 20 use
    // these counts.
    Enforce::Fail(Format("Unexpected diff!: {0}!", difficulty));
    return {0, 250};
}

// For when no pack can be read.
WaterSortLevel SpareLevel()
{
    // Two empty bottles and four mixed ones. GetLevel() returns it before NoteChosen(), so it
    // isn't remembered as chosen.
    WaterSortLevel level;
    level.vals = {0, 0, 0, 0, 0, 0, 0, 0, 1, 2, 3, 4, 2, 1, 4, 3, 3, 4, 1, 2, 4, 3, 2, 1};
    return level;
}

}  // namespace

WaterSortLevelLoader::WaterSortLevelLoader(int difficultyCurve, Difficulty difficulty, bool useModel,
                                           std::optional<int> limitLevelCount, int prevChosenSizeAbValue)
    : NewLevelLoader({.modelKey = "watersort_prevChosen",
                      .diffCurve = difficultyCurve,
                      .difficulty = difficulty,
                      .useModel = useModel,
                      .prevChosenSizeAbValue = prevChosenSizeAbValue})
{
    DisposableTimer timer("WaterSortLevelLoader");
    if (diff > Difficulty::ExtraHard) Enforce::Fail(Format("Unexpected difficulty:{0}", diff));
    // The usual curve, 10, exists for both lengths of curve list, so it can stand in at any
    // difficulty.
    if (!Enforce::InRange(diffCurve, 1, LastCurve(diff) + 1)) diffCurve = usualCurve;
    if (!Enforce::True(LoadRanges(FormatOf(diffCurve)))) {
        diffCurve = usualCurve;
        Enforce::True(LoadRanges(FormatOf(diffCurve)));
    }
    // A limit can only shorten the curve; one beyond its end changes nothing.
    if (limitLevelCount && *limitLevelCount < NumLevels()) allRanges.resize(*limitLevelCount);
}

std::string WaterSortLevelLoader::GetRangesFilename() const
{
    return sorting::RangesName(WaterSortLevel::gameId, diffCurve, diff);
}

WaterSortLevelLoader::Store::Candidates WaterSortLevelLoader::Gather(int level,
                                                                     const LevelPreferences& preferences,
                                                                     bool hidingThisLevel)
{
    Range range =
        level < NumLevels() ? allRanges[level] : sorting::SpareRange(level, diff, WaterSortLevel::numStored);
    int start = range.pos, target = range.nCandidates;
    // The start moves only on a level that hides colours and only past the threshold. The two
    // extra candidates count just for the older curves, as the newer ones don't use `target`.
    if (auto& shift = preferences.hiddenShift; hidingThisLevel && shift && shift->threshold < start) {
        start = shift->Apply(start);
        target += 2;
    }
    bool doingNewWay = FormatOf(diffCurve).doingNewWay;
    CandidateCounts counts = doingNewWay ? CountsFor(diff, level) : CandidateCounts{0, target};
    int limit = std::min(preferences.mostCandidates, counts.most);

    bool isVeryFirst = diff == Difficulty::Easy && level == 0;
    auto fits = [&](const WaterSortLevel& record) {
        // Only the very first easy level may open with a bottle that is already complete.
        return preferences.SizeOk(record.N(), level, diff, diffCurve) &&
               (isVeryFirst || !record.AnyBottleFull());
    };
    auto hasEnough = [&](const WaterSortLevel& next, int held, int) {
        // The limit comes first, so a small mostCandidates wins even over `fewest`.
        return held >= limit || (doingNewWay && held >= counts.fewest && next.difficulty > range.endDiff);
    };
    sorting::Choice choice{"Watersort", level, NumLevels(), limit, diff, diffCurve};
    auto found = store_.Gather({start, fits, hasEnough, choice}, prevChosen);

    // With a limit of 20, more than 46 records looked at give a warning and more than 100 an
    // error. The level is still chosen.
    if (found.numConsidered > limit * 2.5 + 50)
        Log::Error(
            Format("A lot lot had to be considered!: {0} (vs nCandidates:{1})", found.numConsidered, limit));
    else if (found.numConsidered > limit * 1.3 + 20)
        Log::Warning(
            Format("A lot had to be considered!: {0} (vs nCandidates:{1})", found.numConsidered, limit));
    return found;
}

WaterSortLevel WaterSortLevelLoader::GetLevel(int realLevelN, const LevelPreferences& preferences,
                                              bool hidingThisLevel)
{
    int level = sorting::FoldLevel(realLevelN, NumLevels(), cycleAmount);
    DisposableTimer timer(
        Format("WaterSortLevelLoader.GetLevel(lvl:{0},{1},dc:{2})", level, diff, diffCurve));
    auto candidates = Gather(level, preferences, hidingThisLevel);
    if (candidates.levels.empty()) return SpareLevel();

    auto chosen = Store::Choose(candidates, [&](const WaterSortLevel& candidate) {
        auto similarity = [&](const WaterSortLevel& past) {
            return preferences.GetSimilarityScore(candidate, past);
        };
        return preferences.AdjustSimilarityScore(store_.SimilarityToRecent(prevChosen, similarity), candidate,
                                                 diffCurve);
    });
    constexpr int memories[] = {25, 50, 75, 100};  // the variants have them twice
    // Negative variants count as 0 and higher ones wrap round: -1 remembers 25 levels, 5 remembers
    // 50.
    NoteChosen(chosen.id, memories[std::max(prevChosenSizeAbValue, 0) % 4]);
    return chosen;
}

}  // namespace lumidor::water_sort
