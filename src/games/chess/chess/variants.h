// The game's A/B values: when a draw comes, how undo works, and how Extra Hard thinks.
#pragma once
#include <vector>

#include "foundation/difficulty.h"
#include "models/experiment.h"

namespace lumidor {
class Random;
}

namespace lumidor::chess {

// Stored by number: never reorder. EnableXHard is a copy of the app's switch, for this game's events.
LUMIDOR_ENUM(AbIndexes, DrawMoves, DrawFewPiecesMoves, ClaimDraw, MultipleUndos, UndoGrant, EnableXHard,
             ExtraHardDifficulty, ExtraHardUseOldEngine);

struct Variants {
    static const ExperimentSet experiments;

    std::vector<int> values = std::vector(experiments.ranges.size(), -1);  // -1: unset

    // Half-moves without a capture or a pawn's move after which a draw is offered.
    int DrawMovesThreshold() const;
    int DrawFewPiecesMovesThreshold() const;
    bool ClaimsDraw() const;

    bool AllowMultipleUndos() const;
    int UndoGrantThreshold() const;  // in moves

    bool NeedOldEngine(Difficulty difficulty) const;
    // These two are drawn anew for each move.
    bool UseNewEngine(Difficulty difficulty, Random& random) const;
    int SearchDepth(Difficulty difficulty, Random& random) const;  // -1 below Extra Hard
};

}  // namespace lumidor::chess
