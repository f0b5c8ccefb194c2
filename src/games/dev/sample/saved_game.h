// A round as the text in its slot, and what outlives the rounds.
#pragma once
#include <string>

#include "games/dev/sample/round.h"

namespace lumidor::sample {

struct Progress {
    int hints = 3;  // free ones
    LUMIDOR_RECORD(hints)
};

std::string SerializeState(const Round& round);
Round DeserializeState(const std::string& text);  // throws when the text is damaged

}  // namespace lumidor::sample
