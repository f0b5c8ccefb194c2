// How many games in a row were won: the score of games with `hasStreakAsScore`. Kept for each game, language
// and difficulty, and listed in its statistics.
#pragma once
#include <string>

#include "foundation/difficulty.h"

namespace lumidor {

struct GameInfo;

class Streak {
public:
    void Load(const GameInfo& game, Difficulty difficulty);  // 0 for games without one
    int Count() const { return count_; }
    void Add();
    void End();
    // Lost, unless the player takes another life. Should the app end before the answer, it was lost.
    void SetAtRisk(bool atRisk);

private:
    void Save();

    const GameInfo* game_ = nullptr;
    Difficulty difficulty_{};
    std::string key_;  // of the language in which the game began
    int count_ = 0;
};

}  // namespace lumidor
