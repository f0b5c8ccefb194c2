/*
 * Turns the variant numbers stored for a player into the settings of water sort. An experiment
 * ties an index to a fallback and a table, and In() looks up its value among the stored ones.
 * Where an experiment has newer tables, these are optional and the older one is asked only when
 * they give nothing. Level choice reads the results through DifficultyCurve, LevelCountLimit and
 * PreferredLevels, play through Behaviour. The setters go the other way and store a variant that
 * yields the wanted value, and Adjust moves stored variants into the ranges now in use.
 */
#include "games/sorting/water_sort/variants.h"

#include "models/minigame_settings.h"

namespace lumidor::water_sort {
namespace {

using enum AbIndexes;
using sorting::HiddenLevelShift, sorting::HintGifts;
using Weights = std::optional<LevelPreferences::Weights>;

// --- which levels come: the curve ---
constexpr NumberExperiment curveEasy{CurveEasy, 24}, curveMedium{CurveMedium, 24};
// Shared by hard and extra hard: variant 3 gives curve 15, 4 and 5 give 16, and from 6 on it is
// 17. Without a value DifficultyCurve falls back to the curve of the options.
constexpr std::optional<int> hardCurves[] = {10, 12, 14, 15, 16, 16, 17, 17, 17, 17, 17, 17, 17, 17};
constexpr Experiment<std::optional<int>, 14> curveHard{
    CurveHard, {}, hardCurves, "Unexpected abVal for WaterSort hard/xhard difficultyCurve:{0}"};
constexpr Experiment<std::optional<int>, 14> curveExtraHard{
    CurveExtraHard, {}, hardCurves, "Unexpected abVal for WaterSort hard/xhard difficultyCurve:{0}"};
// Variants 5 to 8 repeat the limits of 1 to 4, but LevelCountLimit drops them on curves above 20.
// The position in this table therefore matters as well as the number.
constexpr std::optional<int> levelCountLimits[] = {{}, 750, 700, 650, 600, 750, 700, 650, 600};
constexpr Experiment<std::optional<int>, 9> levelCountLimitEasy{LevelCountLimitEasy, {}, levelCountLimits};
constexpr Experiment<std::optional<int>, 9> levelCountLimitMedium{
    LevelCountLimitMedium, {}, levelCountLimits};

// So long an interval that it amounts to no hiding. Adjust recognises it by being above 10, so
// real intervals have to stay at or below that.
constexpr int never = 999999;
constexpr Experiment hiddenLevelsFrequencyOld{HiddenLevelsFrequencyOld,
                                              4,
                                              {4, 5, 5, 5, 5, 5, 6, 7, never},
                                              "Unexpected abVal for HiddenLevelsFrequency:{0}"};
constexpr Experiment<std::optional<int>, 8> hiddenLevelsFrequencyNew{
    HiddenLevelsFrequencyNew, {}, {4, 4, 5, 5, 5, 5, 6, 7}, "Unexpected abVal for HiddenLevelsFrequency:{0}"};

// --- which levels come: preferences ---
constexpr Experiment hardMinSize6{HardMinSize6, true, {false, true}};
constexpr NumberExperiment earlyMediumLimit{EarlyMediumLimit, 26}, prevChosenSize{PrevChosenSize, 8};
constexpr Experiment maxCandidatesLimit{MaxCandidatesLimit, 1000, {1000, 100, 50}};
// Variants 0 to 2 have no shift at all, which is not the same as a shift with factor 1:
// PreferredLevels passes on an empty optional.
constexpr std::optional<HiddenLevelShift> hiddenShifts[] = {
    {},           {},           {},           {{100, .95f}},
    {{50, .95f}}, {{100, .9f}}, {{50, .9f}},  {{100, .85f}},
    {{50, .85f}}, {{200, .8f}}, {{100, .8f}}, {{50, .8f}}};
constexpr Experiment<std::optional<HiddenLevelShift>, 12> hiddenLevelsDiffFactor{
    HiddenLevelsDiffFactor, {}, hiddenShifts, "Unexpected hiddenLevelsDiffFactor:{0}"};

// Variants 1 to 5 are empty here, so even a stored variant can leave the preferences without
// weights.
constexpr Experiment<Weights, 11> favourSmallerPuzzlesMoreOld{
    FavourSmallerPuzzlesMoreOld,
    {},
    {{{-7, 0}}, {}, {}, {}, {}, {}, {{-2.5f, 0}}, {{-2, .2f}}, {{-1, .4f}}, {{0, .7f}}, {{0, .85f}}}};
// Each entry has a value, so once a newer variant applies, the older table is no longer asked.
constexpr Weights newerWeights[] = {{{-9, -.15f}}, {{-9, 0}}, {{-7, -.15f}}, {{-8, -.1f}}, {{-7, -.1f}},
                                    {{-8, 0}},     {{-7, 0}}, {{-7, 0}},     {{-7, 0}},    {{-7, 0}},
                                    {{-5, 0}},     {{-5, 0}}, {{-2.5f, 0}},  {{-2, .2f}}};
constexpr Experiment<Weights, 14> favourSmallerPuzzlesMoreNew{
    FavourSmallerPuzzlesMoreNew, {}, newerWeights, "Unexpected favourSmallerPuzzlesMoreNew value:{0}"};
constexpr Experiment<float, 11> preferLessMovesOld{PreferLessMovesOld,
                                                   .25,
                                                   {0, .075, .15, .25, .25, .25, .25, .375, .5, .625, .7},
                                                   "Unexpected value for preferLessMovesOld:{0}"};
// Optional because 0 is a real choice here: variants 4 to 6 give 0 and must not fall through to
// the older table, as an empty value does.
constexpr Experiment<std::optional<float>, 14> preferLessMovesNew{
    PreferLessMovesNew,
    {},
    {-.15f, -.11f, -.075f, -.0375f, 0.f, 0.f, 0.f, .0375f, .075f, .11f, .15f, .25f, .375f, .5f},
    "Unexpected value for preferLessMovesNew:{0}"};
constexpr Experiment<float, 13> preferLessOneEmptyOld{PreferLessOneEmptyOld,
                                                      1,
                                                      {.7, .8, .9, 1, 1, 1, 1, 1, 1.1, 1.2, 1.3, 1.35, 1.4},
                                                      "Unexpected value for preferLessOneEmptyOld:{0}"};
constexpr Experiment<std::optional<float>, 13> preferLessOneEmptyNew{
    PreferLessOneEmptyNew,
    {},
    {1.f, 1.1f, 1.2f, 1.3f, 1.35f, 1.375f, 1.4f, 1.4f, 1.4f, 1.425f, 1.45f, 1.5f, 1.55f},
    "Unexpected value for preferLessOneEmptyNew:{0}"};
// The third table for the same preference. It is asked first, then the New one, then the Old one,
// which gives a plain number and so ends the chain.
constexpr Experiment<std::optional<float>, 14> preferLessOneEmptyNew2{
    PreferLessOneEmptyNew2,
    {},
    {1.5f, 1.525f, 1.55f, 1.55f, 1.55f, 1.55f, 1.55f, 1.55f, 1.575f, 1.6f, 1.625f, 1.65f, 1.675f, 1.7f},
    "Unexpected value for preferLessOneEmptyNew2:{0}"};

// --- playing ---
constexpr Experiment useStoredFirstMoveHint{UseStoredFirstMoveHint, true, {false, true}};
constexpr Experiment usePennickColors{UsePennickColors, false, {false, true, false, false}};
constexpr Experiment toastsConsiderLevel{ToastsConsiderLevel, true, {false, true, true, true}};
constexpr Experiment partialUnlock{PartialUnlock, true, {false, true, true, true}};
constexpr Experiment showUnlockConfirmation{
    ShowUnlockConfirmation, true, {true, true, true, false, false, false, false, false, false}};
// Reads the same index as showUnlockConfirmation. Variants 0 to 2 ask the question and differ in
// its ending; from 3 on no question comes, so the ending has no effect. A change to one table must
// keep the other in step.
constexpr Experiment<const char*, 9> unlockConfirmationTextEnding{
    ShowUnlockConfirmation, "!", {"", "!", "?", "", "", "", "", "", ""}};
constexpr Experiment hintFrequency{HintFrequency, HintGifts(), HintGifts::byVariant};
constexpr Experiment greyRestartButton{GreyRestartButton, false, {false, true}};
// The first seven variants set no delay; only 7, 8 and 9 do.
constexpr Experiment<std::optional<float>, 10> inBetweenAdsDelay{
    InBetweenAdsDelayNEW, {}, {{}, {}, {}, {}, {}, {}, {}, 3.7f, 3.8f, 3.9f}};
constexpr NumberExperiment showRestart{ShowRestartAbValue, 4}, showUndoToast{ShowUndoToast, 4},
    haptics{HapticsAbValue, 9}, hapticsLevelComplete{HapticsLevelCompleteAbValue, 5},
    undoForHintWaitReduction{UndoForHintWaitReduction, 8}, solverApproach{SolverApproach, 5};

}  // namespace

// Retired experiments are still read: HideEveryN, for one, takes its value from two of them. An
// entry therefore can't go just because it is retired. The text ending is not listed, since its
// index is already here with showUnlockConfirmation.
const ExperimentSet Variants::experiments{useStoredFirstMoveHint.Retired(),
                                          favourSmallerPuzzlesMoreOld.Retired(),
                                          hardMinSize6.Retired(),
                                          usePennickColors.Retired(),
                                          toastsConsiderLevel,
                                          preferLessMovesOld.Retired(),
                                          preferLessOneEmptyOld.Retired(),
                                          NumberExperiment{DifficultyCurveOld, 21}.Retired(),
                                          hiddenLevelsDiffFactor.Retired(),
                                          hiddenLevelsFrequencyOld.Retired(),
                                          partialUnlock.Retired(),
                                          showRestart,
                                          showUnlockConfirmation.Retired(),
                                          hintFrequency,
                                          showUndoToast.Retired(),
                                          hiddenLevelsFrequencyNew.Retired(),
                                          NumberExperiment{DifficultyCurveNew, 3}.Retired(),
                                          preferLessMovesNew,
                                          preferLessOneEmptyNew.Retired(),
                                          haptics,
                                          undoForHintWaitReduction,
                                          NumberExperiment{DifficultyCurveNew2, 10}.Retired(),
                                          curveEasy,
                                          curveMedium,
                                          levelCountLimitEasy,
                                          levelCountLimitMedium,
                                          favourSmallerPuzzlesMoreNew,
                                          hapticsLevelComplete,
                                          earlyMediumLimit,
                                          prevChosenSize,
                                          maxCandidatesLimit.Retired(),
                                          NumberExperiment{Unused, 9}.Retired(),
                                          solverApproach.Retired(),
                                          greyRestartButton,
                                          inBetweenAdsDelay,
                                          curveHard,
                                          curveExtraHard,
                                          preferLessOneEmptyNew2};

void Variants::Adjust()
{
    using enum AbSettings::UserSet;
    // Comes first so that the copied curve values are in the set whatever the steps below change.
    InheritDCValuesFromMinigameSettings();
    // These two are deprecated, so the set itself would refuse to draw them.
    if (HideEveryN() > 10) Set(HiddenLevelsFrequencyNew, Random::Current().Int(0, 8));
    // Only variants 0 to 2 ask before an unlock, so the new value is drawn from the low end of the
    // table.
    if (!ShowUnlockConfirmation()) Set(AbIndexes::ShowUnlockConfirmation, Random::Current().Int(0, 2));
    set_.EnsureAbSettingSet(PrevChosenSize);
    set_.ReduceRange(PreferLessMovesNew, 4, OnlyNewUsers);
    // The other ranges here are narrowed for new users only. This one also covers players with a
    // stored value, so variants 0 and 1 don't live on in old saves.
    set_.ReduceRange(ShowRestartAbValue, 2, 4, AllUsersWithValueSet);
    // DifficultyCurve adds 8 to variants above 9, so a range from 17 means curves from 25.
    set_.ReduceRange(CurveMedium, 17, 24, OnlyNewUsers);
    // Variant 9 keeps the curve of the options, and 10 is the first to replace it, with curve 18.
    set_.ReduceRange(CurveEasy, 9, 24, OnlyNewUsers);
    set_.ReduceRange(FavourSmallerPuzzlesMoreNew, 13, OnlyNewUsers);
}

// Copied only so that the tracking events carry them.
void Variants::InheritDCValuesFromMinigameSettings()
{
    auto& options = MinigameSettings::Instance();
    Set(DifficultyCurveOld, options.WaterSortDifficultyCurveAbValueOld());
    Set(DifficultyCurveNew, options.WaterSortDifficultyCurveAbValueNew());
    Set(DifficultyCurveNew2, options.WaterSortDifficultyCurveAbValueNew2());
}

// --- levels -------------------------------------------------------------------------------------------

int Variants::DifficultyCurve() const
{
    int ofOptions = MinigameSettings::Instance().WaterSortDifficultyCurve();
    // Relies on Easy and Medium coming before the harder difficulties in the enum. Variants up to
    // 9 leave the choice to the options; above that the curve is the variant plus 8, so 11 gives
    // 19.
    if (difficulty_ <= Difficulty::Medium) {
        int variant = (difficulty_ == Difficulty::Easy ? curveEasy : curveMedium).In(Values());
        return variant > 9 ? variant + 8 : ofOptions;
    }
    if (difficulty_ == Difficulty::Hard) return curveHard.In(Values()).value_or(ofOptions);
    // Reached for extra hard only. Of the options' curves up to 13 just 12 is kept: 11 and 13 both
    // become 10, while 14 passes unchanged. A variant with a curve of its own still overrides the
    // result.
    if (ofOptions != 12 && ofOptions <= 13) ofOptions = 10;
    return curveExtraHard.In(Values()).value_or(ofOptions);
}

// Changes the curve of the options only, so where a variant decides, DifficultyCurve stays as it
// was. The copies for tracking are taken again afterwards, or they would still hold the old
// values.
void Variants::SetDifficultyCurve(int curve)
{
    MinigameSettings::Instance().SetWaterSortDifficultyCurve(curve);
    InheritDCValuesFromMinigameSettings();
}

std::optional<int> Variants::LevelCountLimit() const
{
    // Limits exist only for easy and medium, and only from curve 18 on.
    if (difficulty_ > Difficulty::Medium || DifficultyCurve() <= 17) return {};
    auto& limit = difficulty_ == Difficulty::Easy ? levelCountLimitEasy : levelCountLimitMedium;
    // Variant 6 limits to 700 on curve 19 but not on 21; variant 2 has the same 700 and keeps it
    // on both.
    if (limit.index.In(Values()) >= 5 && DifficultyCurve() > 20) return {};
    return limit.In(Values());
}

LevelPreferences Variants::PreferredLevels() const
{
    auto& values = Values();
    float oneEmptyOlder = preferLessOneEmptyNew.In(values).value_or(preferLessOneEmptyOld.In(values));
    // The older weights can be empty too, so this choice is made between two optionals and the
    // result may still be empty; value_or would need a definite value.
    Weights smaller = favourSmallerPuzzlesMoreNew.In(values);
    return {.smallerPuzzles = smaller ? smaller : favourSmallerPuzzlesMoreOld.In(values),
            .hardMinSize6 = hardMinSize6.In(values),
            .perMove = preferLessMovesNew.In(values).value_or(preferLessMovesOld.In(values)),
            .oneEmpty = preferLessOneEmptyNew2.In(values).value_or(oneEmptyOlder),
            .hiddenShift = hiddenLevelsDiffFactor.In(values),
            .earlyMediumLimit = earlyMediumLimit.In(values),
            .mostCandidates = maxCandidatesLimit.In(values)};
}

int Variants::HideEveryN() const
{
    // A newer variant hides the older one completely. That is why Adjust can replace an old
    // "never" by setting the newer index alone.
    return hiddenLevelsFrequencyNew.In(Values()).value_or(hiddenLevelsFrequencyOld.In(Values()));
}

void Variants::SetHideEveryN(int levels)
{
    // Several variants share an interval, so a player who already has the wanted one keeps the
    // exact variant: with 3, which means 5, asking for 5 doesn't change it to 2.
    if (levels == HideEveryN()) return;
    // Picks the first variant with the interval: 4 is at 0, 5 at 2, 6 at 6 and 7 at 7. Requests
    // below 4 end at 4 and those above 7 at 7.
    Set(HiddenLevelsFrequencyNew, levels < 5 ? 0 : levels == 5 ? 2 : levels == 6 ? 6 : 7);
}

// --- playing ------------------------------------------------------------------------------------------

void Variants::SetShowRestartButton(bool show)
{
    if (show == ShowRestartButton()) return;
    // One number holds both the button and the resume dialog: 0 is neither, 2 the button, 4 the
    // dialog, 5 both. The current state of the dialog is read first so that it survives the
    // change.
    Set(ShowRestartAbValue, ShowResumeDialog() ? (show ? 5 : 4) : (show ? 2 : 0));
}

void Variants::SetShowResumeDialog(bool show)
{
    if (show == ShowResumeDialog()) return;
    // The counterpart of SetShowRestartButton with the same four numbers, here keeping the button
    // as it is.
    Set(ShowRestartAbValue, ShowRestartButton() ? (show ? 5 : 2) : (show ? 4 : 0));
}

void Variants::SetShowRestartToastOnStart(bool show)
{
    // Writes the same shared number, but without regard to the dialog: turning the toast on from
    // another variant always stores 2.
    if (show != ShowRestartToastOnStart()) Set(ShowRestartAbValue, show ? 2 : 1);
}

bool Variants::ShowUnlockConfirmation() const
{
    return showUnlockConfirmation.In(Values());
}

void Variants::SetShowUnlockConfirmation(bool show)
{
    // 1 is a variant that asks, and it also selects the ending with the exclamation mark; 3 is the
    // first that doesn't ask.
    if (show != ShowUnlockConfirmation()) Set(AbIndexes::ShowUnlockConfirmation, show ? 1 : 3);
}

float Variants::HapticOnLevelCompletePart3Delay() const
{
    int variant = Get(HapticsLevelCompleteAbValue);
    return variant < 3 ? 1.95f : variant == 3 ? 2 : 2.05f;
}

// Times are added in rising order, each under its own switch, so the list can be empty or have
// gaps. The last is 2.15, 2.2 or 2.25, depending on the variant.
std::vector<float> Variants::LevelCompleteHaptics() const
{
    std::vector<float> times;
    if (HapticOnLevelComplete()) times.push_back(1.1f);
    if (HapticOnLevelCompletePart2()) times.push_back(1.95f);
    if (HapticOnLevelCompletePart3()) times.push_back(HapticOnLevelCompletePart3Delay() + 0.2f);
    return times;
}

sorting::Behaviour Variants::Behaviour() const
{
    auto& values = Values();
    // Below 3 neither buttons nor selecting give haptics; 3 is for buttons only, 4 for selecting
    // only, and above 4 both.
    int hapticsVariant = haptics.In(values);
    // Most values are looked up here, once for each call, so a variant set later shows only in a
    // new Behaviour. In secondsPerFruitlessUndo each step of the variant takes off 0.05: 4 gives
    // 1.1, and a negative number counts as 0 and leaves 1.3.
    return {.difficultyCurve = DifficultyCurve(),
            .usePennickColors = usePennickColors.In(values),
            .toastsConsiderLevel = toastsConsiderLevel.In(values),
            .showRestartButton = ShowRestartButton(),
            .greyRestartButton = greyRestartButton.In(values),
            .showUnlockConfirmation = ShowUnlockConfirmation(),
            .partialUnlock = partialUnlock.In(values),
            .unlockConfirmationTextEnding = unlockConfirmationTextEnding.In(values),
            .hapticOnButtons = hapticsVariant == 3 || hapticsVariant > 4,
            .hapticOnSelect = hapticsVariant > 3,
            .levelCompleteHaptics = LevelCompleteHaptics(),
            .inBetweenAdsDelay = inBetweenAdsDelay.In(values),
            .hintGifts = hintFrequency.In(values),
            .useStoredFirstMoveHint = useStoredFirstMoveHint.In(values),
            .solverApproach = solverApproach.In(values),
            .undoingToastCanBeHidden = false,
            .secondsPerFruitlessUndo = 1.3f - 0.05f * std::max(0, undoForHintWaitReduction.In(values)),
            .undoForHintWait = 0.35f};
}

}  // namespace lumidor::water_sort
