// A game in progress as a short text.
#pragma once
#include <string>

#include "games/blocks/block_puzzle/round.h"

namespace lumidor::block_puzzle {

std::string SerializeState(const Round& round);
Round DeserializeState(const std::string& text);  // throws when the text is damaged

}  // namespace lumidor::block_puzzle
