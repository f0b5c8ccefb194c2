// All that is kept of one difficulty, and its saved form: JSON, with level and lines as bit-packed texts.
#pragma once
#include "games/paths/flow/round.h"
#include "games/paths/shared/progress.h"

namespace lumidor::flow {

struct StateForDiff : paths::Progress {
    std::optional<Round> round;  // none until the first level is chosen
};

std::string SerializeState(const StateForDiff& state);
// Throws when the counters can't be read. A damaged board is reported and left out.
StateForDiff DeserializeState(const std::string& text);

}  // namespace lumidor::flow
