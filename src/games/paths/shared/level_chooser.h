// Chooses the level for a level number from a set that is sorted by difficulty and stored in packs.
//
// The level number's range gives the candidates. The one that is least similar to the recent levels and best
// fits the player's A/B variants is chosen. Each game supplies the similarity and the score.
#pragma once
#include <functional>
#include <optional>
#include <vector>

#include "foundation/log/timed_log.h"
#include "gameframework/loaders/new_level_loader.h"
#include "platform/base/report.h"

namespace lumidor::paths {

// The part that doesn't depend on the level type: it refers to levels by their index in the set.
class LevelChooserBase : public NewLevelLoader {
protected:
    struct Search {
        int level = 0;  // the level number
        int minCandidates = 0, maxCandidates = 0;
        int maxCandidatesLimit = -1;  // A/B value
    };
    struct CriteriaById {
        // Nothing where the level can't be read.
        std::function<std::optional<float>(int id)> difficulty;
        std::function<bool(int id)> accepts;
        std::function<float(int id, int pastId)> similarity;
        std::function<float(int id, float similarity)> score;  // the lowest wins
    };

    LevelChooserBase(const LevelLoaderOptions& options, const char* game, int altDiffN, int levelCount);

    // Falls back on `spareCurve`, and where that can't be read either, on ranges spread evenly over the set.
    void LoadRangesOrSpare(const RangeFormat& format, int spareCurve, std::optional<int> limitLevelCount);
    // Remembers the choice. Throws when the whole set has no level to offer.
    int Choose(const Search& search, const CriteriaById& criteria);

private:
    std::vector<int> Gather(const Search& search, const CriteriaById& criteria) const;
    void ReportEndOfSet(int level, int id, int candidates) const;
    std::vector<std::pair<int, float>> WeightedRecentLevels(const CriteriaById& criteria) const;

    const char* game_;
    int altDiffN_, levelCount_;
};

// A Level has a `difficulty` and `IsSound()`.
template<class Level>
class LevelChooser : public LevelChooserBase {
public:
    int AllLevelsCount() const { return int(allLevels_.size()); }
    // By its index in the set. Null beyond the set, and where its pack is missing or damaged.
    const Level* GetLevelSafe(int levelN)
    {
        if (levelN < 0 || levelN >= AllLevelsCount()) return nullptr;
        if (!sectionWasRead_[levelN / sectionSize_]) LoadSectionFor(levelN);
        return allLevels_[levelN].get();
    }

protected:
    struct Criteria {
        std::function<bool(const Level&)> accepts;
        std::function<float(const Level& newLevel, const Level& pastLevel)> similarity;
        std::function<float(const Level&, float similarity)> score;
    };

    LevelChooser(const LevelLoaderOptions& options, const char* game, int altDiffN, int levelCount,
                 int numSections)
        : LevelChooserBase(options, game, altDiffN, levelCount),
          allLevels_(levelCount),
          sectionWasRead_(numSections),
          sectionSize_((levelCount + numSections - 1) / numSections)
    {}

    virtual std::vector<Level> ReadSection(int section) const = 0;  // throws when it is missing or damaged

    const Level& Choose(const Search& search, const Criteria& criteria)
    {
        auto at = [this](int id) -> const Level& { return *allLevels_[id]; };
        CriteriaById byId{
            .difficulty =
                [this](int id) {
                    auto* level = GetLevelSafe(id);
                    return level ? std::optional(float(level->difficulty)) : std::nullopt;
                },
            .accepts = [&](int id) { return criteria.accepts(at(id)) && Enforce::True(at(id).IsSound()); },
            .similarity = [&](int id, int pastId) { return criteria.similarity(at(id), at(pastId)); },
            .score = [&](int id, float similarity) { return criteria.score(at(id), similarity); },
        };
        return at(LevelChooserBase::Choose(search, byId));
    }

private:
    // A pack that fails is reported once and passed over from then on.
    void LoadSectionFor(int levelN)
    {
        int section = levelN / sectionSize_, first = section * sectionSize_;
        sectionWasRead_[section] = true;
        Guarded("Error loading a pack of levels", [&] {
            auto levels = ReadSection(section);
            int expected = std::min(sectionSize_, AllLevelsCount() - first);
            Enforce::Equal(levels.size(), expected);
            for (int k = 0; k < std::min(expected, int(levels.size())); ++k) {
                levels[k].id = std::uint16_t(first + k);
                allLevels_[first + k] = std::make_unique<Level>(std::move(levels[k]));
            }
        });
    }

    std::vector<std::unique_ptr<Level>> allLevels_;
    std::vector<bool> sectionWasRead_;
    int sectionSize_;
};

std::string LowerCaseName(Difficulty difficulty);  // "extrahard", as in the names of resources
// "_ad4" for the alternative set 4, nothing for -1.
std::string AltDiffSuffix(int altDiffN);

}  // namespace lumidor::paths
