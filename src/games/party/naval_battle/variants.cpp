#include "games/party/naval_battle/variants.h"

namespace lumidor::naval_battle {
namespace {

constexpr const char* complaint = "Invalid abVal:{0} for index:{1}";
constexpr Experiment<float, 9> oldPace{
    OldAnimationTime, 1, {0.6f, 0.68f, 0.76f, 0.84f, 0.92f, 1, 1, 1, 1.08f}, complaint};

constexpr Experiment<float, 11> Pace(AbIndex index, float ifUnset = 1)
{
    return {index, ifUnset, {0.6f, 0.6f, 0.6f, 0.6f, 0.6f, 0.68f, 0.76f, 0.84f, 0.92f, 1, 1.08f}, complaint};
}

}  // namespace

const ExperimentSet experiments{oldPace.Retired(), NumberExperiment{OldInBetweenTurnsWait, 9}.Retired(),
                                Pace(AnimationTimeIndex), Pace(InBetweenTurnsWaitIndex)};

float GetAdj(AbIndex index, std::span<const int> values)
{
    return Pace(index, oldPace.In(values)).In(values);
}

}  // namespace lumidor::naval_battle
