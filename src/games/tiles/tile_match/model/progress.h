// What outlasts a level: the stock of each power, the level that the player has reached, counts of plays.
#pragma once
#include "games/tiles/tile_match/model/level.h"
#include "models/record_model.h"

namespace lumidor::tile_match {

// The levels that teach something. A power is locked before its own.
enum class TutorialLevel { SolveTriple = 1, BackPower = 5, CompletePower = 9, ReshufflePower = 12 };

class Power : public RecordModel<Power> {
public:
    const int unlockLevelNumber;
    int increasedCount = 0, usedCount = 0;  // ever
    LUMIDOR_RECORD(increasedCount, usedCount)

    Power(const std::string& shortType, TutorialLevel unlockLevel);  // loads it

    const std::string& shortType() const { return *storageId; }
    int amount() const { return increasedCount - usedCount; }
    bool locked() const;
    void Use(bool free);  // throws when it isn't free and none is left
    void Increase(int n);
    void ResetToZero() { Increase(-amount()); }
    std::string_view storageName() const override { return "TapMatch.Power"; }
};

class TapMatchUser : public RecordModel<TapMatchUser> {
public:
    static constexpr const char* GAME_ID = "64_TAPMATCH";

    bool hasEverLost = false;
    LUMIDOR_RECORD(hasEverLost)

    TapMatchUser() { Load(); }

    static int currentLevelNumberUncapped();  // as the player sees it; 0 before the first play
    // The one to load: after the last, all but the first 50 come again.
    static int currentLevelNumberCapped();
    static void IncreaseLevelNumber() { ForceSetLevelNumber(currentLevelNumberUncapped() + 1); }
    static void ForceSetLevelNumber(int number);
    std::string_view storageName() const override { return "TapMatch.TapMatchUser"; }
};

// Since the app was started.
struct LevelProgress {
    int startedCount = 0, playedCount = 0, solvedCount = 0, lostCount = 0;

    static LevelProgress& FindOrInitializeByLevelNumber(int levelNumber);
    void LevelFinished(const Level& level);
};

}  // namespace lumidor::tile_match
