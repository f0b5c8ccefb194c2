// The numbered deals: deal N is the one that is published under that number.
#pragma once
#include <cstdint>

#include "games/cards/shared/card_info.h"

namespace lumidor::freecell {

// The 52 cards in the order in which they go round the columns.
cards::CardList NumberedDeal(std::uint32_t number);

}  // namespace lumidor::freecell
