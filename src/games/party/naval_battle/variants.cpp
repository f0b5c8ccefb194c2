/*
 * Turns a player's stored experiment numbers into multipliers for the pace of the game. Each
 * multiplier looks at its own index first, then at the deprecated one, and is 1 if neither is set.
 */
#include "games/party/naval_battle/variants.h"

namespace lumidor::naval_battle {
namespace {

// Stored by number: never reorder.
LUMIDOR_ENUM(AbIndexes, OldAnimationTime, OldInBetweenTurnsWait, AnimationTime, InBetweenTurnsWait);

constexpr const char* complaint = "Invalid abVal:{0} for index:{1}";
constexpr Experiment<float, 9> oldPace{
    AbIndexes::OldAnimationTime, 1, {0.6f, 0.68f, 0.76f, 0.84f, 0.92f, 1, 1, 1, 1.08f}, complaint};

constexpr Experiment<float, 11> Pace(AbIndexes index, float ifUnset = 1)
{
    return {index, ifUnset, {0.6f, 0.6f, 0.6f, 0.6f, 0.6f, 0.68f, 0.76f, 0.84f, 0.92f, 1, 1.08f}, complaint};
}

// A player without a value keeps the pace of the deprecated index 0.
float GetAdj(AbIndexes index, std::span<const int> values)
{
    // With the new index unset and the old one at 8, oldPace gives 1.08, which Pace then returns
    // as its default.
    return Pace(index, oldPace.In(values)).In(values);
}

}  // namespace

const ExperimentSet Variants::experiments{
    oldPace.Retired(), NumberExperiment{AbIndexes::OldInBetweenTurnsWait, 9}.Retired(),
    Pace(AbIndexes::AnimationTime), Pace(AbIndexes::InBetweenTurnsWait)};

float Variants::AnimationTime() const
{
    return GetAdj(AbIndexes::AnimationTime, values);
}

float Variants::InBetweenTurnsWait() const
{
    return GetAdj(AbIndexes::InBetweenTurnsWait, values);
}

}  // namespace lumidor::naval_battle
