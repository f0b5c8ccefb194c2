/*
 * Sets how many confused drags bring the hint: 1 after one drop, about 3.3 after ten, at most 6;
 * no drops count as one, which keeps the logarithm from going below zero.
 */
#include "games/blocks/shared/drag_hint.h"

#include <algorithm>
#include <cmath>

namespace lumidor::blocks {

void OnConfusedInputEnd(SmartToast& needToDragToast)
{
    constexpr float most = 6;
    float numCorrect = float(std::max(needToDragToast.NumCorrectThisSession(), 1));
    needToDragToast.CallOnConfusedAfter(std::min(std::log(numCorrect) + 1, most));
}

}  // namespace lumidor::blocks
