// A game of pool as the text in which it waits for the player's return.
#pragma once
#include <optional>
#include <string>

#include "games/arcade/pool/round.h"

namespace lumidor::pool {

std::string SerializeState(const Round& round);  // between two shots
std::optional<Round> DeserializeState(const std::string& text);

}  // namespace lumidor::pool
