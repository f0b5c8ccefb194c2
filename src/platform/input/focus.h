// Tells when the player turns to another window.
#pragma once
#include "platform/base/event.h"

namespace lumidor {

inline Event<> onFocusLost;

}  // namespace lumidor
