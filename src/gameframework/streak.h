// How many games in a row were won: the score of games with `hasStreakAsScore`. Kept for each game, language
// and difficulty, and listed in its statistics.
#pragma once
#include <string>

#include "foundation/difficulty.h"

namespace lumidor {

struct GameInfo;
class TemporalHighscores;

class Streak {
public:
    // 0 for games without one.
    void LoadStreak(const GameInfo& game, Difficulty difficulty, TemporalHighscores& best);
    int currentStreak() const { return currentStreak_; }
    void Add();
    void ResetStreak();
    // Lost, unless the player takes another life. Should the app end before the answer, it was lost.
    void SetPendingLevelFailed(bool pending);

private:
    std::string GetStreakKey() const;
    std::string GetPendingLevelFailedKey() const;
    void SaveStreak();
    void PutStreakInStats();

    const GameInfo* game_ = nullptr;
    Difficulty difficulty_{};
    TemporalHighscores* best_ = nullptr;
    std::string lastLoadedStreakKey_;  // of the language in which the game began
    int currentStreak_ = 0;
};

}  // namespace lumidor
