/*
 * Chooses a stored level that suits the player's progress and differs from those played lately.
 * GetCurrentLevel turns the level index into a range, Candidates walks the stored levels from the
 * start of that range, and Score rates what it finds, with the lowest score winning. The choice is
 * noted in `prevChosen`, which influences later searches and scores, so the order of calls
 * matters. Packs are read when first needed and kept in `packs_`. If no candidate turns up, a new
 * level is made instead.
 */
#include "games/numbers/number_sums/level_loader.h"

#include <algorithm>

#include "foundation/log/enforce.h"
#include "foundation/log/log.h"
#include "foundation/log/timed_log.h"
#include "foundation/save/resource_loaders.h"
#include "foundation/text/texts.h"
#include "games/numbers/number_sums/strategies.h"
#include "platform/base/random.h"
#include "platform/base/report.h"

namespace lumidor::number_sums {
namespace {

// Until there are this many, the search goes on past the end difficulty of the range.
constexpr int minCandidates = 4;
constexpr float weightDecay = 0.763f, leastWeight = 0.06f;  // of ever older levels

bool AllowsHardest(int variant, int rangeIndex, Difficulty difficulty)
{
    // Higher variants hold the hardest strategy back longer: up to 1 it may appear anywhere, 2 and
    // 3 need at least Hard, and above 10 it is ruled out.
    if (variant <= 1) return true;
    if (variant > 10 || difficulty < Difficulty::Hard) return false;
    if (variant <= 3) return true;
    // On Hard, variant 4 allows it from range 400, variant 5 from range 700, and 6 to 10 not at
    // all.
    if (difficulty == Difficulty::Hard) return variant <= 5 && rangeIndex >= (variant == 4 ? 400 : 700);
    // Above Hard, variants 4 to 6 give a bound of zero or less, so they allow it from the start.
    // Variant 7 waits for range 200 and variant 10 for range 800.
    return rangeIndex >= 200 * (variant - 6);
}

// A search that passes over many levels means that the ranges don't suit the variants.
void ReportLongSearch(int considered, int limit)
{
    // With a limit of 20, more than 46 levels considered give a warning and more than 100 an
    // error.
    if (considered > 2.5 * limit + 50)
        Log::Error(Format("A lot lot had to be considered!: {0} (vs nCandidates:{1})", considered, limit));
    else if (considered > 1.3 * limit + 20)
        Log::Warning(Format("A lot had to be considered!: {0} (vs nCandidates:{1})", considered, limit));
}

NumberSumsLevel MakeLevel(Difficulty difficulty)
{
    // The sides stop at 7, so 8x8 levels come from the packs alone.
    int side = minSide + std::min(int(difficulty), 3);
    // Tries seeds until SolvedLevel accepts one, with no limit on the attempts.
    for (;;)
        if (auto level = SolvedLevel(side, Random::Current().Int(0, 1 << 23))) return *level;
}

}  // namespace

bool LevelChoice::SizeOk(const NumberSumsLevel& level, int rangeIndex, Difficulty difficulty) const
{
    if (level.n_rows == 4 && difficulty >= Difficulty::Hard) return false;
    // A `limit8x8` from 1 to 4 doesn't exclude these levels but makes their score worse in
    // GetAdjustmentFor8x8.
    if (level.n_rows == 8 && (difficulty == Difficulty::Easy || limit8x8 > 4)) return false;
    if (level.n_rows == 5 && difficulty == Difficulty::ExtraHard && (rangeIndex == 0 || exclude5x5InXHard))
        return false;
    return !level.HasHardestStrategy() || AllowsHardest(limitHardestStart, rangeIndex, difficulty);
}

// The share of digits that both have, wherever they stand.
float LevelChoice::GetSimilarityScore(const NumberSumsLevel& newLevel, const NumberSumsLevel& pastLevel) const
{
    // This is only reported: the score is still computed, and the digits then match completely.
    if (newLevel.Equals(pastLevel))
        Log::Error(Format("newLevel identical to past level - newLevel.id:{0}, pastLevel.id:{1}",
                          newLevel.Hash(), pastLevel.Hash()));
    int counts[2][10]{};
    for (int i = 0; auto* level : {&newLevel, &pastLevel}) {
        for (int r = 0; r < level->n_rows; ++r)
            for (int c = 0; c < level->n_cols; ++c) ++counts[i][level->grid[r][c]];
        ++i;
    }
    int common = 0, either = 0;
    for (int digit = 1; digit <= 9; ++digit) {
        // A digit found 3 times in one level and 5 times in the other adds 3 to `common` and 5 to
        // `either`. A 4x4 level against a 5x5 one thus reaches at most 16 / 25 = 0.64 before
        // `otherSize` is taken off.
        common += std::min(counts[0][digit], counts[1][digit]);
        either += std::max(counts[0][digit], counts[1][digit]);
    }
    return float(common) / either - (newLevel.n_rows != pastLevel.n_rows ? otherSize : 0);
}

float LevelChoice::GetAdjustmentForSize(const NumberSumsLevel& level) const
{
    return perRow * (level.n_rows == 8 ? rowsOf8x8 : level.n_rows);
}

float LevelChoice::GetAdjustmentFor8x8(const NumberSumsLevel& level) const
{
    // Adds 0.11 to 0.44, and since low scores win, an 8x8 level then needs to be less similar to
    // the past ones to be chosen.
    return level.n_rows == 8 && limit8x8 >= 1 && limit8x8 <= 4 ? 0.11f * limit8x8 : 0;
}

float LevelChoice::GetAdjustmentForHardestStrat(const NumberSumsLevel& level) const
{
    return level.HasHardestStrategy() ? hardestStrategy : 0;
}

// --- the loader -------------------------------------------------------------------------------------

NumberSumsLevelLoader::NumberSumsLevelLoader(const LevelLoaderOptions& options, const LevelChoice& choice,
                                             int altDiffN)
    : NewLevelLoader(options), choice_(choice), altDiffN_(altDiffN)
{
    DisposableTimer timer(LogPrefix("NumberSumsLoader()"));
    if (LoadRanges({})) return;
    Log::Error(
        Format("Error loading ranges for dc:{0}, so switching diffCurve to 0 and trying again!", diffCurve));
    // GetRangesFilename puts `diffCurve` in the name, so the second attempt asks for another file.
    // Should that fail too, empty ranges lead to no candidates and GetCurrentLevel makes a level.
    diffCurve = 0;
    LoadRanges({});
}

std::string NumberSumsLevelLoader::LogPrefix(const char* operation) const
{
    return Format("{0}[NEW_FORMAT:{1}]", operation, altDiffN_ == 3);
}

std::string NumberSumsLevelLoader::GetRangesFilename() const
{
    bool hasOwn = diff == Difficulty::ExtraHard && choice_.ExcludingHardestStrat();
    return Format("111_NUMBERSUMS/levels_{0}_{1}{2}", ToLowerSafe(EnumName(diff)), diffCurve,
                  hasOwn ? "x" : "");
}

int NumberSumsLevelLoader::GetInternalIndex(int levelIndex) const
{
    // Indexes past the usable ranges repeat the last `numCycling` of them. With 900 usable and 300
    // cycling, 1000 becomes 700, and 1300 goes through 1000 to 700. `numCycling` must be positive,
    // or the loop wouldn't end.
    int usable = choice_.levelLimit.value_or(NumLevels() - choice_.numLeftOut);
    // Moves halfway towards the full number: 800 usable of 1000 become 900.
    if (diff == Difficulty::ExtraHard && choice_.ExcludingHardestStrat()) usable = (usable + NumLevels()) / 2;
    // At least one, so that the loop ends at index 0 even without ranges.
    usable = std::max(1, std::min(usable, NumLevels()));
    while (levelIndex >= usable) levelIndex -= std::min(choice_.numCycling, usable);
    return levelIndex;
}

std::vector<NumberSumsLevel> NumberSumsLevelLoader::LoadSectionFor(int levelN) const
{
    DisposableTimer timer(LogPrefix("NumberSumsLoader.LoadSectionFor()"));
    std::vector<NumberSumsLevel> levels;
    Guarded("Loading a level pack", [&] {
        BitReader reader = LoadFromBrotliFileToBitReader(PackName(levelN / levelsPerPack));
        // Assigned only after the whole pack has been read, so a failure leaves the list empty and
        // not half filled.
        levels = ReadPack(reader, levelN / levelsPerPack);
    });
    return levels;
}

const NumberSumsLevel* NumberSumsLevelLoader::GetLevel(int id)
{
    if (!Enforce::LessThan(id, AllLevelsCount)) return nullptr;
    // A pack that came back empty is kept as well, so it isn't read again for each of its ids. Id
    // 4000 is entry 250 of pack 3.
    auto [entry, isNew] = packs_.try_emplace(id / levelsPerPack);
    auto& pack = entry->second;
    if (isNew) pack = LoadSectionFor(id);
    int index = id % levelsPerPack;
    // Callers hold such pointers while further packs are loaded, so the levels of a loaded pack
    // must stay in place.
    return index < std::ssize(pack) ? &pack[index] : nullptr;
}

// From the start of the range upwards; if that finds none, from the last level downwards.
std::vector<const NumberSumsLevel*> NumberSumsLevelLoader::Candidates(int rangeIndex)
{
    std::vector<const NumberSumsLevel*> candidates;
    if (allRanges.empty()) return candidates;
    Range range = allRanges[rangeIndex];
    int considered = 0;
    for (int id = range.pos, step = 1; id >= 0 && std::ssize(candidates) < choice_.candidateLimit;
         id += step, ++considered) {
        if (id >= AllLevelsCount) {
            ReportEndOfLevels(rangeIndex, int(candidates.size()));
            if (!candidates.empty()) break;
            Log::Error("Reached end with no candidates - switching to going backwards...");
            // The last level is examined in this same pass, and from there the loop runs down
            // until the id falls below zero.
            id = AllLevelsCount - 1;
            step = -1;
        }
        auto* level = GetLevel(id);
        if (!level) continue;
        // Levels harder than the range are accepted only while there are fewer than
        // `minCandidates`.
        if (level->difficulty > range.endDiff && std::ssize(candidates) >= minCandidates) break;
        if (choice_.SizeOk(*level, rangeIndex, diff) && !prevChosen.Contains(std::uint16_t(id)))
            candidates.push_back(level);
    }
    ReportLongSearch(considered, choice_.candidateLimit);
    return candidates;
}

// Only the last range is expected to reach that far.
void NumberSumsLevelLoader::ReportEndOfLevels(int rangeIndex, int numCandidates) const
{
    // Reaching the end is a mere warning for the last range, and only if it found something.
    if (numCandidates > 0 && rangeIndex >= NumLevels() - 1)
        return Log::Warning(Format("Exceeded allLevels count:{0}, i:{0}, nCandidates:{1}, rangesSz:{2}",
                                   AllLevelsCount, numCandidates, NumLevels()));
    Enforce::Fail(
        Format("NumberSums.GetLevel({0}) - exceeded allLevels count:{1}, i:{1}, "
               "nCandidates:{2}, rangesSz:{3}, diff:{4}, dc:{5}, ad:{6}",
               rangeIndex, AllLevelsCount, numCandidates, NumLevels(), diff, diffCurve, altDiffN_));
}

float NumberSumsLevelLoader::Score(const NumberSumsLevel& level)
{
    float similarity = 0, weight = 1;
    // The latest level counts fully, the one before 0.763, then 0.582. Age 10 still has 0.067 and
    // age 11 would have 0.051, so at most eleven levels count, with a total weight of about 4.0.
    for (int age = 0; weight >= leastWeight; ++age, weight *= weightDecay) {
        auto id = prevChosen.FromBack(age);
        if (!id) break;
        auto complaint = [&] {
            return Format("prevChosen level #{0} out of range (allLevelsSz:{1}, so ignoring!", *id,
                          AllLevelsCount);
        };
        // Skips the entry, but the weight still shrinks for the next one.
        if (!Enforce::LessThan(int(*id), AllLevelsCount, complaint)) continue;
        if (auto* past = GetLevel(*id)) similarity += weight * choice_.GetSimilarityScore(level, *past);
    }
    return similarity + choice_.GetAdjustmentForSize(level) + choice_.GetAdjustmentFor8x8(level) +
           choice_.GetAdjustmentForHardestStrat(level);
}

NumberSumsLevel NumberSumsLevelLoader::GetCurrentLevel(int levelIndex)
{
    DisposableTimer timer(LogPrefix("NumberSumsLoader.GetLevel()"));
    const NumberSumsLevel* best = nullptr;
    float bestScore = 0;
    for (auto* level : Candidates(GetInternalIndex(levelIndex))) {
        float score = Score(*level);
        // On a tie the candidate found first stays.
        if (best && score >= bestScore) continue;
        best = level;
        bestScore = score;
    }
    // A level made here isn't noted as chosen.
    if (!best) {
        Log::Error(Format("No stored level for level index {0}, so making one", levelIndex));
        return MakeLevel(diff);
    }
    constexpr int memories[] = {25, 50, 75, 100};
    bool hasVariant = prevChosenSizeAbValue >= 1 && prevChosenSizeAbValue <= 7;
    // Variants 1, 2 and 3 give 50, 75 and 100, variant 4 gives 25, and 5 to 7 repeat 50 to 100.
    // Values outside 1 to 7 give 25.
    NoteChosen(std::uint16_t(best->LevelID), memories[hasVariant ? prevChosenSizeAbValue % 4 : 0]);
    return *best;
}

}  // namespace lumidor::number_sums
