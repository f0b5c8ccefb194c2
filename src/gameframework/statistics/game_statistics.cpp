/*
 * Derives percentages, averages and log texts from the plain counters of a game. The ratios go
 * through Quotient, which settles the case of nothing played.
 */
#include "gameframework/statistics/game_statistics.h"

#include <cmath>

#include "foundation/format.h"

namespace lumidor {
namespace {

float Quotient(int total, int count)
{
    return count == 0 ? -1 : float(total) / float(count);
}

}  // namespace

float BaseStatistics::PercentSuccess() const
{
    return Quotient(totalSuccesses * 100, totalSuccesses + totalFails);
}

std::string BaseStatistics::PercentSuccessStr() const
{
    // Rounds to the nearest whole number, by default with halves to the even one: 1 of 8 is 12.5
    // and shows "12%".
    return Format("{0}%", int(std::nearbyint(PercentSuccess())));
}

std::string BaseStatistics::ToString() const
{
    return Format("[succ:{0}, fail:{1}]", totalSuccesses, totalFails);
}

float WordGameStatistics::AverageGuesses() const
{
    return Quotient(totalGuesses, totalSuccesses + totalFails);
}

// Divides the same total by fewer games: 12 guesses in 3 wins and 1 loss give 4 here, 3 in
// AverageGuesses.
float WordGameStatistics::AverageGuesses2() const
{
    return Quotient(totalGuesses, totalSuccesses);
}

std::string WordGameStatistics::ToString() const
{
    return Format("[succ:{0}, fail:{1}, totalGuesses:{2}, bestGuesses:{3}]", totalSuccesses, totalFails,
                  totalGuesses, bestGuesses);
}

}  // namespace lumidor
