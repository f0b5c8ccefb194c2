/*
 * Turns stored experiment indexes into the chances that the computer errs. Each setting has a
 * table, and a stored index picks its entry: 2 for MediumShallower gives 0.4. Hard gets 0 for both
 * chances whatever is stored.
 */
#include "games/board/four_in_a_row/variants.h"

namespace lumidor::four_in_a_row {
namespace {

using enum AbIndexes;

constexpr auto complaint = "Unexpected ab-value for setting {1}";
constexpr float shallower[] = {0, 0.2, 0.4, 0.6, 0.8, 1};
constexpr Experiment<float, 9> easyNextBest{
    EasyNextBest, 0, {0, 0.04, 0.08, 0.12, 0.16, 0.2, 0.24, 0.28, 0.32}, complaint};
constexpr Experiment<float, 6> oldEasyShallower{OldEasyShallower, 0, shallower, complaint};
constexpr Experiment<float, 6> mediumShallower{MediumShallower, 0, shallower, complaint};
constexpr Experiment<std::optional<float>, 9> easyShallower{
    EasyShallower, {}, {0.05, 0.1, 0.15, 0.2, 0.2, 0.2, 0.25, 0.3, 0.35}};

}  // namespace

// Listed in the order of AbIndexes. Retired settings keep their places, so the numbers of later
// ones do not shift.
const ExperimentSet Variants::experiments{easyNextBest.Retired(), oldEasyShallower.Retired(), mediumShallower,
                                          easyShallower};

float Variants::ShallowerProbability(Difficulty difficulty) const
{
    // The empty default tells an unset value from a chosen one, and lets the older setting decide
    // when the newer is unset.
    if (difficulty == Difficulty::Easy) return easyShallower.In(values).value_or(oldEasyShallower.In(values));
    return difficulty == Difficulty::Medium ? mediumShallower.In(values) : 0;
}

float Variants::NextBestProbability(Difficulty difficulty) const
{
    return difficulty == Difficulty::Easy ? easyNextBest.In(values) : 0;
}

}  // namespace lumidor::four_in_a_row
