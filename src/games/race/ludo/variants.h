// The game's A/B values, and the odds, times and distances that they tune.
#pragma once
#include <optional>
#include <vector>

#include "models/experiment.h"

namespace lumidor::ludo {

// Stored by number: never reorder. Those with three in a row are for Easy, Medium and Hard.
enum AbIndexes {
    ReducedChangeTurnDelayOld = 6,
    BestChoiceOddsAbIdx = 9,
    ExtraSixPerTurnWithout = 12,
    SixToUnlock,
    SixToUnlockOnHard,
    SixToMove,
    SixToMoveOnHard,
    GoodValueOld,
    GoodValueOnHard,
    BestChoiceOddsOneToWin,
    SixForBothFourToWin = 22,
    SixForBothOneToWin,
    SelectPieceToast,
    RollToast,
    FourToWinOption,
    MoveSoundPlayPoint,
    PieceTapRadius,
    DiceTapRadius,
    AutoRollOption,
    NoMovePossibleDelay,
    SafeSquareToast,
    AutoRollAgainDelay,
    AutoRollDelayOfPerson,
    AutoRollDelayOfComputer,
    SixForTwoPeopleFourToWin,
    SixForTwoPeopleOneToWin,
    GoodValue,
    ReducedChangeTurnDelay,
    WorseRollOfCapture,
    WorseRollOfWin = 43,
    WorseRollOddsApplyToAnyPieceToEnd = 46,
};

// These are computed with; Variants looks the others up.
constexpr NumberExperiment bestChoiceOdds[] = {
    {BestChoiceOddsAbIdx, 8}, {BestChoiceOddsAbIdx + 1, 8}, {BestChoiceOddsAbIdx + 2, 8}};
constexpr NumberExperiment bestChoiceOddsOneToWin[] = {
    {BestChoiceOddsOneToWin, 5}, {BestChoiceOddsOneToWin + 1, 5}, {BestChoiceOddsOneToWin + 2, 5}};
constexpr NumberExperiment extraSixPerTurnWithout{ExtraSixPerTurnWithout, 5};
constexpr NumberExperiment sixToUnlock{SixToUnlock, 11}, sixToMove{SixToMove, 9};
constexpr NumberExperiment goodValueOld{GoodValueOld, 11}, goodValue{GoodValue, 15};
constexpr NumberExperiment sixForBothFourToWin{SixForBothFourToWin, 9},
    sixForBothOneToWin{SixForBothOneToWin, 9};
constexpr NumberExperiment sixForTwoPeopleFourToWin{SixForTwoPeopleFourToWin, 11},
    sixForTwoPeopleOneToWin{SixForTwoPeopleOneToWin, 11};
constexpr NumberExperiment selectPieceToast{SelectPieceToast, 3}, rollToast{RollToast, 3};

struct Variants {
    static const ExperimentSet experiments;

    std::vector<int> values = std::vector(experiments.ranges.size(), -1);  // -1: unset

    // Seconds.
    float ChangeTurnDelayLowering() const;
    float GetAutoRollPlayerRollAgainDelay() const;
    float GetAutoRollDelayAdj(AbIndexes index) const;
    float GetNoMovePossibleDelay() const;
    int SecondsOfSafeSquareToast() const;  // 0: it isn't shown

    float GetMoveSoundPlayPoint() const;       // as a share of a hop
    float GetDistAdj(AbIndexes radius) const;  // by how much a tap radius grows

    // Odds on Easy (0) to Hard (2).
    float ShareOnHard(AbIndexes index) const;  // of a favour
    float WorseRollOdds(int level) const;
    std::optional<float> WorseRollOddsWin(int level) const;  // none: the older odds apply
    bool WorseRollOddsApplyToAnyPieceToEnd() const;
};

}  // namespace lumidor::ludo
