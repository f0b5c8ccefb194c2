// The game's A/B values: which levels come, and how they are played.
#pragma once
#include "games/sorting/ring_sort/level_preferences.h"
#include "games/sorting/shared/behaviour.h"
#include "models/ab_settings.h"
#include "models/experiment.h"

namespace lumidor::ring_sort {

// Stored by number: never reorder.
LUMIDOR_ENUM(AbIndexes, HiddenLevelsNumHidden, HiddenLevelsDiffFactor, MaxCandidatesLimit, TouchLeniency,
             ToastsConsiderLevel, DiffStartEasy, DiffStartMedium, DiffStartHard, DiffStartExtraHard,
             PreferSmallerPuzzlesMore, PreferLessMoves, PreferLessOneEmpty, HintFrequency, SizeLimitEarly,
             PrevChosenSize, PreferLessNpb, PreferVaryingNpb, PreferLessNpbWeights, PreferMoreNpb4, Shuffle,
             LevelCountLimit, LevelCountLimitExtraHard, PreferLessNcwt, UnlockAtBottom,
             SpinWhileUndoingForHint, CycleAmount, CycleAmountExtraHard, PreferVaryingNumNuts,
             PreferLargerLimit, SizeLimitN, SizeLimitTotal, PreferLessNpb6, UndoToast,
             UnlockAtBottomBehaviour, DiffInitialIncreaseEasy, DiffInitialIncreaseMedium,
             DiffInitialIncreaseHard, DiffInitialIncreaseExtraHard, AltColors, AltSpinSound, SpinPitchAdj,
             FillVolAdj, SpinVolAdj, UndoForHintWait, NumHiddenDiffAdj, DiffStartMediumNew, DiffStartEasyNew,
             PreferMoreNpb4NEW);

// How the nuts sound. These are the values of the tutorial.
struct SoundTuning {
    bool AltSpinSound = false;
    float SpinPitchAdj = 0, SpinVolAdj = 1, FillVolAdj = 1;
};

class Variants {
public:
    static const ExperimentSet experiments;
    static constexpr int HideEveryN = 4;  // levels

    Variants(AbSettings& set, Difficulty difficulty) : set_(set), difficulty_(difficulty) {}
    void Adjust();  // draws what is missing; new players get no retired variants

    int Get(ExperimentIndex index) const { return set_.GetAbSetting(index); }
    void Set(ExperimentIndex index, int value) { set_.OverrideValue(index, value); }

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
    bool UnlockAtBottom() const;
    SoundTuning Sounds() const;
    sorting::Behaviour Behaviour() const;

private:
    int DifficultyIndex() const { return std::min(int(difficulty_), 3); }
    void Override(ExperimentIndex index, int diffSetting);
    const std::vector<int>& Values() const { return set_.Values(); }

    AbSettings& set_;
    Difficulty difficulty_;
};

}  // namespace lumidor::ring_sort
