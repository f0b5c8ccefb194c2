/*
 * Works out a fruit's weight as a power of its diameter, and whether its kind may collide by
 * outline.
 */
#include "games/arcade/fruit_merge/settings.h"

namespace lumidor::fruit_merge {

float Settings::CalcFruitWeight(int kind) const
{
    return baseWeight * std::pow(fruitSizes[kind], weightIncreasePower);
}

bool Settings::MayUseOutline(int kind) const
{
    return !useOnlyCircleColliders && !(kind == raspberry && alwaysUseCircleForRaspberry) &&
           !(kind == peach && alwaysUseCircleForPeach);
}

}  // namespace lumidor::fruit_merge
