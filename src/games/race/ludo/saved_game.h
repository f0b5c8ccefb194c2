// A game in progress as one bit-packed text.
#pragma once
#include "games/race/ludo/round.h"

namespace lumidor::ludo {

std::string SerializeState(const Round& round);
// Throws when the text is damaged. A roll that can't be played comes back as the other side's turn.
Round DeserializeState(const std::string& serializedStateString);

}  // namespace lumidor::ludo
