// What the power-ups are called, and how they look.
#pragma once
#include "gameframework/player.h"

namespace lumidor {

struct GameInfo;

namespace RewardedAdReasonExtensions {

const char* ToTitleString(RewardedAdReason reason);  // "Extra Life"
const char* IconOf(RewardedAdReason reason, const GameInfo* gameInfo);

}  // namespace RewardedAdReasonExtensions
}  // namespace lumidor
