// A round as a bit-packed text.
#pragma once
#include "games/sorting/hexagon_sort/round.h"

namespace lumidor::hexagon_sort {

// A round in the middle of a chain that the text has no room for is stored as it will be at its end.
std::string SerializeState(Round round);
Round DeserializeState(const std::string& text);  // throws where it is damaged

}  // namespace lumidor::hexagon_sort
