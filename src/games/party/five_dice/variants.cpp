/*
 * Turns the stored experiment values into the odds and pause factors that the computer plays with.
 * The tables hold a default and the alternatives for each experiment, and the methods look up
 * their entry with the values of this Variants. OddsFor goes further: it takes the base odds for
 * the difficulty and weakens them as the person falls behind.
 */
#include "games/party/five_dice/variants.h"

#include <algorithm>
#include <cmath>

namespace lumidor::five_dice {
namespace {

using enum AbIndexes;

constexpr Experiment previewScores{PreviewScoresDefault, false, {false, true}};

// Easy, Medium and Hard.
constexpr Experiment<float, 9> bestChoiceOdds[] = {
    {BestChoiceOddsEasy, 0.25, {0.1, 0.15, 0.2, 0.25, 0.25, 0.25, 0.3, 0.35, 0.4}},
    {BestChoiceOddsMedium, 0.6, {0.45, 0.5, 0.55, 0.6, 0.6, 0.6, 0.65, 0.7, 0.75}},
    {BestChoiceOddsHard, 0.95, {0.85, 0.875, 0.9, 0.925, 0.95, 0.95, 0.95, 0.975, 1}}};
// Here a higher number means weaker play, the reverse of the table above.
constexpr Experiment<float, 9> worseRollOdds[] = {
    {WorseRollOddsEasy, 0.375, {0.3, 0.325, 0.35, 0.375, 0.375, 0.375, 0.4, 0.425, 0.45}},
    {WorseRollOddsMedium, 0.2, {0.125, 0.15, 0.175, 0.2, 0.2, 0.2, 0.225, 0.25, 0.275}},
    {WorseRollOddsHard, 0.05, {0.005, 0.02, 0.035, 0.05, 0.05, 0.05, 0.07, 0.09, 0.11}}};

// Factors on the computer's pauses.
constexpr auto unexpectedDelay = "Unexpected abVal for BotAnimationDelay: {0}";
constexpr Experiment<float, 12> delayBetweenRolls{
    BotAnimationDelayBetweenRolls,
    1.06,
    {0.9, 0.95, 1, 1.06, 1.06, 1.06, 1.12, 1.18, 1.24, 1.3, 1.36, 1.42},
    unexpectedDelay};
constexpr Experiment<float, 12> delayAfterSelect{
    BotAnimationDelayAfterSelect,
    1.18,
    {0.9, 0.95, 1.01, 1.09, 1.18, 1.18, 1.18, 1.27, 1.36, 1.45, 1.54, 1.65},
    unexpectedDelay};

constexpr Experiment newBotLogic{UseNewBotLogic, false, {false, true, true, true, true}};
// While the person is far behind, the computer errs so much more often.
constexpr float moreErrors[] = {0, 0, 0, 0, 0, 0.1, 0.2, 0.3, 0.4, 0.5, 0.6, 0.7};
constexpr Experiment moreBadRolls{IncreaseWorseRollOddsWhenBehind, 0.f, moreErrors};
constexpr Experiment moreBadChoices{IncreaseWorseChoiceOddsWhenBehind, 0.f, moreErrors};
// Below 1 it brings the weakening on sooner: a quarter of the full lead counts as 0.25 at exponent
// 1, but as 0.5 at exponent 0.5.
constexpr Experiment<float, 7> curve{BotLogicCurve, 1, {1, 1, 0.9, 0.8, 0.7, 0.6, 0.5}};  // an exponent

constexpr float fullLead = 60;  // points

// The default argument is evaluated at the call, so reports name BestChoiceOdds or WorseRollOdds
// instead of this helper.
float OddsOf(const Experiment<float, 9> (&experiments)[3], std::span<const int> values, Difficulty difficulty,
             const char* caller = __builtin_FUNCTION())
{
    int row = int(difficulty);
    if (row >= 0 && row < std::ssize(experiments)) return experiments[row].In(values, caller);
    Enforce::Fail(Format("Unexpected difficultySetting: {0}", difficulty), caller);
    // An unknown difficulty is reported and then played with Medium's default, whatever value is
    // stored for Medium.
    return experiments[int(Difficulty::Medium)].ifUnset;
}

}  // namespace

// Each Variants takes the length of its values from this set.
const ExperimentSet Variants::experiments{previewScores.Retired(),
                                          bestChoiceOdds[0],
                                          bestChoiceOdds[1],
                                          bestChoiceOdds[2],
                                          worseRollOdds[0],
                                          worseRollOdds[1],
                                          worseRollOdds[2],
                                          delayBetweenRolls,
                                          delayAfterSelect,
                                          newBotLogic,
                                          moreBadRolls,
                                          moreBadChoices,
                                          curve};

bool Variants::UseNewBotLogic() const
{
    return newBotLogic.In(values);
}

float Variants::BestChoiceOdds(Difficulty difficulty) const
{
    return OddsOf(bestChoiceOdds, values, difficulty);
}

float Variants::WorseRollOdds(Difficulty difficulty) const
{
    return OddsOf(worseRollOdds, values, difficulty);
}

Odds Variants::OddsFor(Difficulty difficulty, int behindAmount) const
{
    Odds odds{BestChoiceOdds(difficulty), WorseRollOdds(difficulty)};
    // Besides leaving a level or losing computer at full strength, this keeps negative amounts
    // away from the power below, which has no real result for them with a fractional exponent.
    if (behindAmount < 1) return odds;
    // The lead is capped at 60 points, so the ratio stays within 0 and 1.
    float ratio = std::pow(std::min(float(behindAmount) / fullLead, 1.f), curve.In(values));
    float best = odds.bestChoiceProb, errors = 1 + moreBadChoices.In(values) * ratio;
    // Good odds have their misses multiplied, poor odds are divided. With 0.5 more errors at half
    // the lead and exponent 1, errors is 1.25 and 0.95 becomes 1 - 0.05 * 1.25 = 0.9375.
    // Multiplying the misses of 0.25 by 1.7 would give 1 - 1.275, below zero, hence the division.
    return {best >= 0.5f ? 1 - (1 - best) * errors : best / errors,
            odds.worseRollProb * (1 + moreBadRolls.In(values) * ratio)};
}

float Variants::BotAnimationDelayBetweenRollsAdj() const
{
    return delayBetweenRolls.In(values);
}

float Variants::BotAnimationDelayAfterSelectAdj() const
{
    return delayAfterSelect.In(values);
}

}  // namespace lumidor::five_dice
