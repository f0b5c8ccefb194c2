// A game of pool in progress as a short text.
#pragma once
#include <string>

#include "games/arcade/pool/round.h"

namespace lumidor::pool {

std::string SerializeState(const Round& round);   // between two shots
Round DeserializeState(const std::string& text);  // throws when the text is damaged

}  // namespace lumidor::pool
