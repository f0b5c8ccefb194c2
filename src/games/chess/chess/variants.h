// The A/B values of chess, and what each means.
#pragma once
#include <vector>

#include "foundation/difficulty.h"
#include "models/experiment.h"

namespace lumidor {
class Random;
}

namespace lumidor::chess {

// EnableXHard is a copy of the app's switch, so that this game's events tell it.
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
