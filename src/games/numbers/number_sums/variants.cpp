#include "games/numbers/number_sums/variants.h"

#include "models/ab_settings.h"
#include "models/by_variant.h"
#include "models/minigame_settings.h"

namespace lumidor::number_sums {
namespace {

// Stored by number: never reorder.
enum Index {
    PreferLarger,
    PreferVaryingSize,
    PreferLargerAdj,
    MaxCandidates,
    LimitHardestStart,
    MiniSumModeCopy,
    AutoFinishCopy,
    LevelLimit,
    LevelLimitXHard,
    NumCycling,
    NumCyclingXHard,
    Exclude5x5InXHard,
    Limit8x8Medium,
    Limit8x8Hard,
    OldCurveEasy,
    CurveMedium,
    CurveHard,
    OldCurveXHard,
    PrevChosen,
    FinishBothDirs,
    MarkToCompleteToast,
    StrategyToastTimeThreshold,
    ShowingCurrentStratToast,
    ShowingStratToastsInThisDiff,
    ToastsDurationAdj,
    ForcedTutorialCopy,
    PreferLessHardestStrat,
    PreferLargerNew,
    CurveEasy,
    CurveXHard,
};

constexpr Index plainCurves[] = {OldCurveEasy, CurveMedium, CurveHard, OldCurveXHard};  // by difficulty
constexpr int firstCurveVariant = 3, lastCurveVariant = 22;

}  // namespace

std::vector<int> Experiments::VariantCounts()
{
    return {11, 11, 5,  6,  14, 3, 8, 6, 9, 7, 7, 4,  10, 5,  23,
            23, 23, 23, 24, 2,  5, 9, 6, 3, 9, 3, 10, 12, 10, 11};
}

std::vector<int> Experiments::Deprecated()
{
    return {PreferLarger,  MiniSumModeCopy, Exclude5x5InXHard, OldCurveEasy,
            OldCurveXHard, PrevChosen,      FinishBothDirs,    ForcedTutorialCopy};
}

void Experiments::Adjust(AbSettings& settings)
{
    auto& options = MinigameSettings::Instance();
    settings.OverrideValue(MiniSumModeCopy, options.NumberSumsMiniSumModeAbValue());
    settings.OverrideValue(AutoFinishCopy, options.NumberSumsAutoFinishAbValue());
    settings.OverrideValue(ForcedTutorialCopy, options.ForceShowNumberSumsTutorialAbValue());

    constexpr auto users = AbSettings::UserSet::OnlyNewUsers;
    settings.ReduceRange(PreferVaryingSize, 2, 11, users);
    settings.ReduceRange(PreferLargerAdj, 0, 4, users);
    settings.ExcludeValue(Limit8x8Hard, 0, users);
    settings.ReduceRange(ShowingCurrentStratToast, 3, 6, users);
    settings.ReduceRange(LevelLimitXHard, 4, 9, users);
    settings.ReduceRange(LimitHardestStart, 0, 12, users);
    settings.ReduceRange(CurveMedium, 5, 23, users);
}

int Experiments::Get(int index) const
{
    return ab_.GetAbSetting(index);
}

int Experiments::DiffCurve() const
{
    auto plain = [this](Index index) { return std::max(0, Get(index) - firstCurveVariant); };
    if (difficulty_ == Difficulty::Easy)
        return ByVariant(Get(CurveEasy), {5, 5, 5, 5, 5, 20, 21, 22, 23, 24}, plain(OldCurveEasy),
                         "Unexpected DiffCurveEasyNEW abVal: {0}", 5);
    if (difficulty_ == Difficulty::ExtraHard)
        return ByVariant(Get(CurveXHard), {4, 4, 4, 4, 4, 5, 20, 21, 22, 23, 24}, plain(OldCurveXHard),
                         "Unexpected DiffCurveXHardNEW abVal: {0}", 4);
    return plain(difficulty_ == Difficulty::Hard ? CurveHard : CurveMedium);
}

LevelLoaderOptions Experiments::LoaderOptions() const
{
    return {.modelKey = "numberSums_prevChosen",
            .diffCurve = DiffCurve(),
            .difficulty = difficulty_,
            .prevChosenSizeAbValue = ab_.TryGetAbSetting(PrevChosen).value_or(1)};
}

LevelChoice Experiments::Choice() const
{
    int limit8x8 = 0;
    if (difficulty_ == Difficulty::Medium) limit8x8 = Get(Limit8x8Medium);
    if (difficulty_ == Difficulty::Hard) limit8x8 = Get(Limit8x8Hard);
    return {.preferLarger = Get(PreferLarger),
            .preferVaryingSize = Get(PreferVaryingSize),
            .preferLargerAdj = Get(PreferLargerAdj),
            .preferLargerNew = Get(PreferLargerNew),
            .limitHardestStart = Get(LimitHardestStart),
            .preferLessHardestStrat = Get(PreferLessHardestStrat),
            .levelLimit = Get(LevelLimit),
            .levelLimitXHard = Get(LevelLimitXHard),
            .numCycling = Get(NumCycling),
            .numCyclingXHard = Get(NumCyclingXHard),
            .exclude5x5InXHard = Get(Exclude5x5InXHard),
            .limit8x8 = limit8x8,
            .candidateLimit = ByVariant(Get(MaxCandidates), {300, 300, 250, 200, 150, 100}, 300,
                                        "Unexpected abVal for MaxCandidates: {0}")};
}

Coaching Experiments::CoachingRules() const
{
    constexpr int first = 1 << REMOVE_BIG, plain = first | 1 << COMPLETE_ROW | 1 << TARGET_ZERO;
    constexpr int withOdd = plain | 1 << REMOVE_ODD | 1 << FIX_ODD, all = withOdd | 1 << FIX_BIG;
    constexpr float extraSeconds[] = {0, 1.5f, 3.5f, 7};  // by difficulty

    int difficulty = std::min(int(difficulty_), 3);
    bool explains = difficulty <= ByVariant(Get(ShowingStratToastsInThisDiff), {3, 2, 1}, 3,
                                            "Unexpected abVal for StratToastsInThisDiff: {0}");
    int strategies = ByVariant(Get(ShowingCurrentStratToast), {0, first, plain, withOdd, all, all}, all);
    return {.tellsToCircle = Get(MarkToCompleteToast) >= 1,
            .tellsToErase = Get(MarkToCompleteToast) >= 4,
            .finishToastSeconds = 7 + ByVariant(Get(ToastsDurationAdj), {-1, 0, 0, 0, 1, 2, 3, 4, 5}, 0.f,
                                                "Unexpected abVal for ToastsDurationAdj: {0}"),
            .secondsUntilStuck =
                extraSeconds[difficulty] + ByVariant(Get(StrategyToastTimeThreshold),
                                                     {8, 9, 10, 10, 10, 11, 12, 13, 14}, 10.f,
                                                     "Unexpected abVal for ToastTimeThreshold: {0}"),
            .strategies = explains ? strategies : 0};
}

bool Experiments::AutoFinishBothDirs() const
{
    return Get(FinishBothDirs) != 0;
}

void Experiments::SetDiffCurve(int curve)
{
    int variant = curve + firstCurveVariant;
    if (Enforce::True(variant >= -1 && variant <= lastCurveVariant, Format("No difficulty curve {0}", curve)))
        ab_.OverrideValue(plainCurves[std::min(int(difficulty_), 3)], variant);
}

void Experiments::SetLimitHardestStart(int variant)
{
    ab_.OverrideValue(LimitHardestStart, variant);
}

void Experiments::SetAutoFinishBothDirs(bool isOn)
{
    ab_.OverrideValue(FinishBothDirs, isOn);
}

}  // namespace lumidor::number_sums
