/*
 * Turns the player's experiment values into the delays, radii and odds that the game uses. Each
 * table joins an experiment's index with the setting for an unset value, the settings to choose
 * from and, in most cases, a text for an unexpected value. The methods of Variants look up their
 * table with In(values), while the set of experiments lists these tables together with others
 * defined elsewhere. A table made by a function is built anew at each call, so its index or its
 * default can differ from use to use.
 */
#include "games/race/ludo/variants.h"

namespace lumidor::ludo {
namespace {

// Rises by 0.05 a step, so value 4 gives 0.2. It is listed as retired, but
// ChangeTurnDelayLowering() still reads it as a fallback.
constexpr Experiment<float, 9> olderDelayLowering{
    ReducedChangeTurnDelayOld,
    0,
    {0, 0.05f, 0.1f, 0.15f, 0.2f, 0.25f, 0.3f, 0.35f, 0.4f},
    "Unexpected value for abVal6 (ReducedChangeTurnDelayOLD):{0}"};

constexpr Experiment<float, 11> DelayLowering(float ifUnset = 0)
{
    // The default is a parameter because a lookup passes the older experiment's result, while the
    // list of experiments needs only the plain 0. Values 1 to 5 all give 0.4.
    return {ReducedChangeTurnDelay,
            ifUnset,
            {0.35f, 0.4f, 0.4f, 0.4f, 0.4f, 0.4f, 0.45f, 0.5f, 0.55f, 0.6f, 0.65f},
            "Unexpected value for abVal39 (ReducedChangeTurnDelayNEW):{0}"};
}

// Values 3 and 4 both give 0.3, the same as no value at all.
constexpr Experiment autoRollAgainDelay{AutoRollAgainDelay,
                                        0.3f,
                                        {0.15f, 0.2f, 0.25f, 0.3f, 0.3f, 0.35f, 0.4f, 0.45f, 0.5f},
                                        "GetAutoRollPlayerRollAgainDelay() - unexpected abVal:{0}"};

constexpr Experiment<float, 12> AutoRollDelay(AbIndexes index)
{
    // An adjustment and not a delay: negative numbers shorten, positive ones lengthen, and the two
    // zeros in the middle change nothing. The person's and the computer's experiments share the
    // numbers, so the text names the index too.
    return {index,
            0,
            {-0.25f, -0.2f, -0.15f, -0.1f, -0.05f, 0, 0, 0.05f, 0.1f, 0.15f, 0.2f, 0.25f},
            "GetAutoRollDelayAdj({1}) - unexpected abVal:{0}"};
}

// Values 2 and 3 both match the default of 0.2.
constexpr Experiment<float, 6> noMovePossibleDelay{NoMovePossibleDelay,
                                                   0.2f,
                                                   {0, 0.1f, 0.2f, 0.2f, 0.3f, 0.4f},
                                                   "GetNoMovePossibleDelay() - unexpected abVal:{0}"};

// Whole seconds. Values 0 and 1 give 0, while an unset value gives the longest time, 7.
constexpr Experiment secondsOfSafeSquareToast{
    SafeSquareToast, 7, {0, 0, 4, 5, 6, 7}, "Unexpected abVal for SafeSquareToast: {0}"};
constexpr Experiment<float, 6> moveSoundPlayPoint{
    MoveSoundPlayPoint, 1, {1, 0.98f, 0.96f, 0.94f, 0.92f, 0.9f}};

constexpr const char* unexpectedRadius = "GetDistAdj - unexpected value: {0}";
// Values 2 and 3 both give 0.2, but an unset value gives 0, as value 0 does.
constexpr Experiment<float, 11> pieceTapRadius{
    PieceTapRadius, 0, {0, 0.1f, 0.2f, 0.2f, 0.3f, 0.4f, 0.5f, 0.6f, 0.7f, 0.8f, 0.9f}, unexpectedRadius};
constexpr Experiment<float, 6> diceTapRadius{
    DiceTapRadius, 0, {0, 0.1f, 0.2f, 0.2f, 0.3f, 0.4f}, unexpectedRadius};

constexpr Experiment<float, 6> FavourOnHard(AbIndexes index)
{
    // Serves three experiments on Hard with the same numbers. Unset, 0 and 1 all mean no favour;
    // value 2 starts at 0.2, and each further one adds 0.05.
    return {index, 0, {0, 0, 0.2f, 0.25f, 0.3f, 0.35f}};
}

// Ordered by level: Easy, Medium, Hard. The tables for captures and for wins share these texts, so
// a logged line doesn't tell which of the two it came from.
constexpr const char* unexpectedWorseRollOdds[] = {"Unexpected abVal for WorseRollOddsEasy: {0}",
                                                   "Unexpected abVal for WorseRollOddsMedium: {0}",
                                                   "Unexpected abVal for WorseRollOddsHard: {0}"};
// One table for each level, at three indexes in a row, in the order that WorseRollOdds() counts
// on. Values 0 to 2 give 0, then the odds grow by 0.04, 0.03 or 0.02 a step: value 5 gives 0.12 on
// Easy, 0.09 on Medium and 0.06 on Hard.
constexpr Experiment<float, 11> worseRollOdds[] = {
    {WorseRollOfCapture,
     0,
     {0, 0, 0, 0.04f, 0.08f, 0.12f, 0.16f, 0.2f, 0.24f, 0.28f, 0.32f},
     unexpectedWorseRollOdds[0]},
    {WorseRollOfCapture + 1,
     0,
     {0, 0, 0, 0.03f, 0.06f, 0.09f, 0.12f, 0.15f, 0.18f, 0.21f, 0.24f},
     unexpectedWorseRollOdds[1]},
    {WorseRollOfCapture + 2,
     0,
     {0, 0, 0, 0.02f, 0.04f, 0.06f, 0.08f, 0.1f, 0.12f, 0.14f, 0.16f},
     unexpectedWorseRollOdds[2]}};

using MaybeOdds = std::optional<float>;
// Empty is not the same as 0: it tells the caller that this experiment sets no odds, while 0 is a
// setting of its own.
constexpr MaybeOdds older{};
// The three tables for wins have 12, 13 and 14 entries and thus different types, so they can't
// form one array as those for captures do. Values 0 and 1 stay empty, 2 gives 0, and 8 and 9 both
// give 0.3.
constexpr Experiment<MaybeOdds, 12> worseRollOddsWinEasy{
    WorseRollOfWin,
    older,
    {older, older, 0, 0.05f, 0.1f, 0.15f, 0.2f, 0.25f, 0.3f, 0.3f, 0.35f, 0.4f},
    unexpectedWorseRollOdds[0]};
// Steps by 0.03 from value 2 on, with 0.15 for both 7 and 8.
constexpr Experiment<MaybeOdds, 13> worseRollOddsWinMedium{
    WorseRollOfWin + 1,
    older,
    {older, older, 0, 0.03f, 0.06f, 0.09f, 0.12f, 0.15f, 0.15f, 0.18f, 0.21f, 0.24f, 0.27f},
    unexpectedWorseRollOdds[1]};
// Here 5 and 6 share 0.05, and from 7 on the steps are 0.02.
constexpr Experiment<MaybeOdds, 14> worseRollOddsWinHard{
    WorseRollOfWin + 2,
    older,
    {older, older, 0, 0.02f, 0.04f, 0.05f, 0.05f, 0.06f, 0.08f, 0.1f, 0.12f, 0.14f, 0.16f, 0.18f},
    unexpectedWorseRollOdds[2]};
constexpr Experiment worseRollOddsApplyToAnyPieceToEnd{
    WorseRollOddsApplyToAnyPieceToEnd, false, {false, true}};

constexpr NumberExperiment Retired(int index, int count)
{
    // For experiments without a table here: the index stays taken, and only the number of values
    // is kept.
    return NumberExperiment{index, count}.Retired();
}

}  // namespace

// The entries stand in the order of their indexes, counted from 0: olderDelayLowering is entry 6
// and DelayLowering() entry 39, as their texts say. A retired experiment keeps its place, so those
// after it don't move up. Retiring applies to the entry in this list; the tables themselves stay
// usable for the methods below.
const ExperimentSet Variants::experiments{Retired(0, 9),
                                          Retired(1, 9),
                                          Retired(2, 9),
                                          Retired(3, 7),
                                          Retired(4, 7),
                                          Retired(5, 7),
                                          olderDelayLowering.Retired(),
                                          Retired(7, 3),
                                          Retired(8, 8),
                                          bestChoiceOdds[0],
                                          bestChoiceOdds[1],
                                          bestChoiceOdds[2],
                                          extraSixPerTurnWithout,
                                          sixToUnlock,
                                          FavourOnHard(SixToUnlockOnHard),
                                          sixToMove,
                                          FavourOnHard(SixToMoveOnHard),
                                          goodValueOld.Retired(),
                                          FavourOnHard(GoodValueOnHard),
                                          bestChoiceOddsOneToWin[0],
                                          bestChoiceOddsOneToWin[1],
                                          bestChoiceOddsOneToWin[2],
                                          sixForBothFourToWin,
                                          sixForBothOneToWin,
                                          selectPieceToast,
                                          rollToast.Retired(),
                                          Retired(FourToWinOption, 5),
                                          moveSoundPlayPoint,
                                          pieceTapRadius,
                                          diceTapRadius.Retired(),
                                          Retired(AutoRollOption, 5),
                                          noMovePossibleDelay,
                                          secondsOfSafeSquareToast.Retired(),
                                          autoRollAgainDelay,
                                          AutoRollDelay(AutoRollDelayOfPerson),
                                          AutoRollDelay(AutoRollDelayOfComputer),
                                          sixForTwoPeopleFourToWin,
                                          sixForTwoPeopleOneToWin,
                                          goodValue,
                                          DelayLowering(),
                                          worseRollOdds[0],
                                          worseRollOdds[1],
                                          worseRollOdds[2],
                                          worseRollOddsWinEasy,
                                          worseRollOddsWinMedium,
                                          worseRollOddsWinHard,
                                          worseRollOddsApplyToAnyPieceToEnd};

float Variants::ChangeTurnDelayLowering() const
{
    // The newer experiment wins if it has a value. With only the older one set to 4, the result is
    // 0.2; with the newer one set to 0, it is 0.35, whatever the older one says.
    return DelayLowering(olderDelayLowering.In(values)).In(values);
}

float Variants::GetAutoRollPlayerRollAgainDelay() const
{
    return autoRollAgainDelay.In(values);
}

float Variants::GetAutoRollDelayAdj(AbIndexes index) const
{
    // Expects AutoRollDelayOfPerson or AutoRollDelayOfComputer; the index picks whose value is
    // read, not other numbers.
    return AutoRollDelay(index).In(values);
}

float Variants::GetNoMovePossibleDelay() const
{
    return noMovePossibleDelay.In(values);
}

int Variants::SecondsOfSafeSquareToast() const
{
    return secondsOfSafeSquareToast.In(values);
}

float Variants::GetMoveSoundPlayPoint() const
{
    return moveSoundPlayPoint.In(values);
}

float Variants::GetDistAdj(AbIndexes radius) const
{
    // Any index but PieceTapRadius is answered from the table for the dice.
    return radius == PieceTapRadius ? pieceTapRadius.In(values) : diceTapRadius.In(values);
}

float Variants::ShareOnHard(AbIndexes index) const
{
    // The index has to be one of the experiments on Hard that share this table.
    return FavourOnHard(index).In(values);
}

float Variants::WorseRollOdds(int level) const
{
    // The level indexes the array directly, so it must be 0, 1 or 2.
    return worseRollOdds[level].In(values);
}

std::optional<float> Variants::WorseRollOddsWin(int level) const
{
    // Any level but 0 and 1 gets the table for Hard. The result is empty when the experiment is
    // unset or at 0 or 1.
    return level == 0   ? worseRollOddsWinEasy.In(values)
           : level == 1 ? worseRollOddsWinMedium.In(values)
                        : worseRollOddsWinHard.In(values);
}

bool Variants::WorseRollOddsApplyToAnyPieceToEnd() const
{
    return worseRollOddsApplyToAnyPieceToEnd.In(values);
}

}  // namespace lumidor::ludo
