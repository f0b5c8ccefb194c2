// The A/B values of the chess puzzles, and what each means. A value that was never drawn is -1.
#pragma once
#include <vector>

#include "foundation/difficulty.h"

namespace lumidor::chess_puzzles {

enum AbIndexes {
    TargetTimeEasy,  // Medium and Hard follow
    MateBonusIndex = 3,
    MateIn1BonusIndex,
    EndgamePenaltyIndex,
    DefencePenaltyIndex,
    ExplainMatesIndex,
    HintPenaltyIndex,
    CandidatesIndex,
    HalfCandidatesIndex,  // deprecated
    FreeRedoBadgeIndex,
};

struct Variants {
    static inline const std::vector<int> counts = {5, 5, 5, 7, 7, 8, 7, 4, 6, 9, 2, 2};

    std::vector<int> values = std::vector<int>(counts.size(), -1);

    int GetTargetTime(Difficulty difficulty) const;  // milliseconds in which a puzzle should be solved
    int HintPenalty() const { return values[HintPenaltyIndex] < 0 ? 10 : values[HintPenaltyIndex] + 9; }
    bool HintButtonShowFreeWhenCanRedo() const { return values[FreeRedoBadgeIndex] == 1; }

    // Whether the line above the board may say "Find the mate in 2", and whether that ends for good with the
    // first puzzle that is no mate.
    bool ExplainsMates(Difficulty difficulty) const;
    bool StopsExplaining(Difficulty difficulty) const;

    float Factor(AbIndexes bonusOrPenalty) const;
    int MostPuzzlesToConsider() const;
    int CandidateCut() const { return MostPuzzlesToConsider() * (values[HalfCandidatesIndex] > 0 ? 1 : 2); }

private:
    mutable bool reportedBadAbValue_ = false;
};

}  // namespace lumidor::chess_puzzles
