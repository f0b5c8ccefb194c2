// All that is kept of one difficulty, and its saved form: JSON, with level and line as bit-packed texts.
#pragma once
#include "games/paths/fill/melody.h"
#include "games/paths/fill/round.h"
#include "games/paths/shared/progress.h"

namespace lumidor::fill {

struct StateForDiff : paths::Progress, Tune {
    std::optional<Round> round;  // none until the first level is chosen
    int colorSetIndex = 0;
};

std::string SerializeState(const StateForDiff& state);
// Throws when the counters can't be read. A damaged board is reported and left out.
StateForDiff DeserializeState(const std::string& text);

}  // namespace lumidor::fill
