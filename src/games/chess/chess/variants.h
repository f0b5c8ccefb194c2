// The A/B values of chess, and what each means. A value that was never drawn is -1.
#pragma once
#include <vector>

#include "foundation/difficulty.h"

namespace lumidor {
class Random;
}

namespace lumidor::chess {

enum AbIndexes {
    DrawMovesIndex,
    DrawFewPiecesMovesIndex,
    ClaimDrawIndex,
    MultipleUndosIndex,  // deprecated
    UndoGrantIndex,
    EnableXHardIndex,  // a copy of the app's switch, so that this game's events tell it
    ExtraHardDifficulty,
    ExtraHardUseOldEngine,
};

struct Variants {
    static inline const std::vector<int> counts = {13, 14, 5, 6, 10, 2, 12, 15};

    std::vector<int> values = std::vector<int>(counts.size(), -1);

    // Half-moves without a capture or a pawn's move after which a draw is offered.
    int DrawMovesThreshold() const;
    int DrawFewPiecesMovesThreshold() const;
    bool ClaimsDraw() const { return values[ClaimDrawIndex] == 3 || values[ClaimDrawIndex] == 4; }

    bool AllowMultipleUndos() const { return values[MultipleUndosIndex] != 0; }
    bool GrantsUndos() const { return values[UndoGrantIndex] != 9; }
    int UndoGrantThreshold() const;

    bool NeedOldEngine(Difficulty difficulty) const;
    // These two are drawn anew for each move.
    bool UseNewEngine(Difficulty difficulty, Random& random) const;
    int SearchDepth(Difficulty difficulty, Random& random) const;  // -1 below Extra Hard
};

}  // namespace lumidor::chess
