// Who plays, how a game ends, and why a power-up is asked for.
#pragma once
#include "foundation/enum_names.h"
#include "platform/base/color.h"

namespace lumidor {

// Against the computer RED is the person and BLUE the computer. RED2 and BLUE2 are the second members of
// teams.
LUMIDOR_ENUM(Player, RED = 1, BLUE = 2, GREEN = 3, YELLOW = 4, RED2 = 5, BLUE2 = 6);

LUMIDOR_ENUM(GameFinishedState, PLAYER_WIN, BOT_WIN, TIE, SINGLE_WIN, SINGLE_LOSE, SINGLE_GAME_OVER);

LUMIDOR_ENUM(RewardedAdReason, Hint, Undo, ExtraLife, Unknown, UnlockBonusCell, RemoveObjects, Shuffle);

namespace PlayerMethods {

Player Normalize(Player player);  // RED2 is RED, BLUE2 is BLUE
Player Invert(Player player);     // RED and BLUE; throws for anybody else
bool IsSecond(Player player);
Tint GetColor(Player player);
Tint GetBackgroundColor(Player player);  // of the whole background while it is that player's turn

}  // namespace PlayerMethods
}  // namespace lumidor
