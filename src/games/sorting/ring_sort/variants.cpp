/*
 * Turns the stored variant numbers of the experiments into the settings that the game plays with.
 * Each table names an index, the value used by default and the values by variant; In() looks up
 * the current one. The methods of Variants combine these values, often by difficulty, into a
 * curve, level preferences, sounds and behaviour. Variants::experiments gathers all the tables, so
 * that the settings can be set up with their ranges.
 */
#include "games/sorting/ring_sort/variants.h"

#include "games/sorting/ring_sort/level_loader.h"

namespace lumidor::ring_sort {
namespace {

// Start 2 and increase 2, the defaults below, give the same 2 * 5 + 2.
constexpr int usualCurve = 12;

using enum AbIndexes;
using sorting::HintGifts;
using Preferences = LevelPreferences;

// --- which levels come: the curve ---
constexpr int diffSettings[] = {0, 1, 2, 2, 2, 3, 4};
// DifficultyIndex() picks the entry, so the order must follow the difficulties. Variants 2, 3 and
// 4 all mean the default setting 2.
constexpr Experiment<int, 7> diffStart[] = {{DiffStartEasy, 2, diffSettings},  // by difficulty
                                            {DiffStartMedium, 2, diffSettings},
                                            {DiffStartHard, 2, diffSettings},
                                            {DiffStartExtraHard, 2, diffSettings}};
// The increase must stay below 5, because DifficultyCurve() adds it to five times the start. A
// larger one would run into the curves of the next start.
constexpr Experiment<int, 7> diffInitialIncrease[] = {{DiffInitialIncreaseEasy, 2, diffSettings},
                                                      {DiffInitialIncreaseMedium, 2, diffSettings},
                                                      {DiffInitialIncreaseHard, 2, diffSettings},
                                                      {DiffInitialIncreaseExtraHard, 2, diffSettings}};
// Empty by default, which makes DiffStart() fall back on the older experiment. Variants 7 and 8
// reach starts 5 and 6, beyond the 4 at which the older table ends.
constexpr Experiment<std::optional<int>, 9> diffStartEasyNew{
    DiffStartEasyNew, {}, {0, 1, 2, 2, 2, 3, 4, 5, 6}, "Unexpected value: {0}"};
// Medium begins at start 2, so variant 0 here means something else than variant 0 for Easy.
constexpr Experiment<std::optional<int>, 8> diffStartMediumNew{
    DiffStartMediumNew, {}, {2, 3, 4, 4, 4, 4, 5, 6}, "Unexpected abVal for DiffStartMediumNEW: {0}"};
// The way back from a setting to a variant that gives it: setting 3 is variant 5, and
// diffSettings[5] is 3. It has to change together with diffSettings. The usual setting 2 leads to
// variant 3.
constexpr int variantOfSetting[] = {0, 1, 3, 5, 6}, usualSetting = 2;

constexpr Experiment<std::optional<int>, 8> levelCountLimit{
    LevelCountLimit,
    {},
    {{}, {}, {}, {}, {}, 1100, 1000, 900},
    "Unexpected abVal for LevelLimitEasyMediumHard:{0}"};
// Written as positive numbers; LevelCountLimit() turns the sign.
constexpr Experiment levelCountLimitExtraHard{LevelCountLimitExtraHard,
                                              250,
                                              {50, 100, 150, 200, 250, 250, 300, 350, 400, 450, 500, 600},
                                              "Unexpected abVal for LevelLimitXHard:{0}"};
constexpr Experiment cycleAmount{
    CycleAmount, 350, {300, 350, 350, 350, 350, 400}, "Unexpected abVal for CycleAmount:{0}"};
constexpr Experiment cycleAmountExtraHard{CycleAmountExtraHard,
                                          350,
                                          {300, 350, 350, 350, 400, 450, 500},
                                          "Unexpected abVal for CycleAmountXHard:{0}"};
constexpr NumberExperiment prevChosenSize{PrevChosenSize, 5}, shuffle{Shuffle, 5};

// --- which levels come: preferences ---
constexpr Experiment<Preferences::Early, 6> sizeLimitEarly{
    SizeLimitEarly,
    {1, 0, true},
    {{0, 0, true}, {1, 0, true}, {1, 0, true}, {1, 0, true}, {0, 1, false}, {1, 1, false}},
    "Unexpected value for sizeLimitEarly:{0}"};
// The default 2 lies in the middle of the scale and takes up three variants; 4 is the strictest.
constexpr Experiment sizeLimitN{SizeLimitN, 2, {0, 1, 2, 2, 2, 3, 4}, "Unexpected value for sizeLimitN:{0}"};
constexpr Experiment sizeLimitTotal{
    SizeLimitTotal, 3, {0, 1, 2, 3, 3, 3, 4, 5, 6}, "Unexpected value for sizeLimitTotal:{0}"};
// Variants 0 to 5 shift nothing. From 6 on the first number alternates between 50 and 25 while the
// factor falls by .01 with every second variant. With {50, .99f}, level 1000 becomes 990.
constexpr sorting::HiddenLevelShift hiddenShifts[] = {
    {},         {},         {},         {},         {},         {},         {50, .99f},
    {25, .99f}, {50, .98f}, {25, .98f}, {50, .97f}, {25, .97f}, {50, .96f}, {25, .96f}};
constexpr Experiment<sorting::HiddenLevelShift, 14> hiddenLevelsDiffFactor{
    HiddenLevelsDiffFactor, {}, hiddenShifts, "Unexpected hiddenLevelsDiffFactor:{0}"};
constexpr Experiment maxCandidatesLimit{MaxCandidatesLimit, 1000, {1000, 100, 50}};

// Adjust() keeps new users to variants 3 to 9, which are the values from .6 to 1.2.
constexpr Experiment<float, 10> preferVaryingNpb{PreferVaryingNpb,
                                                 .75,
                                                 {.15, .3, .45, .6, .75, .75, .75, .9, 1.05, 1.2},
                                                 "Unexpected value for preferVaryingNpb:{0}"};
constexpr Experiment<float, 11> preferVaryingNumNuts{PreferVaryingNumNuts,
                                                     .45,
                                                     {0, .2, .45, .45, .45, .45, .7, .95, 1.2, 1.45, 1.7},
                                                     "Unexpected value for preferVaryingNumNuts:{0}"};
// The values cross zero: variants 0 to 4 are negative, 5 switches the preference off and 6 to 8
// turn it round.
constexpr Experiment<float, 9> preferLessMoves{PreferLessMoves,
                                               -.0375,
                                               {-.15, -.11, -.075, -.0375, -.0375, 0, .0375, .075, .11},
                                               "Unexpected value for preferLessMovesNew:{0}"};
constexpr Experiment<float, 13> preferLessOneEmpty{
    PreferLessOneEmpty,
    1.4,
    {1, 1.1, 1.2, 1.3, 1.35, 1.375, 1.4, 1.4, 1.4, 1.425, 1.45, 1.5, 1.55},
    "Unexpected value for preferLessOneEmpty:{0}"};
// Variants 5, 6 and 7 repeat the default {17, .625f}. The number of entries must match the 12 in
// the type of the experiment below.
constexpr Preferences::Damping dampings[] = {{0, 1},     {19, .5f},   {18, .75f},  {18, .5f},
                                             {17, .75f}, {17, .625f}, {17, .625f}, {17, .625f},
                                             {17, .5f},  {16, .75f},  {16, .625f}, {16, .5f}};
constexpr Experiment<Preferences::Damping, 12> preferLargerLimit{
    PreferLargerLimit, {17, .625f}, dampings, "Unexpected abVal for preferLargerLimit: {0}"};
// Variants 2 to 5 are the default {7, .15f}.
constexpr Preferences::Weights weights[] = {{9, .15f}, {9, 0},   {7, .15f}, {7, .15f}, {7, .15f}, {7, .15f},
                                            {8, .1f},  {7, .1f}, {8, 0},    {7, 0},    {5, 0},    {2.5f, 0}};
constexpr Experiment<Preferences::Weights, 12> preferSmallerPuzzlesMore{
    PreferSmallerPuzzlesMore, {7, .15f}, weights, "Unexpected PreferSmallerPuzzlesMore value:{0}"};
// Whole steps that PreferredLevels() multiplies by -0.17, so the default 6 becomes -1.02.
constexpr Experiment preferMoreNpb4{PreferMoreNpb4,
                                    6,
                                    {0, 1, 2, 3, 4, 5, 6, 6, 6, 6, 6, 7, 8, 9, 10, 11, 12, 13},
                                    "Unexpected abVal for preferMoreNpb4 {0}"};
// Holds final values instead of steps: variant 15 is the -1.02 that the older default comes to.
// Without a value here the older experiment decides.
constexpr Experiment<std::optional<float>, 21> preferMoreNpb4New{
    PreferMoreNpb4NEW,
    {},
    {.22f,  .14f,  .06f,  0.f,   0.f,    0.f,    0.f,    0.f,    0.f,   -.085f, -.17f,
     -.34f, -.51f, -.68f, -.85f, -1.02f, -1.19f, -1.36f, -1.53f, -1.7f, -1.87f},
    "Unexpected abVal for preferMoreNpb4NEW {0}"};
constexpr Experiment<float, 11> preferLessNpb6{PreferLessNpb6,
                                               .6,
                                               {0, .15, .3, .45, .6, .6, .6, .75, .9, 1.05, 1.2},
                                               "Unexpected abVal for preferLessNpb6:{0}"};
constexpr Experiment<float, 11> preferLessNpb{PreferLessNpb,
                                              .28,
                                              {0, .07, .14, .21, .28, .28, .35, .42, .49, .56, .63},
                                              "Unexpected value for preferLessNpb:{0}"};
constexpr Experiment<float, 8> preferLessNpbWeights{
    PreferLessNpbWeights, .5, {1, .75, .5, .5, .5, .5, .25, 0}};
// Negative, zero and positive values are all possible. New users get variants 4 to 14, so their
// values start at 2.
constexpr Experiment preferLessNcwt{PreferLessNcwt,
                                    4,
                                    {-2, -1, 0, 1, 2, 3, 4, 4, 4, 4, 5, 6, 7, 8, 9},
                                    "Unexpected value for preferLessNcwt {0}"};

// --- playing ---
constexpr Experiment<std::optional<float>, 15> hiddenLevelsNumHidden{
    HiddenLevelsNumHidden,
    {},
    {{}, {}, {}, {}, {}, {}, {}, .17f, .28f, .39f, .5f, .61f, .72f, .83f, .87f},
    "Unexpected abVal for HiddenLevelsNumHidden: {0}"};
// Has an effect only together with a chance from hiddenLevelsNumHidden. Its largest value, .1,
// keeps the chances from .17 to .87 within 0 and 1 in both directions.
constexpr Experiment<float, 8> numHiddenDiffAdj{NumHiddenDiffAdj, 0, {0, 0, 0, 0, .025, .05, .075, .1}};
constexpr Experiment<float, 8> touchLeniency{
    TouchLeniency, 1, {1, 1, 1, 1.01, 1.02, 1.03, 1.04, 1.05}, "Unexpected value for touchLeniency: {0}"};
constexpr Experiment toastsConsiderLevel{ToastsConsiderLevel, true, {false, true, true, true}};
// Only variant 1 turns this on: one of five in the whole range, but one of the two that Adjust()
// leaves to new users.
constexpr Experiment unlockAtBottom{UnlockAtBottom, false, {false, true, false, false, false}};
constexpr NumberExperiment undoToast{UndoToast, 5}, unlockAtBottomBehaviour{UnlockAtBottomBehaviour, 5};
constexpr Experiment hintFrequency{HintFrequency, HintGifts(), HintGifts::byVariant};
// Stored under the index AltColors. Variant 0 switches the colours on, although they are off by
// default.
constexpr Experiment usePennickColors{AltColors, false, {true, false, false, false, false}};
constexpr Experiment spinWhileUndoingForHint{SpinWhileUndoingForHint, true, {false, true}};
// Zero means no wait, and Behaviour() then leaves the toast alone as well.
constexpr Experiment<float, 5> undoForHintWait{UndoForHintWait, 0, {0, .35, .4, .45, .5}};

// The default is true, but among the variants only 4 gives it. Sounds() also makes the pitch
// depend on it.
constexpr Experiment altSpinSound{AltSpinSound, true, {false, false, false, false, true}};
constexpr Experiment<float, 6> spinPitchAdj{SpinPitchAdj, 0, {0, 0, 0, 0, .05, .1}};
constexpr Experiment<float, 5> spinVolAdj{SpinVolAdj, 1, {1, 1, 1, 1.05, 1.1}};
constexpr Experiment<float, 5> fillVolAdj{FillVolAdj, 1, {1, 1, .95, .9, .85}};

}  // namespace

// AbSettings can take its ranges from this set, as the level tests do, so a new table above has to
// be listed here too. The retired entries are still read: DiffStart(), PreferredLevels() and
// Sounds() go on asking for their values.
const ExperimentSet Variants::experiments{hiddenLevelsNumHidden,
                                          hiddenLevelsDiffFactor,
                                          maxCandidatesLimit,
                                          touchLeniency,
                                          toastsConsiderLevel,
                                          diffStart[0].Retired(),
                                          diffStart[1].Retired(),
                                          diffStart[2],
                                          diffStart[3],
                                          preferSmallerPuzzlesMore,
                                          preferLessMoves,
                                          preferLessOneEmpty,
                                          hintFrequency,
                                          sizeLimitEarly,
                                          prevChosenSize,
                                          preferLessNpb,
                                          preferVaryingNpb,
                                          preferLessNpbWeights,
                                          preferMoreNpb4.Retired(),
                                          shuffle,
                                          levelCountLimit,
                                          levelCountLimitExtraHard,
                                          preferLessNcwt,
                                          unlockAtBottom,
                                          spinWhileUndoingForHint,
                                          cycleAmount,
                                          cycleAmountExtraHard,
                                          preferVaryingNumNuts,
                                          preferLargerLimit,
                                          sizeLimitN,
                                          sizeLimitTotal,
                                          preferLessNpb6,
                                          undoToast,
                                          unlockAtBottomBehaviour,
                                          diffInitialIncrease[0],
                                          diffInitialIncrease[1],
                                          diffInitialIncrease[2],
                                          diffInitialIncrease[3],
                                          usePennickColors,
                                          altSpinSound.Retired(),
                                          spinPitchAdj,
                                          fillVolAdj,
                                          spinVolAdj,
                                          undoForHintWait,
                                          numHiddenDiffAdj,
                                          diffStartMediumNew,
                                          diffStartEasyNew,
                                          preferMoreNpb4New};

void Variants::Adjust()
{
    struct Range {
        AbIndexes index;
        int min, maxExclusive;
    };
    // The upper end is exclusive, so {PreferLessNpbWeights, 0, 7} leaves out variant 7, whose
    // weight is 0. These numbers are positions in the tables above and must be checked whenever a
    // table gains or loses a variant.
    constexpr Range ofNewUsers[] = {{PreferVaryingNpb, 3, 10},         {PreferLessNcwt, 4, 15},
                                    {PreferVaryingNumNuts, 4, 11},     {PreferLessNpbWeights, 0, 7},
                                    {AbIndexes::UnlockAtBottom, 0, 2}, {Shuffle, 0, 4}};
    set_.EnsureAbSettingSet(UndoForHintWait);
    // Narrows the choice for new users only, so that the others can keep a variant outside these
    // ranges.
    for (auto [index, min, maxExclusive] : ofNewUsers)
        set_.ReduceRange(index, min, maxExclusive, AbSettings::UserSet::OnlyNewUsers);
}

// --- the difficulty curve -----------------------------------------------------------------------------

int Variants::DiffStart() const
{
    // Easy and Medium ask their newer experiment first and use this value only when that one gives
    // none. Hard and ExtraHard have no newer experiment.
    int older = diffStart[DifficultyIndex()].In(Values());
    if (difficulty_ == Difficulty::Easy) return diffStartEasyNew.In(Values()).value_or(older);
    if (difficulty_ == Difficulty::Medium) return diffStartMediumNew.In(Values()).value_or(older);
    return older;
}

int Variants::DiffInitialIncrease() const
{
    return diffInitialIncrease[DifficultyIndex()].In(Values());
}

int Variants::DifficultyCurve() const
{
    // Gives each pair of start and increase its own number: start 6 and increase 4 make 34, start
    // 1 and increase 2 make 7. A number outside the loader's curves is replaced by the usual one.
    int curve = DiffStart() * 5 + DiffInitialIncrease();
    return Enforce::InRange(curve, 0, RingSortLevelLoader::numCurves) ? curve : usualCurve;
}

void Variants::SetDiffStart(int setting)
{
    // Sets the older experiment. For Easy and Medium a value from the newer one still comes first
    // in DiffStart().
    Override(diffStart[DifficultyIndex()].index, setting);
}

void Variants::SetDiffInitialIncrease(int setting)
{
    Override(diffInitialIncrease[DifficultyIndex()].index, setting);
}

// Takes a setting from 0 to 4, not a variant number, and stores a variant that stands for it: 4 is
// stored as variant 6. Any other setting is reported as unexpected and stored as the usual one,
// variant 3.
void Variants::Override(ExperimentIndex index, int diffSetting)
{
    auto unexpected = [diffSetting] { return Format("Unexpected diffSetting value: {0}", diffSetting); };
    bool isKnown = Enforce::InRange(diffSetting, 0, std::size(variantOfSetting), unexpected);
    Set(index, variantOfSetting[isKnown ? diffSetting : usualSetting]);
}

std::optional<int> Variants::LevelCountLimit() const
{
    // Negative for ExtraHard, so the default 250 is returned as -250. The other difficulties give
    // a positive limit, or none at all by default.
    if (difficulty_ == Difficulty::ExtraHard) return -levelCountLimitExtraHard.In(Values());
    return levelCountLimit.In(Values());
}

int Variants::CycleAmount() const
{
    return difficulty_ == Difficulty::ExtraHard ? cycleAmountExtraHard.In(Values())
                                                : cycleAmount.In(Values());
}

LevelPreferences Variants::PreferredLevels() const
{
    auto& values = Values();
    // Designated initializers have to keep the order in which LevelPreferences declares its
    // fields, so a new field goes into the same place in both.
    return {.early = sizeLimitEarly.In(values),
            .strictnessByBolts = sizeLimitN.In(values),
            .strictnessByNuts = sizeLimitTotal.In(values),
            .hiddenShift = hiddenLevelsDiffFactor.In(values),
            .mostCandidates = maxCandidatesLimit.In(values),
            .sameNutsPerBolt = preferVaryingNpb.In(values),
            .nearNumNuts = preferVaryingNumNuts.In(values),
            .perMove = preferLessMoves.In(values),
            .oneEmpty = preferLessOneEmpty.In(values),
            .largeBoards = preferLargerLimit.In(values),
            .smallBoards = preferSmallerPuzzlesMore.In(values),
            .fourNuts = preferMoreNpb4New.In(values).value_or(-0.17f * preferMoreNpb4.In(values)),
            .sixNuts = preferLessNpb6.In(values),
            .perNutOfBolt = preferLessNpb.In(values),
            .inwards = preferLessNpbWeights.In(values),
            .coloursWithTwo = preferLessNcwt.In(values)};
}

// --- playing ------------------------------------------------------------------------------------------

std::optional<float> Variants::ChanceOfOpenRows(float levelDifficulty) const
{
    // Both limits are strict, so levels of difficulty 80 and 300 keep the plain chance.
    constexpr float easyBelow = 80, hardAbove = 300;
    auto chance = hiddenLevelsNumHidden.In(Values());
    float adjustment = numHiddenDiffAdj.In(Values());
    // Easy levels get a smaller chance and hard ones a larger one: with a chance of .5 and an
    // adjustment of .1, difficulty 70 gives .4 and difficulty 400 gives .6. An empty chance stays
    // empty, whatever the adjustment.
    if (chance && levelDifficulty < easyBelow) return *chance - adjustment;
    if (chance && levelDifficulty > hardAbove) return *chance + adjustment;
    return chance;
}

float Variants::TouchLeniency() const
{
    return touchLeniency.In(Values());
}

bool Variants::UnlockAtBottom() const
{
    return unlockAtBottom.In(Values());
}

SoundTuning Variants::Sounds() const
{
    // Without the alternative sound the pitch is raised by a further .1, on top of what the pitch
    // experiment gives: .05 becomes .15.
    bool alt = altSpinSound.In(Values());
    return {.AltSpinSound = alt,
            .SpinPitchAdj = spinPitchAdj.In(Values()) + (alt ? 0 : .1f),
            .SpinVolAdj = spinVolAdj.In(Values()),
            .FillVolAdj = fillVolAdj.In(Values())};
}

sorting::Behaviour Variants::Behaviour() const
{
    auto& values = Values();
    // Read once for two fields that must agree: the toast is hidden before the wait only if there
    // is a wait.
    float wait = undoForHintWait.In(values);
    return {.difficultyCurve = DifficultyCurve(),
            .usePennickColors = usePennickColors.In(values),
            .toastsConsiderLevel = toastsConsiderLevel.In(values),
            .showUnlockConfirmation = !UnlockAtBottom(),
            .levelCompleteHaptics = {1.1f, 1.95f, 2.15f},
            .inBetweenAdsDelay = 3.9f,
            .hintGifts = hintFrequency.In(values),
            .spinWhileUndoingForHint = spinWhileUndoingForHint.In(values),
            .undoForHintWait = wait,
            .hidesToastBeforeHintWait = wait > 0};
}

}  // namespace lumidor::ring_sort
