// How often a game was solved and how often lost, and the guesses of word games. Games keep it in their own
// saved state.
#pragma once
#include <algorithm>
#include <cmath>
#include <string>

#include "foundation/save/record.h"
#include "foundation/text/format.h"
#include "models/debug_options.h"

namespace lumidor {

struct BaseStatistics {
    int totalSuccesses = 0, totalFails = 0;
    LUMIDOR_RECORD(totalSuccesses, totalFails)

    void AddResult(bool succeeded) { ++(succeeded ? totalSuccesses : totalFails); }
    // 0 to 100, whatever a damaged record counts; -1 when nothing was played.
    float PercentSuccess() const
    {
        int all = totalSuccesses + totalFails;
        if (all <= 0) return -1;
        return std::clamp(float(totalSuccesses) * 100 / float(all), 0.f, 100.f);
    }
    // "67%", or a dash when nothing was played.
    std::string PercentSuccessStr() const
    {
        return PercentSuccess() < 0 ? "–" : Format("{0}%", int(std::nearbyint(PercentSuccess())));
    }
    std::string ToString() const { return Format("[succ:{0}, fail:{1}]", totalSuccesses, totalFails); }
    static auto AddDebugOptionsCategory() { return DebugOptions::CreateCategory("Stats"); }
};

struct WordGameStatistics : BaseStatistics {
    int totalGuesses = 0, bestGuesses = -1;  // -1: none yet
    LUMIDOR_RECORD(totalSuccesses, totalFails, totalGuesses, bestGuesses)

    float AverageGuesses() const { return GuessesOver(totalSuccesses + totalFails); }
    float AverageGuesses2() const { return GuessesOver(totalSuccesses); }  // of the games won
    std::string ToString() const
    {
        return Format("[succ:{0}, fail:{1}, totalGuesses:{2}, bestGuesses:{3}]", totalSuccesses, totalFails,
                      totalGuesses, bestGuesses);
    }

private:
    float GuessesOver(int games) const { return games == 0 ? -1 : float(totalGuesses) / float(games); }
};

}  // namespace lumidor
