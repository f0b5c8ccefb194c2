/*
 * Keeps what the player has gained in saved records, and reads the level reached from GameUser. A
 * Power holds two running totals whose difference is the stock, and saves after changing them. The
 * level number is stored uncapped and folded into the range of levels when it is read for loading.
 * LevelProgress lives in a static map instead and is never saved here.
 */
#include "games/tiles/tile_match/model/progress.h"

#include "foundation/text/format.h"
#include "games/tiles/tile_match/model/level_configs.h"
#include "models/game_user.h"

namespace lumidor::tile_match {

Power::Power(const std::string& shortType, TutorialLevel unlockLevel)
    : RecordModel(shortType), unlockLevelNumber(int(unlockLevel))
{
    Load();
    // Damaged counts leave no stock.
    usedCount = std::max(usedCount, 0);
    // Comes second because usedCount is its lower bound: 2 increased and 5 used become 5 and 5, a
    // stock of 0.
    increasedCount = std::max(increasedCount, usedCount);
}

bool Power::locked() const
{
    return TapMatchUser::currentLevelNumberUncapped() < unlockLevelNumber;
}

void Power::Use(bool free)
{
    // Both totals then rise by one, so a free use leaves the stock as it was, even at 0.
    if (free) ++increasedCount;
    if (amount() < 1) throw std::logic_error(Format("Not enough {0}: {1}", shortType(), amount()));
    ++usedCount;
    Save();
}

void Power::Increase(int n)
{
    increasedCount += n;
    Save();
}

int TapMatchUser::currentLevelNumberUncapped()
{
    return std::max(GameUser::FindOrInitialize(GAME_ID).levelNumber, 0);
}

int TapMatchUser::currentLevelNumberCapped()
{
    constexpr int playedOnce = 50;
    int number = std::max(currentLevelNumberUncapped(), 1);
    if (number <= Chapter::totalLevelsCount) return number;
    // With 520 levels, 521 gives 51 + 470 % 470 = 51.
    return playedOnce + 1 + (number - playedOnce - 1) % (Chapter::totalLevelsCount - playedOnce);
}

void TapMatchUser::ForceSetLevelNumber(int number)
{
    auto& user = GameUser::FindOrInitialize(GAME_ID);
    user.levelNumber = number;
    user.Save();
}

LevelProgress& LevelProgress::FindOrInitializeByLevelNumber(int levelNumber)
{
    static std::map<int, LevelProgress> all;
    return all[levelNumber];
}

void LevelProgress::LevelFinished(const Level& level)
{
    ++playedCount;
    ++(level.finishReason == Level::FinishReason::Success ? solvedCount : lostCount);
}

}  // namespace lumidor::tile_match
