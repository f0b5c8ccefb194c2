// The numbered deals. The level files rate them by number, so the shuffle may never change.
#pragma once
#include <cstdint>

#include "games/cards/shared/card_info.h"

namespace lumidor::klondike {

// The 52 cards, face down: column after column, then the stock with its first card last.
cards::CardList ShuffleNumbered(std::uint32_t seed);

}  // namespace lumidor::klondike
