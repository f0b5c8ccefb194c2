/*
 * Picks a level's index from the sorted set. LoadRangesOrSpare has to fill allRanges first. Choose
 * then lets Gather walk the set from the range's start, weighs every candidate against the recent
 * levels, and takes the lowest score. prevChosen ties the choices together: it bars levels from
 * being candidates, supplies the recent ones, and takes in each new choice.
 */
#include "games/paths/shared/level_chooser.h"

#include <cctype>

#include "collections/list_extensions.h"

namespace lumidor::paths {
namespace {

struct CandidateInf {
    int id;
    float similarityScore;
};

// The A/B value 1 gives 100 and 2 gives 50. Any other, such as the default -1, gives 1000, so that
// mostly the search's own maxCandidates decides in Gather.
int CandidateLimit(int maxCandidatesLimit)
{
    return maxCandidatesLimit == 1 ? 100 : maxCandidatesLimit == 2 ? 50 : 1000;
}

// Values 4 to 7 give the same sizes as 0 to 3, and a value outside the table gives 25.
int NumToRemember(int prevChosenSizeAbValue)
{
    constexpr int sizes[] = {25, 50, 75, 100, 25, 50, 75, 100};
    return prevChosenSizeAbValue >= 0 && prevChosenSizeAbValue < 8 ? sizes[prevChosenSizeAbValue] : 25;
}

void ReportLongScan(int considered, int limit)
{
    std::string figures = Format(" levels had to be considered: {0}, for a limit of {1}", considered, limit);
    // For a limit of 100, the warning starts above 150 levels and the error above 300.
    if (considered > limit * 2.5 + 50)
        Log::Error("Very many" + figures);
    else if (considered > limit * 1.3 + 20)
        Log::Warning("Many" + figures);
}

}  // namespace

LevelChooserBase::LevelChooserBase(const LevelLoaderOptions& options, const char* game, int altDiffN,
                                   int levelCount)
    : NewLevelLoader(options), game_(game), altDiffN_(altDiffN), levelCount_(levelCount)
{}

void LevelChooserBase::LoadRangesOrSpare(const RangeFormat& format, int spareCurve,
                                         std::optional<int> limitLevelCount)
{
    if (!Enforce::True(LoadRanges(format))) {
        Log::Error(Format("Error loading ranges for dc:{0}, so switching diffCurve to {1} and trying again!",
                          diffCurve, spareCurve));
        diffCurve = spareCurve;
        if (!Enforce::True(LoadRanges(format))) {
            constexpr int count = 1000;
            // With 3000 levels and a diff of 1, the positions run from 600 to 1599. The start is
            // at most three fifths of the set and the stretch a third of it, so the positions stay
            // inside.
            int start = levelCount_ / 5 * std::min(int(diff), 3);
            for (int i = 0; i < count; ++i)
                allRanges.push_back({.pos = std::uint16_t(start + i * (levelCount_ / 3) / count)});
        }
    }
    // Only ever shortens the list; a limit above its size changes nothing.
    if (limitLevelCount && *limitLevelCount < int(allRanges.size())) allRanges.resize(*limitLevelCount);
}

int LevelChooserBase::Choose(const Search& search, const CriteriaById& criteria)
{
    auto candidates = Gather(search, criteria);
    // The remembered levels may be all that stood in the way, so they are forgotten and the search
    // runs once more.
    if (candidates.empty()) {
        prevChosen.Reset();
        candidates = Gather(search, criteria);
    }
    auto recent = WeightedRecentLevels(criteria);
    std::vector<CandidateInf> scored;
    for (int id : candidates) {
        float similarity = 0;
        for (auto [pastId, weight] : recent) similarity += weight * criteria.similarity(id, pastId);
        scored.push_back({id, criteria.score(id, similarity)});
    }
    int chosen = MinElement(scored, &CandidateInf::similarityScore).id;
    NoteChosen(std::uint16_t(chosen), NumToRemember(prevChosenSizeAbValue));
    return chosen;
}

// Upwards from the range's start. Where that finds nothing, downwards from the end of the set.
std::vector<int> LevelChooserBase::Gather(const Search& search, const CriteriaById& criteria) const
{
    const Range& range = allRanges.at(search.level);
    int limit = std::min(CandidateLimit(search.maxCandidatesLimit), search.maxCandidates);
    std::vector<int> candidates;
    int considered = 0;
    // From 900 in a set of 1000, this goes up to 999 and, if nothing was found, from 999 down to
    // 0. Levels that can't be read count as considered too.
    for (int id = range.pos, step = 1; id >= 0 && int(candidates.size()) < limit; id += step, ++considered) {
        if (id >= levelCount_) {
            ReportEndOfSet(search.level, id, int(candidates.size()));
            if (!candidates.empty()) break;
            Log::Error("Reached end with no candidates - switching to going backwards...");
            id = levelCount_ - 1;
            step = -1;
        }
        // Comes before `accepts`: in LevelChooser this call loads the level's pack, and `accepts`
        // then uses the level without a null check.
        auto difficulty = criteria.difficulty(id);
        if (!difficulty) continue;
        // Leaving the range's difficulty isn't enough to stop; the walk goes on until it has
        // minCandidates.
        if (*difficulty > range.endDiff && int(candidates.size()) >= search.minCandidates) break;
        if (criteria.accepts(id) && !prevChosen.Contains(std::uint16_t(id))) candidates.push_back(id);
    }
    ReportLongScan(considered, limit);
    return candidates;
}

void LevelChooserBase::ReportEndOfSet(int level, int id, int candidates) const
{
    std::string where = Format("allLevels count:{0}, i:{1}, nCandidates:{2}, rangesSz:{3}", levelCount_, id,
                               candidates, allRanges.size());
    // Running out at the last level numbers is only worth a warning as long as there are
    // candidates.
    if (candidates > 0 && level >= NumLevels() - 1) return Log::Warning("Exceeded " + where);
    Enforce::Fail(Format("{0}.GetLevel({1}) - exceeded {2}, diff:{3}, dc:{4}, ad:{5}", game_, level, where,
                         diff, diffCurve, altDiffN_));
}

// The newest first, with falling weights: the last eleven levels count.
std::vector<std::pair<int, float>> LevelChooserBase::WeightedRecentLevels(const CriteriaById& criteria) const
{
    std::vector<std::pair<int, float>> recent;
    float weight = 1;
    // The weight at age 10 is about 0.067; at age 11 it would be about 0.051, which ends the loop.
    for (int age = 0; weight >= 0.06f; ++age, weight *= 0.763f) {
        auto id = prevChosen.FromBack(age);
        if (!id) break;
        bool isInSet = Enforce::LessThan(*id, levelCount_, [&] {
            return Format("prevChosen level #{0} out of range (allLevelsSz:{1}, so ignoring!", *id,
                          levelCount_);
        });
        // Asking for the difficulty also loads the old level's pack, which the similarity needs. A
        // level that is skipped still uses up its weight.
        if (isInSet && criteria.difficulty(*id)) recent.emplace_back(*id, weight);
    }
    return recent;
}

std::string LowerCaseName(Difficulty difficulty)
{
    std::string name = EnumName(difficulty);
    for (char& letter : name) letter = char(std::tolower(letter));
    return name;
}

std::string AltDiffSuffix(int altDiffN)
{
    return altDiffN == -1 ? "" : Format("_ad{0}", altDiffN);
}

}  // namespace lumidor::paths
