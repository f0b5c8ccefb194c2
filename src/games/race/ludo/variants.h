// The game's A/B values, and the times and distances that they tune.
#pragma once
#include <optional>
#include <span>
#include <vector>

namespace lumidor::ludo {

// Values are stored by number. Those with three in a row are for Easy, Medium and Hard.
enum Experiment {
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

class Variants {
public:
    static std::vector<int> Counts();
    static std::vector<int> Deprecated();

    Variants() = default;  // all unset
    explicit Variants(std::vector<int> values) : values_(std::move(values)) {}

    int Get(int index) const;  // -1 when unset
    // None when it is unset or not below the limit; the latter is reported.
    std::optional<int> Below(int index, int limit) const;
    // The entry for the value. `otherwise` when it is unset, or beyond the table, which is reported.
    float Lookup(int index, std::span<const float> table, float otherwise, const char* complaint) const;

    // Seconds.
    float ChangeTurnDelayLowering() const;
    float GetAutoRollPlayerRollAgainDelay() const;
    float GetAutoRollDelayAdj(Experiment index) const;
    float GetNoMovePossibleDelay() const;
    int SecondsOfSafeSquareToast() const;

    float GetMoveSoundPlayPoint() const;        // as a share of a hop
    float GetDistAdj(Experiment radius) const;  // by how much a tap radius grows

private:
    std::vector<int> values_;
};

}  // namespace lumidor::ludo
