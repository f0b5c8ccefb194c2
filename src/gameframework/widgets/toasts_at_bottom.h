// For a game whose board reaches down to where toasts usually stand: they then stand at an end of the screen
// instead, above a banner or below the top bar.
//
//     game.With<ToastsAtBottom>();
#pragma once
#include "platform/scene/component.h"

namespace lumidor {

class ToastsAtBottom : public Component {};
class ToastsAtTop : public Component {};  // where the bottom holds what the player needs

}  // namespace lumidor
