/*
 * Turns A/B values into the numbers that the match is played with. Some experiments have a table
 * of outcomes of their own, while the numbered ones share the factors in GetAdjust, which scale a
 * base number. The constructor of Variants looks each of them up once, and unset values give the
 * defaults. Variants::experiments lists the same experiments with their ranges for whoever hands
 * out the values.
 */
#include "games/arcade/disc_soccer/variants.h"

#include "foundation/log/log.h"

namespace lumidor::disc_soccer {
namespace {

using enum AbIndexes;

// Unset gives no number rather than 1, so that the constructor can tell it apart and fall back on
// OldPower.
constexpr Experiment<std::optional<float>, 10> power{
    Power,
    {},
    {1.09, 1.12, 1.15, 1.18, 1.18, 1.18, 1.21, 1.24, 1.27, 1.3},
    "Unexpected abVal for MaxPower: {0}"};
// Values up to 6 shift nothing; from 7 on each adds 0.088, so 9 gives 0.264.
constexpr Experiment<float, 13> goalShift{
    GoalOffset, 0, {0, 0, 0, 0, 0, 0, 0, 0.088, 0.176, 0.264, 0.352, 0.44, 0.528}};
constexpr Experiment<float, 13> zoom{
    Zoom, 42, {38, 39, 40, 41, 42, 42, 42, 42, 42, 43, 44, 45, 46}, "Unexpected abVal for ZoomMax: {0}"};
constexpr Experiment formationChange{FormationChange, true, {false, false, false, true}};
// Values up to 6 leave out no formation; 7 leaves out number 0, 8 number 1, and so on.
constexpr Experiment formationLeftOut{DisabledFormation, -1, {-1, -1, -1, -1, -1, -1, -1, 0, 1, 2, 3, 4, 5}};

// Gives the factor for a value: 0 gives 0.88, 4 to 7 give 1 and 13 gives 1.18. With goOneLower
// everything moves down a place, so 0 gives 0.85 and the neutral values are 5 to 8.
float GetAdjust(std::span<const int> values, ExperimentIndex index, bool goOneLower = false)
{
    constexpr float factors[] = {0.85f, 0.88f, 0.91f, 0.94f, 0.97f, 1,     1,    1,
                                 1,     1.03f, 1.06f, 1.09f, 1.12f, 1.15f, 1.18f};  // from -1 on
    int value = index.In(values);
    // Unset has to be caught before the value is lowered, as -1 is also a place in the table and
    // would give 0.85.
    if (value == -1) return 1;
    value -= goOneLower;
    if (value >= -1 && value + 1 < std::ssize(factors)) return factors[value + 1];
    // A value beyond the table is logged and then leaves the base number as it is.
    Log::Error(
        Format("Unexpected abVal of {0} for idx {1} (goOneLower:{2})", value, index.value, goOneLower));
    return 1;
}

}  // namespace

// The entries stand in the order of AbIndexes, so a new one takes the same place in both. Retired
// ones stay listed, since the constructor still reads their values.
const ExperimentSet Variants::experiments{NumberExperiment(PlayerDrag, 13),
                                          NumberExperiment(PlayerMass, 12),
                                          NumberExperiment(BallDrag, 13),
                                          NumberExperiment(BallMass, 12),
                                          NumberExperiment(PlayerBounce, 13),
                                          NumberExperiment(BallBounce, 13),
                                          NumberExperiment(WallBounce, 13),
                                          NumberExperiment(OldPower, 14).Retired(),
                                          goalShift,
                                          formationChange.Retired(),
                                          zoom,
                                          formationLeftOut.Retired(),
                                          power};

// A set Power decides the throw force alone: value 4 gives 1.18 * 100 = 118. Otherwise OldPower's
// factor is used, and with both unset the force is 100. Only the two drags are looked up one value
// lower.
Variants::Variants(std::span<const int> values)
    : playerDrag(GetAdjust(values, PlayerDrag, true) * 1.1f),
      playerMass(GetAdjust(values, PlayerMass) * 3.3f),
      ballDrag(GetAdjust(values, BallDrag, true) * 0.9f),
      ballMass(GetAdjust(values, BallMass) * 0.77f),
      playerBounce(GetAdjust(values, PlayerBounce) * 0.56f),
      ballBounce(GetAdjust(values, BallBounce) * 0.78f),
      wallBounce(GetAdjust(values, WallBounce) * 0.88f),
      maxThrowForce(power.In(values).value_or(GetAdjust(values, OldPower)) * 100),
      goalOffset(goalShift.In(values)),
      zoomMax(zoom.In(values)),
      changesFormation(formationChange.In(values)),
      disabledFormation(formationLeftOut.In(values))
{}

}  // namespace lumidor::disc_soccer
