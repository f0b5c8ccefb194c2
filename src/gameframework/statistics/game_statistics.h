// Successes and guesses that a game counts in its own saved state.
#pragma once
#include <string>

#include "foundation/record.h"

namespace lumidor {

struct BaseStatistics {
    int totalSuccesses = 0, totalFails = 0;

    void AddResult(bool succeeded) { ++(succeeded ? totalSuccesses : totalFails); }
    float PercentSuccess() const;           // -1 before the first game
    std::string PercentSuccessStr() const;  // "67%"
    std::string ToString() const;

    LUMIDOR_RECORD(totalSuccesses, totalFails)
};

struct WordGameStatistics : BaseStatistics {
    int totalGuesses = 0, bestGuesses = -1;  // -1: none yet

    float AverageGuesses() const;   // of all games
    float AverageGuesses2() const;  // of the won ones
    std::string ToString() const;

    LUMIDOR_RECORD(totalSuccesses, totalFails, totalGuesses, bestGuesses)
};

}  // namespace lumidor
