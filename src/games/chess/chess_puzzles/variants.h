// The game's A/B values: what a rating depends on, and which puzzles come.
#pragma once
#include <vector>

#include "foundation/difficulty.h"
#include "models/experiment.h"

namespace lumidor::chess_puzzles {

// Stored by number: never reorder.
LUMIDOR_ENUM(AbIndexes, TargetTimeEasy, TargetTimeMedium, TargetTimeHard, MateBonus, MateIn1Bonus,
             EndgamePenalty, DefencePenalty, ExplainMates, HintPenalty, Candidates, HalfCandidates,
             FreeRedoBadge);

struct Variants {
    static const ExperimentSet experiments;

    std::vector<int> values = std::vector(experiments.ranges.size(), -1);  // -1: unset
    mutable bool reportedBadAbValue = false;

    int GetTargetTime(Difficulty difficulty) const;  // milliseconds in which a puzzle should be solved
    int HintPenalty() const;                         // in rating points
    bool HintButtonShowFreeWhenCanRedo() const;

    // Whether the line above the board may say "Find the mate in 2", and whether that ends for good with the
    // first puzzle that is no mate.
    bool ExplainsMates(Difficulty difficulty) const;
    bool StopsExplaining(Difficulty difficulty) const;

    float Factor(AbIndexes bonusOrPenalty) const;
    int MostPuzzlesToConsider() const;
    int CandidateCut() const;
};

}  // namespace lumidor::chess_puzzles
