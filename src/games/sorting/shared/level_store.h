// A game's stored levels, sorted by difficulty, and the steps of choosing the next one from them.
#pragma once
#include <algorithm>
#include <functional>
#include <string>
#include <vector>

#include "collections/list_extensions.h"
#include "foundation/log/timed_log.h"
#include "foundation/save/resource_loaders.h"
#include "gameframework/loaders/bucketed_list.h"
#include "gameframework/loaders/chosen_levels.h"
#include "gameframework/loaders/level_ranges.h"
#include "platform/base/report.h"

namespace lumidor::sorting {

// Names of the resources in a game's folder, such as "99_WATERSORT".
std::string PackName(std::string_view gameId, int pack);
std::string RangesName(std::string_view gameId, int curve, Difficulty difficulty);

// A level number beyond the last of `numLevels` goes back by `cycleAmount` until it is one of them.
int FoldLevel(int level, int numLevels, int cycleAmount);
// Stands in for a range that can't be read: a place that still moves on with the level number.
Range SpareRange(int level, Difficulty difficulty, int storeSize);

// A level that hides colours is taken from further down: what lies above `threshold` shrinks by `factor`.
struct HiddenLevelShift {
    int threshold = 50;
    float factor = 1;

    int Apply(int start) const
    {
        return start > threshold ? int(threshold + (start - threshold) * factor) : start;
    }
};

// The choice that a search serves, for its reports.
struct Choice {
    const char* game = "";
    int level = 0, numLevels = 0, target = 0;
    Difficulty difficulty{};
    int curve = 0;

    // Running into the end of the store is expected only on the last level numbers.
    void ReportEndOfStore(int storeSize, int numConsidered, int numCandidates) const;
};

// `Level` has an `id`, the constants `gameId`, `numStored` and `numPerPack`, and a static `Read(BitReader&)`.
template<class Level>
class LevelStore {
public:
    explicit LevelStore(const char* loaderName) : loaderName_(loaderName) {}

    // Null when its pack can't be read, which is reported once.
    const Level* Get(int id)
    {
        if (!Enforce::InRange(id, 0, Level::numStored)) return nullptr;
        int pack = id / Level::numPerPack;
        if (!allLevels.LoadedBucket(pack) && !Contains(damagedPacks_, pack) &&
            !Guarded(PackName(Level::gameId, pack), [&] { LoadSectionFor(pack); }))
            damagedPacks_.push_back(pack);
        return allLevels.TryGet(id);
    }

    struct Search {
        int start = 0;
        std::function<bool(const Level&)> fits;
        std::function<bool(const Level& next, int numCandidates, int numConsidered)> hasEnough;
        Choice choice;
    };
    struct Candidates {
        std::vector<const Level*> levels;
        int numConsidered = 0;
    };
    // Walks up from the start, and down from it if that finds nothing. Where no level fits any is taken, and
    // last of all a recent one: the result is empty only when no pack can be read.
    Candidates Gather(const Search& search, const ChosenLevels& recent)
    {
        auto isNew = [&](const Level& level) { return !recent.Contains(level.id); };
        std::function<bool(const Level&)> tests[] = {
            [&](const Level& level) { return search.fits(level) && isNew(level); }, isNew,
            [](const Level&) { return true; }};
        Candidates found;
        for (auto& accepts : tests) {
            Walk(search, +1, accepts, found);
            if (!found.levels.empty()) break;
            Log::Error("Reached end with no candidates - switching to going backwards...");
            Walk(search, -1, accepts, found);
            if (!found.levels.empty()) break;
        }
        return found;
    }

    // The sum of `similarity(past level)` over the last eleven levels, the latest counting most.
    float SimilarityToRecent(const ChosenLevels& recent, const std::function<float(const Level&)>& similarity)
    {
        float score = 0, weight = 1;
        for (int back = 0; weight >= 0.06f && recent.FromBack(back); ++back, weight *= 0.763f) {
            int id = *recent.FromBack(back);
            auto outOfRange = [id] {
                return Format("prevChosen level #{0} out of range (allLevelsSz:{1}, so ignoring!", id,
                              Level::numStored);
            };
            if (!Enforce::LessThan(id, Level::numStored, outOfRange)) continue;
            if (auto* past = Get(id)) score += weight * similarity(*past);
        }
        return score;
    }

    struct CandidateInf {
        const Level* level;
        float similarityScore;
    };
    // The one with the smallest score; the first among equals.
    static const Level& Choose(const Candidates& candidates, const std::function<float(const Level&)>& score)
    {
        std::vector<CandidateInf> scored;
        for (auto* level : candidates.levels) scored.push_back({level, score(*level)});
        return *MinElement(scored, &CandidateInf::similarityScore).level;
    }

private:
    void LoadSectionFor(int pack)
    {
        DisposableTimer timer(Format("{0}.LoadSectionFor()", loaderName_));
        BitReader reader = LoadFromBrotliFileToBitReader(PackName(Level::gameId, pack));
        int first = pack * Level::numPerPack, count = reader.ReadUInt16();
        if (count != std::min(Level::numPerPack, Level::numStored - first))
            throw std::out_of_range(Format("Unexpected number of levels: {0}", count));
        std::vector<Level> levels;
        for (int i = 0; i < count; ++i)
            levels.emplace_back(Level::Read(reader)).id = std::uint16_t(first + i);
        allLevels.SetListForBucket(pack, std::move(levels));
    }

    void Walk(const Search& search, int step, const std::function<bool(const Level&)>& accepts,
              Candidates& found)
    {
        for (int id = std::min(search.start, Level::numStored - 1); id >= 0; id += step) {
            int held = int(found.levels.size());
            if (id == Level::numStored) return search.choice.ReportEndOfStore(id, found.numConsidered, held);
            auto* level = Get(id);
            if (!level) continue;
            if (held > 0 && search.hasEnough(*level, held, found.numConsidered)) return;
            if (accepts(*level)) found.levels.push_back(level);
            ++found.numConsidered;
        }
    }

    static constexpr int numPacks = (Level::numStored + Level::numPerPack - 1) / Level::numPerPack;
    const char* loaderName_;  // for the log
    BucketedList<Level> allLevels{numPacks, Level::numPerPack, Level::numStored};
    std::vector<int> damagedPacks_;
};

}  // namespace lumidor::sorting
