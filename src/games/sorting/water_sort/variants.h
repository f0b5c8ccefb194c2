// The game's A/B values: which levels come, and how they are played.
#pragma once
#include "games/sorting/shared/behaviour.h"
#include "games/sorting/water_sort/level_preferences.h"
#include "models/ab_settings.h"
#include "models/experiment.h"

namespace lumidor::water_sort {

// Stored by number: never reorder.
LUMIDOR_ENUM(AbIndexes, UseStoredFirstMoveHint, FavourSmallerPuzzlesMoreOld, HardMinSize6, UsePennickColors,
             ToastsConsiderLevel, PreferLessMovesOld, PreferLessOneEmptyOld, DifficultyCurveOld,
             HiddenLevelsDiffFactor, HiddenLevelsFrequencyOld, PartialUnlock, ShowRestartAbValue,
             ShowUnlockConfirmation, HintFrequency, ShowUndoToast, HiddenLevelsFrequencyNew,
             DifficultyCurveNew, PreferLessMovesNew, PreferLessOneEmptyNew, HapticsAbValue,
             UndoForHintWaitReduction, DifficultyCurveNew2, CurveEasy, CurveMedium, LevelCountLimitEasy,
             LevelCountLimitMedium, FavourSmallerPuzzlesMoreNew, HapticsLevelCompleteAbValue,
             EarlyMediumLimit, PrevChosenSize, MaxCandidatesLimit, Unused, SolverApproach, GreyRestartButton,
             InBetweenAdsDelayNEW, CurveHard, CurveExtraHard, PreferLessOneEmptyNew2);

// Gives the numbers in AbSettings their meaning for play. No value is kept here: the settings are
// held by reference, so they must outlive this object, and copies of it work on the same ones. The
// reference member also rules out assigning one Variants to another.
class Variants {
public:
    static const ExperimentSet experiments;

    Variants(AbSettings& set, Difficulty difficulty) : set_(set), difficulty_(difficulty) {}
    void Adjust();  // draws what is missing, and moves players off retired variants

    int Get(AbIndexes index) const { return set_.GetAbSetting(index); }
    void Set(AbIndexes index, int value) { set_.OverrideValue(index, value); }

    int DifficultyCurve() const;
    void SetDifficultyCurve(int curve);  // passed on to the game options
    std::optional<int> LevelCountLimit() const;
    LevelPreferences PreferredLevels() const;
    int HideEveryN() const;  // levels

    // This and the next two getters read one number. -1, 2 and 3 give button and toast, 1 the
    // button alone, 4 the dialog alone, 5 button and dialog, and any other number none of them.
    bool ShowRestartButton() const { return IsOneOf(AbIndexes::ShowRestartAbValue, {-1, 1, 2, 3, 5}); }
    bool ShowResumeDialog() const { return IsOneOf(AbIndexes::ShowRestartAbValue, {4, 5}); }
    bool ShowRestartToastOnStart() const { return IsOneOf(AbIndexes::ShowRestartAbValue, {-1, 2, 3}); }
    bool ShowUnlockConfirmation() const;

    // Haptics grow with the number: 1 marks only the completed level, 2 and 3 add the completed
    // bottle, 4 adds the pour. 5 breaks the row: pour and bottle, but not the level. From 6 on all
    // three are felt.
    bool HapticOnPour() const { return Get(AbIndexes::HapticsAbValue) > 3; }
    bool HapticOnBottleComplete() const { return Get(AbIndexes::HapticsAbValue) > 1; }
    bool HapticOnLevelComplete() const { return !IsOneOf(AbIndexes::HapticsAbValue, {-1, 0, 5}); }
    // Refines HapticOnLevelComplete and is off whenever that is off. The second experiment adds
    // this part from 1 on and part 3 from 2 on, so part 3 never comes without part 2.
    bool HapticOnLevelCompletePart2() const
    {
        return HapticOnLevelComplete() && Get(AbIndexes::HapticsLevelCompleteAbValue) > 0;
    }
    bool HapticOnLevelCompletePart3() const
    {
        return HapticOnLevelComplete() && Get(AbIndexes::HapticsLevelCompleteAbValue) > 1;
    }
    float HapticOnLevelCompletePart3Delay() const;

    sorting::Behaviour Behaviour() const;

    // --- for games to come ---
    void SetHideEveryN(int levels);
    // These three share one experiment; each keeps what it can of the other two.
    void SetShowRestartButton(bool show);
    // No number stands for dialog and toast together, as the dialog needs 4 or 5 and the toast -1,
    // 2 or 3. Switching one of them on can't keep the other.
    void SetShowResumeDialog(bool show);
    void SetShowRestartToastOnStart(bool show);
    void SetShowUnlockConfirmation(bool show);
    // Starts at 6, so the 7 written by the setter reads back as true and its 0 as false. A middle
    // value such as 4 is lost by switching off and on again.
    bool HapticFeedbackFullyEnabled() const { return Get(AbIndexes::HapticsAbValue) > 5; }
    void SetHapticFeedbackFullyEnabled(bool enabled) { Set(AbIndexes::HapticsAbValue, enabled ? 7 : 0); }

private:
    void InheritDCValuesFromMinigameSettings();
    bool IsOneOf(AbIndexes index, std::initializer_list<int> values) const
    {
        return Contains(values, Get(index));
    }
    std::vector<float> LevelCompleteHaptics() const;
    const std::vector<int>& Values() const { return set_.Values(); }

    AbSettings& set_;
    Difficulty difficulty_;
};

}  // namespace lumidor::water_sort
