// Water sort's experiments, and what the player's variant of each means.
#pragma once
#include "games/sorting/shared/behaviour.h"
#include "games/sorting/water_sort/level_preferences.h"
#include "models/ab_settings.h"

namespace lumidor::water_sort {

// The numbers are stored: they never change.
enum class Ab {
    UseStoredFirstMoveHint,
    FavourSmallerPuzzlesMoreOld,
    HardMinSize6,
    UsePennickColors,
    ToastsConsiderLevel,
    PreferLessMovesOld,
    PreferLessOneEmptyOld,
    DifficultyCurveOld,
    HiddenLevelsDiffFactor,
    HiddenLevelsFrequencyOld,
    PartialUnlock,
    ShowRestartAbValue,
    ShowUnlockConfirmation,
    HintFrequency,
    ShowUndoToast,
    HiddenLevelsFrequencyNew,
    DifficultyCurveNew,
    PreferLessMovesNew,
    PreferLessOneEmptyNew,
    HapticsAbValue,
    UndoForHintWaitReduction,
    DifficultyCurveNew2,
    CurveEasy,
    CurveMedium,
    LevelCountLimitEasy,
    LevelCountLimitMedium,
    FavourSmallerPuzzlesMoreNew,
    HapticsLevelCompleteAbValue,
    EarlyMediumLimit,
    PrevChosenSize,
    MaxCandidatesLimit,
    SolverApproach = 32,
    GreyRestartButton,
    InBetweenAdsDelayNEW,
    CurveHard,
    CurveExtraHard,
    PreferLessOneEmptyNew2,
};

class AbValues {
public:
    static inline const std::vector<int> numVariants = {2,  11, 2,  4, 4,  11, 13, 21, 12, 9,  4,  4, 9,
                                                        5,  4,  8,  3, 14, 13, 9,  8,  10, 24, 24, 9, 9,
                                                        14, 5,  26, 8, 3,  9,  5,  2,  10, 14, 14, 14};
    static inline const std::vector<int> deprecated = {0,  1,  2,  3,  5,  6,  7,  8,  9, 10,
                                                       12, 14, 15, 16, 18, 21, 30, 31, 32};

    AbValues(AbSettings& set, Difficulty difficulty) : set_(set), difficulty_(difficulty) {}
    void DoAbSettingsInit();  // draws what is missing, and moves players off retired variants

    int operator[](Ab index) const { return set_.GetAbSetting(index); }
    void Set(Ab index, int value) { set_.OverrideValue(index, value); }

    int DifficultyCurve() const;
    void SetDifficultyCurve(int curve);  // passed on to the game options
    std::optional<int> LevelCountLimit() const;
    LevelPreferences PreferredLevels() const;
    int HideEveryN() const;  // levels
    void SetHideEveryN(int levels);

    // These three share one experiment; each setter keeps what it can of the other two.
    bool ShowRestartButton() const { return IsOneOf(Ab::ShowRestartAbValue, {-1, 1, 2, 3, 5}); }
    bool ShowResumeDialog() const { return IsOneOf(Ab::ShowRestartAbValue, {4, 5}); }
    bool ShowRestartToastOnStart() const { return IsOneOf(Ab::ShowRestartAbValue, {-1, 2, 3}); }
    void SetShowRestartButton(bool show);
    void SetShowResumeDialog(bool show);
    void SetShowRestartToastOnStart(bool show);

    bool ShowUnlockConfirmation() const { return (*this)[Ab::ShowUnlockConfirmation] < 3; }
    void SetShowUnlockConfirmation(bool show);

    bool HapticOnPour() const { return (*this)[Ab::HapticsAbValue] > 3; }
    bool HapticOnBottleComplete() const { return (*this)[Ab::HapticsAbValue] > 1; }
    bool HapticOnLevelComplete() const { return !IsOneOf(Ab::HapticsAbValue, {-1, 0, 5}); }
    bool HapticOnLevelCompletePart2() const
    {
        return HapticOnLevelComplete() && (*this)[Ab::HapticsLevelCompleteAbValue] > 0;
    }
    bool HapticOnLevelCompletePart3() const
    {
        return HapticOnLevelComplete() && (*this)[Ab::HapticsLevelCompleteAbValue] > 1;
    }
    float HapticOnLevelCompletePart3Delay() const;
    bool HapticFeedbackFullyEnabled() const { return (*this)[Ab::HapticsAbValue] > 5; }
    void SetHapticFeedbackFullyEnabled(bool enabled) { Set(Ab::HapticsAbValue, enabled ? 7 : 0); }

    sorting::Behaviour Behaviour() const;

private:
    void InheritDCValuesFromMinigameSettings();
    bool IsOneOf(Ab index, std::initializer_list<int> values) const
    {
        return Contains(values, (*this)[index]);
    }
    std::vector<float> LevelCompleteHaptics() const;

    AbSettings& set_;
    Difficulty difficulty_;
};

}  // namespace lumidor::water_sort
