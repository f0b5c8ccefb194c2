// The A/B variants of draughts, and the allowance of free undos that depends on one of them.
#pragma once
#include "foundation/difficulty.h"
#include "foundation/save/record.h"
#include "games/board/shared/variants.h"

namespace lumidor::draughts {

enum AbIndexes {
    OldMediumStrength,
    OldHardStrength,
    MediumStrength,
    HardStrength,
    TakesForced,
    ToastOffsets,
    KeepTakingHint,
    EmptySquareHint,
    DrawThreshold,
    DrawLabel,
    Retired,
    UndoThreshold,
};

struct Variants {
    board::AbValues values;

    float EngineMoveProbability(Difficulty difficulty) const;
    int DrawMovesThreshold() const;  // king moves in a row after which a draw may be claimed
    const char* DrawButtonLabel() const;
    int MovesForFreeUndo() const;

    struct ToastHeights {
        float mustTake = -140, keepTaking = -140;
    };
    ToastHeights ToastYOffsets() const;
    bool ShowHaveToKeepTakingToastWhenThinking(bool isVsComputer) const;
    int HaveToKeepTakingToastThinkingLimit() const;  // milliseconds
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
