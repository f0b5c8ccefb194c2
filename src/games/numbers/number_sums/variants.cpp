/*
 * Turns the player's A/B values into settings for the level loader, the level choice and the
 * coach. The tables at the top map a variant to its meaning, and `Variants::experiments` gathers
 * them into one set. `Adjust` first copies values in from the shared settings and narrows ranges
 * for new users; the const methods then look up the current values at each call, so an override by
 * one of the setters shows in the next call.
 */
#include "games/numbers/number_sums/variants.h"

#include "games/numbers/number_sums/strategies.h"
#include "models/minigame_settings.h"

namespace lumidor::number_sums {
namespace {

using enum AbIndexes;

// --- which levels come ---
constexpr NumberExperiment plainCurves[] = {
    {OldCurveEasy, 23}, {CurveMedium, 23}, {CurveHard, 23}, {OldCurveXHard, 23}};  // by difficulty
// A plain variant is a curve number plus 3, so variants 3 to 22 stand for curves 0 to 19.
constexpr int firstCurveVariant = 3, lastCurveVariant = 22;
// These two tables hold curve numbers as they are, with nothing to subtract. That is how curves 20
// to 24 come up, which lie above the 19 of the last plain variant. The empty usual value leaves
// the choice to the plain curve.
constexpr Experiment<std::optional<int>, 10> curveEasy{
    CurveEasy, {}, {5, 5, 5, 5, 5, 20, 21, 22, 23, 24}, "Unexpected DiffCurveEasyNEW abVal: {0}"};
constexpr Experiment<std::optional<int>, 11> curveXHard{
    CurveXHard, {}, {4, 4, 4, 4, 4, 5, 20, 21, 22, 23, 24}, "Unexpected DiffCurveXHardNEW abVal: {0}"};

constexpr Experiment<float, 11> preferLarger{PreferLarger,
                                             -0.3,
                                             {0.2, 0.1, 0, -0.1, -0.2, -0.3, -0.3, -0.3, -0.4, -0.5, -0.6},
                                             "GetAdjustmentForSize() - invalid value for preferLarger: {0}"};
// Without a value of its own this one is empty, and `Choice` falls back on `preferLarger`.
constexpr Experiment<std::optional<float>, 12> preferLargerNew{
    PreferLargerNew,
    {},
    {-0.4f, -0.4333f, -0.4666f, -0.5f, -0.5f, -0.5f, -0.5f, -0.5f, -0.525f, -0.55f, -0.575f, -0.6f},
    "GetAdjustmentForSize() - invalid value for preferLargerNew: {0}"};
constexpr Experiment<float, 5> preferLargerAdj{PreferLargerAdj, 8, {8, 8, 7.5, 7.25, 7}};
constexpr NumberExperiment preferVaryingSize{PreferVaryingSize, 11};
constexpr Experiment<float, 10> preferLessHardestStrat{
    PreferLessHardestStrat,
    0,
    {0, 0, 0, 0, 0.05, 0.1, 0.15, 0.2, 0.25, 0.3},
    "GetAdjustmentForHardestStrat - confused by value:{0}"};
// There is no table here: the variant itself is passed on to the level choice, as with the 8x8
// limits below.
constexpr NumberExperiment limitHardestStart{LimitHardestStart, 14};
constexpr Experiment exclude5x5InXHard{Exclude5x5InXHard, true, {false, true, true, true}};
constexpr NumberExperiment limit8x8Medium{Limit8x8Medium, 10}, limit8x8Hard{Limit8x8Hard, 5};

// The first three variants set no limit, just like the usual value.
constexpr Experiment<std::optional<int>, 6> levelLimit{LevelLimit, {}, {{}, {}, {}, 1400, 1300, 1200}};
constexpr Experiment levelLimitXHard{LevelLimitXHard, 0, {0, 0, 0, 0, 20, 50, 100, 200, 300}};
// Both cycling experiments share this table, so a change here reaches every difficulty.
constexpr int cycles[] = {200, 250, 250, 250, 250, 300, 350};
constexpr Experiment numCycling{NumCycling, 250, cycles, "Unexpected abVal for numCycling:{0}"};
constexpr Experiment numCyclingXHard{NumCyclingXHard, 250, cycles, "Unexpected abVal for numCycling:{0}"};
constexpr Experiment maxCandidates{
    MaxCandidates, 300, {300, 300, 250, 200, 150, 100}, "Unexpected abVal for MaxCandidates: {0}"};

// --- the coach ---
constexpr int first = 1 << REMOVE_BIG, plain = first | 1 << COMPLETE_ROW | 1 << TARGET_ZERO;
// Each set of bits contains the one before it, so a higher variant never explains fewer
// strategies.
constexpr int withOdd = plain | 1 << REMOVE_ODD | 1 << FIX_ODD, allStrategies = withOdd | 1 << FIX_BIG;
constexpr Experiment strategies{
    ShowingCurrentStratToast, allStrategies, {0, first, plain, withOdd, allStrategies, allStrategies}};
// The table runs downwards: variant 0 explains up to difficulty 3, variant 2 only up to 1.
constexpr Experiment hardestExplained{ShowingStratToastsInThisDiff,
                                      3,
                                      {3, 2, 1},
                                      "Unexpected abVal for StratToastsInThisDiff: {0}"};  // a difficulty
constexpr NumberExperiment markToCompleteToast{MarkToCompleteToast, 5};
constexpr Experiment<float, 9> finishToastSeconds{
    ToastsDurationAdj, 7, {6, 7, 7, 7, 8, 9, 10, 11, 12}, "Unexpected abVal for ToastsDurationAdj: {0}"};
constexpr Experiment<float, 9> secondsUntilStuck{StrategyToastTimeThreshold,
                                                 10,
                                                 {8, 9, 10, 10, 10, 11, 12, 13, 14},
                                                 "Unexpected abVal for ToastTimeThreshold: {0}"};
// Added to `secondsUntilStuck`: at difficulty 2 the usual 10 seconds become 13.5.
constexpr float extraSeconds[] = {0, 1.5f, 3.5f, 7};  // by difficulty

constexpr Experiment finishBothDirs{FinishBothDirs, true, {false, true}};

}  // namespace

// Listed in the order of `AbIndexes`, so a new experiment goes to the end of both. Retired ones
// keep their place, and some are still read below, such as `preferLarger` and the plain curves for
// Easy and ExtraHard.
const ExperimentSet Variants::experiments{preferLarger.Retired(),
                                          preferVaryingSize,
                                          preferLargerAdj,
                                          maxCandidates,
                                          limitHardestStart,
                                          NumberExperiment{MiniSumModeCopy, 3}.Retired(),
                                          NumberExperiment{AutoFinishCopy, 8},
                                          levelLimit,
                                          levelLimitXHard,
                                          numCycling,
                                          numCyclingXHard,
                                          exclude5x5InXHard.Retired(),
                                          limit8x8Medium,
                                          limit8x8Hard,
                                          plainCurves[0].Retired(),
                                          plainCurves[1],
                                          plainCurves[2],
                                          plainCurves[3].Retired(),
                                          NumberExperiment{PrevChosen, 24}.Retired(),
                                          finishBothDirs.Retired(),
                                          markToCompleteToast,
                                          secondsUntilStuck,
                                          strategies,
                                          hardestExplained,
                                          finishToastSeconds,
                                          NumberExperiment{ForcedTutorialCopy, 3}.Retired(),
                                          preferLessHardestStrat,
                                          preferLargerNew,
                                          curveEasy,
                                          curveXHard};

void Variants::Adjust()
{
    auto& options = MinigameSettings::Instance();
    // These three are decided outside this game. The set only carries copies of them under its own
    // indexes.
    set_.OverrideValue(MiniSumModeCopy, options.NumberSumsMiniSumModeAbValue());
    set_.OverrideValue(AutoFinishCopy, options.NumberSumsAutoFinishAbValue());
    set_.OverrideValue(ForcedTutorialCopy, options.ForceShowNumberSumsTutorialAbValue());

    constexpr auto users = AbSettings::UserSet::OnlyNewUsers;
    // The narrowing applies to new users only. The bounds are variants, not the values they stand
    // for: for `ShowingCurrentStratToast`, 3 is the entry `withOdd`, and for `LevelLimitXHard`, 4
    // is the first entry above zero, 20.
    set_.ReduceRange(PreferVaryingSize, 2, 11, users);
    set_.ReduceRange(PreferLargerAdj, 0, 4, users);
    set_.ExcludeValue(Limit8x8Hard, 0, users);
    set_.ReduceRange(ShowingCurrentStratToast, 3, 6, users);
    set_.ReduceRange(LevelLimitXHard, 4, 9, users);
    set_.ReduceRange(LimitHardestStart, 0, 12, users);
    set_.ReduceRange(CurveMedium, 5, 23, users);
}

int Variants::DiffCurve() const
{
    // Difficulties above 3 share the last entry, here and in the other tables by difficulty, which
    // have four entries.
    int variant = plainCurves[std::min(int(difficulty_), 3)].In(Values());
    // Variants below 3, and an unset one below zero, all end at curve 0. Variant 10 gives curve 7.
    int plain = std::max(0, variant - firstCurveVariant);
    // Easy and ExtraHard have a newer experiment that goes first. With its variant 6, Easy gets
    // curve 21 whatever the plain variant says.
    if (difficulty_ == Difficulty::Easy) return curveEasy.In(Values()).value_or(plain);
    if (difficulty_ == Difficulty::ExtraHard) return curveXHard.In(Values()).value_or(plain);
    return plain;
}

LevelLoaderOptions Variants::LoaderOptions() const
{
    return {.modelKey = "numberSums_prevChosen",
            .diffCurve = DiffCurve(),
            .difficulty = difficulty_,
            .prevChosenSizeAbValue = set_.TryGetAbSetting(PrevChosen).value_or(1)};
}

LevelChoice Variants::Choice() const
{
    auto& values = Values();
    // Stays 0 for Easy and ExtraHard, which have no 8x8 experiment.
    int limit8x8 = 0;
    if (difficulty_ == Difficulty::Medium) limit8x8 = limit8x8Medium.In(values);
    if (difficulty_ == Difficulty::Hard) limit8x8 = limit8x8Hard.In(values);
    // Below zero means unset and gives 0.05, the same as variant 5: 0.025 * (5 - 3). Variants 0 to
    // 3 give 0, and 10 gives 0.175.
    int varying = preferVaryingSize.In(values);
    // ExtraHard has no level limit. It gets a number of levels to leave out instead, which is 0
    // for the others, and its own cycling experiment.
    bool isExtraHard = difficulty_ == Difficulty::ExtraHard;
    return {.perRow = preferLargerNew.In(values).value_or(preferLarger.In(values)),
            .rowsOf8x8 = preferLargerAdj.In(values),
            .otherSize = varying < 0 ? 0.05f : 0.025f * std::max(varying - 3, 0),
            .hardestStrategy = preferLessHardestStrat.In(values),
            .limitHardestStart = limitHardestStart.In(values),
            .exclude5x5InXHard = exclude5x5InXHard.In(values),
            .limit8x8 = limit8x8,
            .levelLimit = isExtraHard ? std::nullopt : levelLimit.In(values),
            .numLeftOut = isExtraHard ? levelLimitXHard.In(values) : 0,
            .numCycling = (isExtraHard ? numCyclingXHard : numCycling).In(values),
            .candidateLimit = maxCandidates.In(values)};
}

Coaching Variants::CoachingRules() const
{
    auto& values = Values();
    // The steps build on each other: from 1 on the coach tells the player to circle, from 4 on
    // also to erase.
    int difficulty = std::min(int(difficulty_), 3), tells = markToCompleteToast.In(values);
    // Above the hardest explained difficulty the strategy bits are 0, so nothing is explained,
    // whatever the experiment says.
    return {.tellsToCircle = tells >= 1,
            .tellsToErase = tells >= 4,
            .finishToastSeconds = finishToastSeconds.In(values),
            .secondsUntilStuck = extraSeconds[difficulty] + secondsUntilStuck.In(values),
            .strategies = difficulty <= hardestExplained.In(values) ? strategies.In(values) : 0};
}

bool Variants::AutoFinishBothDirs() const
{
    return finishBothDirs.In(Values());
}

void Variants::SetDiffCurve(int curve)
{
    // The way back from `DiffCurve`: curve 7 is stored as variant 10. Curves from -4 to 19 are
    // accepted, and -4 gives variant -1. Anything else is reported and leaves the set as it was.
    int variant = curve + firstCurveVariant;
    if (Enforce::True(variant >= -1 && variant <= lastCurveVariant, Format("No difficulty curve {0}", curve)))
        set_.OverrideValue(plainCurves[std::min(int(difficulty_), 3)].index, variant);
}

void Variants::SetLimitHardestStart(int variant)
{
    set_.OverrideValue(LimitHardestStart, variant);
}

void Variants::SetAutoFinishBothDirs(bool isOn)
{
    // As a variant, false is 0 and true is 1, which are the places of false and true in the table
    // of `finishBothDirs`.
    set_.OverrideValue(FinishBothDirs, isOn);
}

}  // namespace lumidor::number_sums
