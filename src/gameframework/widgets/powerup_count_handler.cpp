/*
 * Turns solved levels into free uses and tells the game when the number left has changed.
 */
#include "gameframework/widgets/powerup_count_handler.h"

#include "foundation/log/enforce.h"

namespace lumidor {

bool GiftFreeUse(int& numRemaining, int& numSolvedSinceLastGift, int& giftEvery, int maxGiftEvery)
{
    // With an interval of 4 and a maximum of 6, gifts come after 4, 5 and 6 levels, then after
    // every 6.
    if (++numSolvedSinceLastGift < giftEvery) return false;
    ++numRemaining;
    numSolvedSinceLastGift = 0;
    if (giftEvery < maxGiftEvery) ++giftEvery;
    return true;
}

void PowerupCountHandler::OnNextLevel(const std::function<void()>& onNumRemainingChanged, int maxGiftEvery)
{
    // A count of 1 already reaches an interval of 0, so a gift would come at once.
    if (!Enforce::GreaterThan(currentGiftEvery, 0)) currentGiftEvery = 4;
    bool gifted = GiftFreeUse(numRemaining, numSolvedSinceLastGift, currentGiftEvery, maxGiftEvery);
    if (gifted && onNumRemainingChanged) onNumRemainingChanged();
}

std::string PowerupCountHandler::ToString() const
{
    return Format("[nRemaining:{0}, nSolvedSinceLastGift:{1}, curGiftEvery:{2}]", numRemaining,
                  numSolvedSinceLastGift, currentGiftEvery);
}

}  // namespace lumidor
