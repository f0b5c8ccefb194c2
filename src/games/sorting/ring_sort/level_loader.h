// Chooses the next level: one near the player's place on the difficulty curve, small enough for it, and as
// unlike the last few as can be.
#pragma once
#include "gameframework/loaders/new_level_loader.h"
#include "games/sorting/ring_sort/level_preferences.h"
#include "games/sorting/shared/level_store.h"

namespace lumidor::ring_sort {

class RingSortLevelLoader : public NewLevelLoader2 {
public:
    static constexpr int numCurves = 35, numShortsAtStart = 16;

    // A negative limit takes so many level numbers off the end.
    RingSortLevelLoader(int difficultyCurve, Difficulty difficulty, bool useModel,
                        std::optional<int> limitLevelCount, int prevChosenSize2AbValue);

    // By its id, without nuts yet. Null when it can't be read.
    const RingSortLevel* GetLevel(int levelN) { return store_.Get(levelN); }
    // The level for a player who has solved `realLevelN`, without nuts yet. Beyond the end of the curve its
    // last `cycleAmount` numbers come again.
    RingSortLevel GetLevel(int realLevelN, const LevelPreferences& preferences, int cycleAmount,
                           bool hidingThisLevel);

private:
    using Store = sorting::LevelStore<RingSortLevel>;

    std::string GetRangesFilename() const override;
    Range RangeOrSpare(int level);
    Store::Candidates Gather(int level, const LevelPreferences& preferences, bool hidingThisLevel);
    void ReportLongSearch(const Store::Candidates& found, int target, const Range& range);

    Store store_{"RingSortLevelLoader"};
};

}  // namespace lumidor::ring_sort
