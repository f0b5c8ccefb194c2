// What is kept for each difficulty: the board in progress, the free hints and the statistics.
#pragma once
#include "foundation/save/json.h"
#include "gameframework/statistics/base_statistics.h"
#include "games/logic/minesweeper/minefield.h"
#include "games/logic/minesweeper/settings.h"

namespace lumidor::minesweeper {

// All but the board, which is stored as one packed text.
struct Counters : BaseStatistics {
    int numHintsRemaining = 0;
    bool gameIsFinished = true;  // won, lost, abandoned or never started
    int moveN = 0;               // digs on this board
    int numSolvedSinceLastHintGift = 0;
    int extraLifesUsed = 0;
    std::int64_t timeSoFarOnThisPuzzleMs = 0;
    int hintsUsed = 0;
    int currentExtraHintEvery = 0;
    Vec2i firstMove;
    LUMIDOR_RECORD(totalSuccesses, totalFails, numHintsRemaining, gameIsFinished, moveN,
                   numSolvedSinceLastHintGift, extraLifesUsed, timeSoFarOnThisPuzzleMs, hintsUsed,
                   currentExtraHintEvery, firstMove)
};

struct StateForDiff : Counters {
    Minefield boardState;  // of size 0 where there is none

    StateForDiff() = default;
    explicit StateForDiff(const Settings& settings);

    void StartBoard(const Settings& settings);
    std::string AllCells64() const;
    // A text that can't be read is logged and leaves a finished game without a board; the counters stay.
    void SetAllCells64(const std::string& text);
    std::string DumpState() const;
};

}  // namespace lumidor::minesweeper

template<>
struct lumidor::JsonConv<lumidor::minesweeper::StateForDiff> {
    static Json WriteJson(const minesweeper::StateForDiff& state);
    static minesweeper::StateForDiff ReadJson(const Json& json);
};
