// The player's progress in one difficulty, as text and back.
#pragma once
#include "games/numbers/number_sums/board.h"

namespace lumidor::number_sums {

constexpr int maxLives = 3;

struct SavedGame {
    int currentLevel = 0, currentLevelId = 0;  // the counter from 0, and the place in the packs
    std::int64_t currentLevelHash = 0;
    std::int64_t timeSoFarOnThisPuzzleMs = 0;
    int hintsUsedOnThisPuzzle = 0;
    NumberSums board;
    int lives = maxLives;
    int hintsRemaining = 1;

    std::string Serialize() const;
    static SavedGame Deserialize(const std::string& text);  // throws when damaged
    static SavedGame ReadHeader(const std::string& text);   // only which level it is; throws too
};

}  // namespace lumidor::number_sums
