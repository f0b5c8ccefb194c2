/*
 * Turns a reason for a power-up into its title and its icon. Both switches have no default, so a
 * compiler can warn when a new reason is missing. Unknown, or a value outside the enum, leaves the
 * switch, is logged as an error and gets a usable fallback.
 */
#include "gameframework/tokens/rewarded_ad_reason.h"

#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "gameframework/game_info.h"

namespace lumidor::RewardedAdReasonExtensions {

// The title can differ from the name of the reason: RemoveObjects is called "Sweep" and
// UnlockBonusCell just "Unlock".
const char* ToTitleString(RewardedAdReason reason)
{
    switch (reason) {
        case RewardedAdReason::Hint: return "Hint";
        case RewardedAdReason::Undo: return "Undo";
        case RewardedAdReason::ExtraLife: return "Extra Life";
        case RewardedAdReason::UnlockBonusCell: return "Unlock";
        case RewardedAdReason::RemoveObjects: return "Sweep";
        case RewardedAdReason::Shuffle: return "Shuffle";
        case RewardedAdReason::Unknown: break;
    }
    Log::Error(Format("RewardedAdReason.ToTitleString() - Unexpected reason: {0}", reason));
    return "Hint";
}

const char* IconOf(RewardedAdReason reason, const GameInfo* gameInfo)
{
    switch (reason) {
        case RewardedAdReason::Hint: return "hint";
        case RewardedAdReason::Undo: return "undo";
        case RewardedAdReason::ExtraLife: return "heart";
        // The only reason whose icon depends on the game. Null is allowed and gives the general
        // "unlock".
        case RewardedAdReason::UnlockBonusCell: return gameInfo ? gameInfo->unlockIcon : "unlock";
        case RewardedAdReason::RemoveObjects: return "eraser";
        case RewardedAdReason::Shuffle: return "shuffle";
        case RewardedAdReason::Unknown: break;
    }
    Log::Error(Format("TokenPowerExchange() - Unexpected reason:{0}", reason));
    return "star";
}

}  // namespace lumidor::RewardedAdReasonExtensions
