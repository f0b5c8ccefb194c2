// The computer's choice of one play: each is scored by a few features of the position, without looking ahead.
#pragma once
#include "foundation/difficulty.h"
#include "games/race/backgammon/board.h"

namespace lumidor::backgammon {

struct BackgammonPlayDataCPU {
    BackgammonPlayData play;
    int boardClearDifference = 0;   // of a bear-off: 1 for an exact die, more for a higher one
    int numberOfPiecesRemoved = 0;  // hits
    bool pilonOriginIsProtectedAfter = false,
         pilonDestinyIsProtectedAfter = false;  // no single piece stays there
    bool moveToValidPilon = false;              // lands without a hit
};

struct BackgammonCPU {
    Difficulty difficulty = Difficulty::Medium;  // which features count
    float difficultyValue = 0;                   // how likely a play is considered with all of them

    static BackgammonPlayDataCPU LoadPlayDataForCPU(const BackgammonBoard& board, BackgammonPlayData play);
    int GetPlayScore(const BackgammonPlayDataCPU& data, Random& random) const;  // takes one draw
    std::optional<BackgammonPlayData> SelectPlayForCPU(const BackgammonBoard& board, Random& random) const;
};

}  // namespace lumidor::backgammon
