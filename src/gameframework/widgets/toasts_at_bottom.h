// For a game whose board reaches down to where toasts usually stand: they then stand at the bottom of the
// screen instead, above a banner.
//
//     game.With<ToastsAtBottom>();
#pragma once
#include "platform/scene/component.h"

namespace lumidor {

class ToastsAtBottom : public Component {};

}  // namespace lumidor
