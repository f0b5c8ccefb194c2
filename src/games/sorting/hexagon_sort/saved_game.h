// A round as a bit-packed text.
#pragma once
#include "games/sorting/hexagon_sort/round.h"

namespace lumidor::hexagon_sort::HexagonSortLoader {

// Where the state in the middle of a chain doesn't fit the field widths, the chain's end is stored.
std::string SerializeState(Round round);
Round DeserializeState(const std::string& text);  // throws where it is damaged

}  // namespace lumidor::hexagon_sort::HexagonSortLoader
