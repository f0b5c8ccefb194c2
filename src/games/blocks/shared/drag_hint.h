// When the player is told that pieces are dragged.
#pragma once
#include "ui/smart_toast.h"

namespace lumidor::blocks {

// After a drag that dropped nothing. A player who has dropped many pieces must go wrong several times before
// the hint comes.
void OnConfusedInputEnd(SmartToast& needToDragToast);

}  // namespace lumidor::blocks
