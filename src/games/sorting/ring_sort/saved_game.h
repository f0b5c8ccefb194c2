// All that ring sort keeps for one difficulty, and its stored form.
#pragma once
#include "games/sorting/ring_sort/level.h"
#include "games/sorting/shared/solvers/solution_inf.h"

namespace lumidor::ring_sort {

struct StateForDiff : sorting::Progress {
    using Progress::Progress;

    std::optional<bool> didNotAllPreviously;  // the last level with hidden nuts left some rows open
    RingSortLevel currentLevel;
    std::optional<sorting::FullSolutionInf> rememberedSolution;  // what the last search found

    // What is left of the remembered solution from the present position on.
    std::optional<sorting::FullSolutionInf> RestOfRememberedSolution() const;
    // Forgets it unless the last move was its next one, with as many nuts as the solver expected.
    void FollowRememberedSolution();

    LUMIDOR_RECORD(level, hints, timeSoFarOnThisPuzzleMs, hintsUsed, numMoves, numUndos, numUndoAlls,
                   unlockedLockedBottle, hintedUpToMove, stateBase64, didNotAllPreviously, time)
};

std::string SerializeState(StateForDiff state);
// Throws when not even the counters can be read. A damaged level is reported and leaves the board empty.
StateForDiff DeserializeState(const std::string& text);

}  // namespace lumidor::ring_sort
