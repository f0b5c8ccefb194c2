// All that water sort keeps for one difficulty, and its stored form.
#pragma once
#include "games/sorting/water_sort/level.h"

namespace lumidor::water_sort {

struct StateForDiff : sorting::Progress {
    using Progress::Progress;

    WaterSortLevel currentLevel;

    LUMIDOR_RECORD(level, hints, timeSoFarOnThisPuzzleMs, hintsUsed, numMoves, numUndos, numUndoAlls,
                   unlockedLockedBottle, hintedUpToMove, stateBase64, time)
};

std::string SerializeState(StateForDiff state);
// Throws when not even the counters can be read. A damaged level is reported and leaves the board empty.
StateForDiff DeserializeState(const std::string& text);

}  // namespace lumidor::water_sort
