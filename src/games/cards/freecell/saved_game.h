// A game in progress as a bit-packed text.
#pragma once
#include "games/cards/freecell/round.h"

namespace lumidor::freecell {

// Of a very long history only the newest 9,999 moves are kept.
std::string SerializeState(const Round& round);
// Throws unless the text is a whole table for these rules, with a history that can be undone.
Round DeserializeState(const std::string& text, Rules rules);

}  // namespace lumidor::freecell
