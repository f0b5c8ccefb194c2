/*
 * Keeps one speed experiment per difficulty and looks up the factor that a player's stored values
 * select.
 */
#include "games/arcade/snake/variants.h"

namespace lumidor::snake {
namespace {

// Stored by number: never reorder.
LUMIDOR_ENUM(AbIndexes, EasySpeed, MediumSpeed, HardSpeed);

// No longer drawn: new players have the fastest.
constexpr float speedFactors[] = {0.85, 0.9, 0.95, 1, 1.05};
// The 1.05 applies while a value is unset; otherwise the value is an index into speedFactors, so 0
// gives 0.85.
constexpr auto easySpeed = Experiment(AbIndexes::EasySpeed, 1.05f, speedFactors).Retired(),
               mediumSpeed = Experiment(AbIndexes::MediumSpeed, 1.05f, speedFactors).Retired(),
               hardSpeed = Experiment(AbIndexes::HardSpeed, 1.05f, speedFactors).Retired();

}  // namespace

const ExperimentSet Variants::experiments{easySpeed, mediumSpeed, hardSpeed};

// Whatever is neither Hard nor Medium gets the easy speed.
float Variants::SpeedFactor(Difficulty difficulty) const
{
    if (difficulty == Difficulty::Hard) return hardSpeed.In(values);
    if (difficulty == Difficulty::Medium) return mediumSpeed.In(values);
    return easySpeed.In(values);
}

}  // namespace lumidor::snake
