#include "games/arcade/disc_soccer/variants.h"

#include "foundation/log/enforce.h"
#include "foundation/log/log.h"

namespace lumidor::disc_soccer {
namespace {

constexpr int unset = -1;

float GetAdjust(const Tuning::AbValues& ab, Experiment index, bool goOneLower = false)
{
    constexpr float factors[] = {0.85f, 0.88f, 0.91f, 0.94f, 0.97f, 1,     1,    1,
                                 1,     1.03f, 1.06f, 1.09f, 1.12f, 1.15f, 1.18f};  // from -1 on
    if (ab(index) == unset) return 1;
    int value = ab(index) - goOneLower;
    if (value >= -1 && value + 1 < std::ssize(factors)) return factors[value + 1];
    Log::Error(Format("Unexpected abVal of {0} for idx {1} (goOneLower:{2})", value, int(index), goOneLower));
    return 1;
}

float MaxPower(const Tuning::AbValues& ab)
{
    constexpr float factors[] = {1.09f, 1.12f, 1.15f, 1.18f, 1.18f, 1.18f, 1.21f, 1.24f, 1.27f, 1.3f};
    int value = ab(Power);
    if (value == unset) return GetAdjust(ab, OldPower);
    if (value >= 0 && value < std::ssize(factors)) return factors[value];
    Enforce::Fail(Format("Unexpected abVal for MaxPower: {0}", value));
    return 1.18f;
}

float ZoomMax(int value)
{
    constexpr float factors[] = {42, 38, 39, 40, 41, 42, 42, 42, 42, 42, 43, 44, 45, 46};  // from -1 on
    if (value >= -1 && value + 1 < std::ssize(factors)) return factors[value + 1];
    Log::Error(Format("Unexpected abVal for ZoomMax: {0}", value));
    return 42;
}

}  // namespace

Tuning Tuning::From(const AbValues& ab)
{
    int offset = ab(GoalOffset), disabled = ab(DisabledFormation);
    return {
        .playerDrag = GetAdjust(ab, PlayerDrag, true) * 1.1f,
        .playerMass = GetAdjust(ab, PlayerMass) * 3.3f,
        .ballDrag = GetAdjust(ab, BallDrag, true) * 0.9f,
        .ballMass = GetAdjust(ab, BallMass) * 0.77f,
        .playerBounce = GetAdjust(ab, PlayerBounce) * 0.56f,
        .ballBounce = GetAdjust(ab, BallBounce) * 0.78f,
        .wallBounce = GetAdjust(ab, WallBounce) * 0.88f,
        .maxThrowForce = MaxPower(ab) * 100,
        .goalOffset = offset > 6 && Enforce::LessThan(offset, 13) ? float(offset - 6) * 0.088f : 0,
        .zoomMax = ZoomMax(ab(Zoom)),
        .changesFormation = ab(FormationChange) == 3 || ab(FormationChange) == unset,
        .disabledFormation = disabled >= 7 && Enforce::InRange(disabled, 7, 13) ? disabled - 7 : -1,
    };
}

}  // namespace lumidor::disc_soccer
