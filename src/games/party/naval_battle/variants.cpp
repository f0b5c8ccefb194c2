#include "games/party/naval_battle/variants.h"

namespace lumidor::naval_battle {
namespace {

enum AbIndexes { OldAnimationTime, OldInBetweenTurnsWait, AnimationTimeIndex, InBetweenTurnsWaitIndex };

constexpr const char* complaint = "Invalid abVal:{0} for index:{1}";
constexpr Experiment<float, 9> oldPace{
    OldAnimationTime, 1, {0.6f, 0.68f, 0.76f, 0.84f, 0.92f, 1, 1, 1, 1.08f}, complaint};

constexpr Experiment<float, 11> Pace(AbIndexes index, float ifUnset = 1)
{
    return {index, ifUnset, {0.6f, 0.6f, 0.6f, 0.6f, 0.6f, 0.68f, 0.76f, 0.84f, 0.92f, 1, 1.08f}, complaint};
}

// A player without a value keeps the pace of the deprecated index 0.
float GetAdj(AbIndexes index, std::span<const int> values)
{
    return Pace(index, oldPace.In(values)).In(values);
}

}  // namespace

const ExperimentSet Variants::experiments{oldPace.Retired(),
                                          NumberExperiment{OldInBetweenTurnsWait, 9}.Retired(),
                                          Pace(AnimationTimeIndex), Pace(InBetweenTurnsWaitIndex)};

float Variants::AnimationTime() const
{
    return GetAdj(AnimationTimeIndex, values);
}

float Variants::InBetweenTurnsWait() const
{
    return GetAdj(InBetweenTurnsWaitIndex, values);
}

}  // namespace lumidor::naval_battle
