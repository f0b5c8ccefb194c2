// Chooses the next level: one near the player's place on the difficulty curve, small enough for it, and as
// unlike the last few as can be.
#pragma once
#include "gameframework/loaders/new_level_loader.h"
#include "games/sorting/water_sort/level_preferences.h"

namespace lumidor::water_sort {

class WaterSortLevelLoader : public NewLevelLoader {
public:
    // Curves are numbered from 1. The ranges of those above 20 end at a difficulty, the others after a count.
    static int LastCurve(Difficulty difficulty) { return difficulty <= Difficulty::Medium ? 31 : 17; }
    static RangeFormat FormatOf(int curve) { return {curve > 20, false, false, 4}; }

    WaterSortLevelLoader(int difficultyCurve, Difficulty difficulty, bool useModel,
                         std::optional<int> limitLevelCount, int prevChosenSizeAbValue);

    // By its id. Null when it can't be read; the second doesn't report an id beyond the store.
    const WaterSortLevel* GetLevel(int levelN) { return store_.Get(levelN); }
    const WaterSortLevel* GetLevelSafe(int levelN)
    {
        return levelN < WaterSortLevel::numStored ? GetLevel(levelN) : nullptr;
    }
    // The level for a player who has solved `realLevelN`. Beyond the end of the curve its last 250 numbers
    // come again.
    WaterSortLevel GetLevel(int realLevelN, const LevelPreferences& preferences, bool hidingThisLevel);

private:
    using Store = sorting::LevelStore<WaterSortLevel>;

    std::string GetRangesFilename() const override;
    Store::Candidates Gather(int level, const LevelPreferences& preferences, bool hidingThisLevel);

    Store store_{"WaterSortLevelLoader"};
};

}  // namespace lumidor::water_sort
