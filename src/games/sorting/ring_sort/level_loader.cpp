/*
 * Finds a stored level for a level number in two stages. The number leads to a range, which says
 * where in the store to begin and at what difficulty to end; from there records of a fitting size
 * are gathered, and the one with the lowest score is taken. The score compares a candidate with
 * `prevChosen`, and the id of the chosen level is noted afterwards. Where data is missing, curve
 * 0, a spare range or a level made from a seed steps in.
 */
#include "games/sorting/ring_sort/level_loader.h"

namespace lumidor::ring_sort {
namespace {

// The default preference asks for 1000 candidates, so it is this 200 that holds.
constexpr int fewestCandidates = 11, mostCandidates = 200;

// For when no pack can be read. The first ten seeds of this size all have a solution.
RingSortLevel SpareLevel(int levelN)
{
    RingSortLevel level;
    level.n = 8;
    level.seed = std::uint16_t(levelN % 10);
    return level;
}

}  // namespace

RingSortLevelLoader::RingSortLevelLoader(int difficultyCurve, Difficulty difficulty, bool useModel,
                                         std::optional<int> limitLevelCount, int prevChosenSize2AbValue)
    : NewLevelLoader2({.modelKey = "ringsort_prevChosen",
                       .diffCurve = difficultyCurve,
                       .difficulty = difficulty,
                       .useModel = useModel,
                       .prevChosenSize2AbValue = prevChosenSize2AbValue})
{
    DisposableTimer timer("RingSortLevelLoader");
    // `GetRangesFilename` reads `diffCurve`, so it has to be 0 before the second attempt.
    if (!Enforce::True(LoadRangesNew())) {
        diffCurve = 0;
        Enforce::True(LoadRangesNew());
    }
    int limit = limitLevelCount.value_or(0);
    // Of 500 levels, -100 leaves 400, but -250 is ignored, because it would take half of them.
    if (limit < 0 && -limit < NumLevels() / 2) SetNumLevels(NumLevels() + limit);
    if (limit > 0 && limit < NumLevels()) SetNumLevels(limit);
}

std::string RingSortLevelLoader::GetRangesFilename() const
{
    return sorting::RangesName(RingSortLevel::gameId, diffCurve, diff);
}

Range RingSortLevelLoader::RangeOrSpare(int level)
{
    // Set first, so that it stands for level numbers past the end of the loaded ranges.
    Range range = sorting::SpareRange(level, diff, RingSortLevel::numStored);
    if (level < NumLevels()) Guarded(GetRangesFilename(), [&] { range = GetRange(level, numShortsAtStart); });
    return range;
}

RingSortLevelLoader::Store::Candidates RingSortLevelLoader::Gather(int level,
                                                                   const LevelPreferences& preferences,
                                                                   bool hidingThisLevel)
{
    Range range = RangeOrSpare(level);
    int target = std::min(preferences.mostCandidates, mostCandidates);
    auto fits = [&](const RingSortLevel& record) {
        return preferences.SizeOk(record.n, record.numPerBottle, level, diff);
    };
    // A harder record than the range's end stops the search once 11 are held; with 10 it goes on
    // into harder ones.
    auto hasEnough = [&](const RingSortLevel& next, int held, int considered) {
        return held >= target || (held >= fewestCandidates && next.difficulty > range.endDiff) ||
               (considered >= 300 && held > 100);
    };
    int start = hidingThisLevel ? preferences.hiddenShift.Apply(range.pos) : range.pos;
    sorting::Choice choice{"RingSort", level, NumLevels(), target, diff, diffCurve};
    auto found = store_.Gather({start, fits, hasEnough, choice}, prevChosen);
    ReportLongSearch(found, target, range);
    return found;
}

void RingSortLevelLoader::ReportLongSearch(const Store::Candidates& found, int target, const Range& range)
{
    int considered = found.numConsidered;
    // `target` is at most 200, and 200 * 1.8 + 25 is 385, so nothing is reported up to 400. At
    // that target the error begins above 610. An empty result must leave here, as `front` and
    // `back` are used below.
    if (found.levels.empty() || (considered <= 400 && considered <= target * 1.8 + 25)) return;
    auto* atStart = range.pos < RingSortLevel::numStored ? GetLevel(range.pos) : nullptr;
    auto note = Format(
        "nConsidered:{0} (nCandidates:{1}, candidates:{2}, pos:{3}, endDiff:{4}, posDiff:{5}, "
        "candDiff:{6} - {7})",
        considered, target, found.levels.size(), range.pos, range.endDiff, atStart ? atStart->difficulty : -1,
        found.levels.front()->difficulty, found.levels.back()->difficulty);
    if (considered > target * 2.8 + 50)
        Log::Error("#CHOICE - A lot lot had to be considered!: " + note);
    else
        Log::Warning("#CHOICE - A lot had to be considered!: " + note);
}

RingSortLevel RingSortLevelLoader::GetLevel(int realLevelN, const LevelPreferences& preferences,
                                            int cycleAmount, bool hidingThisLevel)
{
    // The folded number picks the range, while the saved state and the spare level go by the real
    // one.
    int level = sorting::FoldLevel(realLevelN, NumLevels(), cycleAmount);
    DisposableTimer timer(Format("RingSortLevelLoader.GetLevel(lvl:{0},{1},dc:{2})", level, diff, diffCurve));
    LoadState(realLevelN, cycleAmount);
    auto candidates = Gather(level, preferences, hidingThisLevel);
    if (candidates.levels.empty()) return SpareLevel(realLevelN);

    auto chosen = Store::Choose(candidates, [&](const RingSortLevel& candidate) {
        auto similarity = [&](const RingSortLevel& past) {
            return preferences.GetSimilarityScore(candidate, past);
        };
        return preferences.AdjustSimilarityScore(store_.SimilarityToRecent(prevChosen, similarity),
                                                 candidate);
    });
    // The spare level returns before this, so it is not noted.
    NoteChosen(chosen.id);
    return chosen;
}

}  // namespace lumidor::ring_sort
