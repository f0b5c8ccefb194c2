// The game's A/B values, and the allowance of free undos that depends on one of them.
#pragma once
#include <vector>

#include "foundation/difficulty.h"
#include "foundation/save/record.h"
#include "models/experiment.h"

namespace lumidor::draughts {

// Stored by number: never reorder.
LUMIDOR_ENUM(AbIndexes, OldMediumStrength, OldHardStrength, MediumStrength, HardStrength, TakesForced,
             ToastOffsets, KeepTakingHint, EmptySquareHint, DrawThreshold, DrawLabel, Old, UndoThreshold);

struct Variants {
    static const ExperimentSet experiments;

    std::vector<int> values = std::vector(experiments.ranges.size(), -1);  // -1: unset

    float EngineMoveProbability(Difficulty difficulty) const;
    int DrawMovesThreshold() const;  // king moves in a row after which a draw may be claimed
    const char* DrawButtonLabel() const;
    int MovesForFreeUndo() const;

    struct ToastHeights {
        float mustTake, keepTaking;
    };
    ToastHeights ToastYOffsets() const;
    bool ShowHaveToKeepTakingToastWhenThinking(bool isVsComputer) const;
    int HaveToKeepTakingToastThinkingLimit() const;  // milliseconds
    int EmptySquareHint() const;                     // 0: none, 1: where a piece has to capture, 2: always
};

// Kept from game to game, for each difficulty.
struct OverallProgressStateInf {
    int numUndosRemaining = 1;
    int numMovesSinceLastUndoGranted = 0;
    LUMIDOR_RECORD(numUndosRemaining, numMovesSinceLastUndoGranted)

    // At each restart. Tells whether a free undo was granted.
    bool ConsiderGrantingUndo(int movesForFreeUndo);
};

}  // namespace lumidor::draughts
