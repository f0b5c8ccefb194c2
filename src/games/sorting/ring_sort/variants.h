// Ring sort's experiments, and what the player's variant of each means.
#pragma once
#include "games/sorting/ring_sort/level_preferences.h"
#include "games/sorting/shared/behaviour.h"
#include "models/ab_settings.h"

namespace lumidor::ring_sort {

// The numbers are stored: they never change.
enum class Ab {
    HiddenLevelsNumHidden,
    HiddenLevelsDiffFactor,
    MaxCandidatesLimit,
    TouchLeniency,
    ToastsConsiderLevel,
    DiffStart,  // four, by difficulty; those of Easy and Medium have newer ones below
    PreferSmallerPuzzlesMore = 9,
    PreferLessMoves,
    PreferLessOneEmpty,
    HintFrequency,
    SizeLimitEarly,
    PrevChosenSize,
    PreferLessNpb,
    PreferVaryingNpb,
    PreferLessNpbWeights,
    PreferMoreNpb4,
    Shuffle,
    LevelCountLimit,
    LevelCountLimitExtraHard,
    PreferLessNcwt,
    UnlockAtBottom,
    SpinWhileUndoingForHint,
    CycleAmount,
    CycleAmountExtraHard,
    PreferVaryingNumNuts,
    PreferLargerLimit,
    SizeLimitN,
    SizeLimitTotal,
    PreferLessNpb6,
    UndoToast,
    UnlockAtBottomBehaviour,
    DiffInitialIncrease,  // four, by difficulty
    AltColors = 38,
    AltSpinSound,
    SpinPitchAdj,
    FillVolAdj,
    SpinVolAdj,
    UndoForHintWait,
    NumHiddenDiffAdj,
    DiffStartMediumNew,
    DiffStartEasyNew,
    PreferMoreNpb4NEW,
};

// How the nuts sound. These are the values of the tutorial.
struct SoundTuning {
    bool AltSpinSound = false;
    float SpinPitchAdj = 0, SpinVolAdj = 1, FillVolAdj = 1;
};

class AbValues {
public:
    static inline const std::vector<int> numVariants = {
        15, 14, 3, 8,  4,  7, 7, 7,  7, 12, 9, 13, 5, 6, 5, 11, 10, 8, 18, 5, 8, 12, 15, 5,
        2,  6,  7, 11, 12, 7, 9, 11, 5, 5,  7, 7,  7, 7, 5, 5,  6,  5, 5,  5, 8, 8,  9,  21};
    static inline const std::vector<int> deprecated = {5, 6, 18, 39};
    static constexpr int HideEveryN = 4;  // levels

    AbValues(AbSettings& set, Difficulty difficulty) : set_(set), difficulty_(difficulty) {}
    void DoAbSettingsInit();  // draws what is missing; new players get no retired variants

    int operator[](AbIndex index) const { return set_.GetAbSetting(index); }
    void Set(AbIndex index, int value) { set_.OverrideValue(index, value); }

    int DiffStart() const;
    int DiffInitialIncrease() const;
    int DifficultyCurve() const;
    void SetDiffStart(int setting);
    void SetDiffInitialIncrease(int setting);
    std::optional<int> LevelCountLimit() const;
    int CycleAmount() const;
    LevelPreferences PreferredLevels() const;

    // The chance that a level with hidden nuts leaves some rows open; none where it never does.
    std::optional<float> ChanceOfOpenRows(float levelDifficulty) const;
    float TouchLeniency() const;  // widens the bolts' tap areas
    bool UnlockAtBottom() const { return (*this)[Ab::UnlockAtBottom] == 1; }
    SoundTuning Sounds() const;
    sorting::Behaviour Behaviour() const;

private:
    int IndexByDifficulty(Ab ofEasy) const;

    AbSettings& set_;
    Difficulty difficulty_;
};

}  // namespace lumidor::ring_sort
