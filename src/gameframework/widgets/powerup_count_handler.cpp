#include "gameframework/widgets/powerup_count_handler.h"

#include "foundation/log/enforce.h"

namespace lumidor {

void PowerupCountHandler::OnNextLevel(const std::function<void()>& onNumRemainingChanged, int maxGiftEvery)
{
    ++numSolvedSinceLastGift;
    if (!Enforce::GreaterThan(currentGiftEvery, 0)) currentGiftEvery = 4;
    if (numSolvedSinceLastGift < currentGiftEvery) return;
    ++numRemaining;
    numSolvedSinceLastGift = 0;
    if (currentGiftEvery < maxGiftEvery) ++currentGiftEvery;
    if (onNumRemainingChanged) onNumRemainingChanged();
}

std::string PowerupCountHandler::ToString() const
{
    return Format("[nRemaining:{0}, nSolvedSinceLastGift:{1}, curGiftEvery:{2}]", numRemaining,
                  numSolvedSinceLastGift, currentGiftEvery);
}

}  // namespace lumidor
