#include "games/sorting/water_sort/variants.h"

#include "models/minigame_settings.h"

namespace lumidor::water_sort {

void AbValues::DoAbSettingsInit()
{
    using enum AbSettings::UserSet;
    InheritDCValuesFromMinigameSettings();
    // These two are deprecated, so the set itself would refuse to draw them.
    if (HideEveryN() > 10) Set(Ab::HiddenLevelsFrequencyNew, Random::Current().Int(0, 8));
    if (!ShowUnlockConfirmation()) Set(Ab::ShowUnlockConfirmation, Random::Current().Int(0, 2));
    set_.EnsureAbSettingSet(Ab::PrevChosenSize);
    set_.ReduceRange(Ab::PreferLessMovesNew, 4, OnlyNewUsers);
    set_.ReduceRange(Ab::ShowRestartAbValue, 2, 4, AllUsersWithValueSet);
    set_.ReduceRange(Ab::CurveMedium, 17, 24, OnlyNewUsers);
    set_.ReduceRange(Ab::CurveEasy, 9, 24, OnlyNewUsers);
    set_.ReduceRange(Ab::FavourSmallerPuzzlesMoreNew, 13, OnlyNewUsers);
}

// Copied only so that the tracking events carry them.
void AbValues::InheritDCValuesFromMinigameSettings()
{
    auto& options = MinigameSettings::Instance();
    Set(Ab::DifficultyCurveOld, options.WaterSortDifficultyCurveAbValueOld());
    Set(Ab::DifficultyCurveNew, options.WaterSortDifficultyCurveAbValueNew());
    Set(Ab::DifficultyCurveNew2, options.WaterSortDifficultyCurveAbValueNew2());
}

// --- levels -------------------------------------------------------------------------------------------

int AbValues::DifficultyCurve() const
{
    int ofOptions = MinigameSettings::Instance().WaterSortDifficultyCurve();
    if (difficulty_ <= Difficulty::Medium) {
        int variant = (*this)[difficulty_ == Difficulty::Easy ? Ab::CurveEasy : Ab::CurveMedium];
        return variant > 9 && Enforce::LessThan(variant + 8, 32) ? variant + 8 : ofOptions;
    }
    if (difficulty_ != Difficulty::Hard && ofOptions != 12 && ofOptions <= 13) ofOptions = 10;
    return ByVariant((*this)[difficulty_ == Difficulty::Hard ? Ab::CurveHard : Ab::CurveExtraHard],
                     {10, 12, 14, 15, 16, 16, 17, 17, 17, 17, 17, 17, 17, 17, 17, 17}, ofOptions,
                     "Unexpected abVal for WaterSort hard/xhard difficultyCurve:{0}", 17);
}

void AbValues::SetDifficultyCurve(int curve)
{
    MinigameSettings::Instance().SetWaterSortDifficultyCurve(curve);
    InheritDCValuesFromMinigameSettings();
}

std::optional<int> AbValues::LevelCountLimit() const
{
    if (difficulty_ > Difficulty::Medium || DifficultyCurve() <= 17) return {};
    int variant =
        (*this)[difficulty_ == Difficulty::Easy ? Ab::LevelCountLimitEasy : Ab::LevelCountLimitMedium];
    if (variant >= 5 && DifficultyCurve() > 20) return {};
    return ByVariant<std::optional<int>>(variant, {{}, 750, 700, 650, 600, 750, 700, 650, 600}, {});
}

LevelPreferences AbValues::PreferredLevels() const
{
    auto& ab = *this;
    auto below = [&](Ab index, int limit) { return ab[index] < limit ? ab[index] : -1; };
    return {.favourSmallerPuzzlesMoreOld = below(Ab::FavourSmallerPuzzlesMoreOld, 11),
            .favourSmallerPuzzlesMoreNew = below(Ab::FavourSmallerPuzzlesMoreNew, 14),
            .hardMinSize6 = ab[Ab::HardMinSize6] != 0,
            .preferLessMovesOld = below(Ab::PreferLessMovesOld, 11),
            .preferLessMovesNew = below(Ab::PreferLessMovesNew, 14),
            .preferLessOneEmptyOld = below(Ab::PreferLessOneEmptyOld, 13),
            .preferLessOneEmptyNew = below(Ab::PreferLessOneEmptyNew, 13),
            .preferLessOneEmptyNew2 = below(Ab::PreferLessOneEmptyNew2, 15),
            .hiddenLevelsDiffFactor = ab[Ab::HiddenLevelsDiffFactor],
            .earlyMediumLimit = ab[Ab::EarlyMediumLimit],
            .maxCandidatesLimit = ab[Ab::MaxCandidatesLimit]};
}

int AbValues::HideEveryN() const
{
    constexpr int never = 999999;
    constexpr std::string_view errorText = "Unexpected abVal for HiddenLevelsFrequency:{0}";
    int older =
        ByVariant((*this)[Ab::HiddenLevelsFrequencyOld], {4, 5, 5, 5, 5, 5, 6, 7, never}, 4, errorText);
    return ByVariant((*this)[Ab::HiddenLevelsFrequencyNew], {4, 4, 5, 5, 5, 5, 6, 7}, older, errorText, 4);
}

void AbValues::SetHideEveryN(int levels)
{
    if (levels == HideEveryN()) return;
    Set(Ab::HiddenLevelsFrequencyNew, levels < 5 ? 0 : ByVariant(levels - 5, {2, 6}, 7));
}

// --- playing ------------------------------------------------------------------------------------------

void AbValues::SetShowRestartButton(bool show)
{
    if (show == ShowRestartButton()) return;
    Set(Ab::ShowRestartAbValue, ShowResumeDialog() ? (show ? 5 : 4) : (show ? 2 : 0));
}

void AbValues::SetShowResumeDialog(bool show)
{
    if (show == ShowResumeDialog()) return;
    Set(Ab::ShowRestartAbValue, ShowRestartButton() ? (show ? 5 : 2) : (show ? 4 : 0));
}

void AbValues::SetShowRestartToastOnStart(bool show)
{
    if (show != ShowRestartToastOnStart()) Set(Ab::ShowRestartAbValue, show ? 2 : 1);
}

void AbValues::SetShowUnlockConfirmation(bool show)
{
    if (show != ShowUnlockConfirmation()) Set(Ab::ShowUnlockConfirmation, show ? 1 : 3);
}

float AbValues::HapticOnLevelCompletePart3Delay() const
{
    int variant = (*this)[Ab::HapticsLevelCompleteAbValue];
    return variant < 3 ? 1.95f : variant == 3 ? 2 : 2.05f;
}

std::vector<float> AbValues::LevelCompleteHaptics() const
{
    std::vector<float> times;
    if (HapticOnLevelComplete()) times.push_back(1.1f);
    if (HapticOnLevelCompletePart2()) times.push_back(1.95f);
    if (HapticOnLevelCompletePart3()) times.push_back(HapticOnLevelCompletePart3Delay() + 0.2f);
    return times;
}

sorting::Behaviour AbValues::Behaviour() const
{
    auto& ab = *this;
    int haptics = ab[Ab::HapticsAbValue];
    return {.difficultyCurve = DifficultyCurve(),
            .usePennickColors = ab[Ab::UsePennickColors] == 1,
            .toastsConsiderLevel = ab[Ab::ToastsConsiderLevel] != 0,
            .showRestartButton = ShowRestartButton(),
            .greyRestartButton = ab[Ab::GreyRestartButton] == 1,
            .showUnlockConfirmation = ShowUnlockConfirmation(),
            .partialUnlock = ab[Ab::PartialUnlock] != 0,
            .unlockConfirmationTextEnding =
                ByVariant(ab[Ab::ShowUnlockConfirmation] + 1, {"!", "", "!", "?"}, ""),
            .hapticOnButtons = haptics == 3 || haptics > 4,
            .hapticOnSelect = haptics > 3,
            .levelCompleteHaptics = LevelCompleteHaptics(),
            .inBetweenAdsDelay =
                ByVariant<std::optional<float>>(ab[Ab::InBetweenAdsDelayNEW] - 7, {3.7f, 3.8f, 3.9f}, {}),
            .hintFrequency = ab[Ab::HintFrequency],
            .useStoredFirstMoveHint = ab[Ab::UseStoredFirstMoveHint] != 0,
            .solverApproach = ab[Ab::SolverApproach],
            .undoingToastCanBeHidden = false,
            .secondsPerFruitlessUndo = 1.3f - 0.05f * std::max(0, ab[Ab::UndoForHintWaitReduction]),
            .undoForHintWait = 0.35f};
}

}  // namespace lumidor::water_sort
