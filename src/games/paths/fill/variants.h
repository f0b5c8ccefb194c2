// The game's A/B values, and what they stand for.
#pragma once
#include "games/paths/fill/level_loader.h"
#include "games/paths/fill/melody.h"
#include "games/paths/fill/touch_rules.h"
#include "models/ab_settings.h"

namespace lumidor::fill {

class Variants {
public:
    // The numbers are stored and reported: never reorder them.
    enum AbIndexes {
        MaxCandidatesLimit,
        RepeatLastSize,
        HintEveryMaxAdd,
        PrevChosenSize,
        LevelCountLimitAbValue,
        PreferLowerProb,
        PreferLessMissing,
        PreferSmaller,
        VaryZigRatio,
        TouchAvoidOverwrite,
        NumMovesPerHint,
        UndoForHintSpeed,
        Melodies,
        MelodyChangesEvery,
        MelodyResetPos,
        MelodyAvoidLastTwo,
        MinTimeBetweenNotes,
        OldAltDiff,
        CurveOfEasy,
        CurveOfMedium,
        CurveOfHard,
        CurveOfExtraHard,
        NoteVolume,
        PreventChangesOnceFilled,
        PreferLessMissingWeighted,
        PreferLessMissingUseWeighted,
        PreferLessMissingNew,
        AltDiff,
        UseNewStuckCheckAlways,
    };
    static const std::vector<int> counts, deprecated;

    Variants(AbSettings& values, Difficulty difficulty) : values_(values), difficulty_(difficulty) {}
    void Restrict();  // once, when the set has been made

    int Get(AbIndexes index) const { return values_.GetAbSetting(index); }

    // --- levels -------------------------------------------------------------------------------------
    int DifficultyCurve() const;
    void SetDifficultyCurve(int curve);
    int AltDiffN() const;
    void SetAltDiff(int value);
    std::optional<int> LevelCountLimit() const;
    FillLevelLoader::Options LoaderOptions() const;
    LevelPreferences Preferences() const;

    // --- playing ------------------------------------------------------------------------------------
    TouchRules Touch() const;
    bool HintsComeMoreRarely() const { return Get(HintEveryMaxAdd) == 2; }
    void SetHintEveryMaxAdd(bool on);
    void SetUseNewStuckCheckAlways(bool on);
    bool StuckCheckUsesSolution() const { return Get(UseNewStuckCheckAlways) != 2; }
    int MovesPerHint() const;
    float SecondsPerUndoneCell(int count) const;  // when a hint takes back so many

    // --- sound --------------------------------------------------------------------------------------
    MelodyRules MelodyChoice() const;
    float MinTimeBetweenNotesAsSeconds() const;
    float Volume() const;

private:
    AbIndexes CurveIndex() const { return AbIndexes(CurveOfEasy + std::min(int(difficulty_), 3)); }

    AbSettings& values_;
    Difficulty difficulty_;
};

}  // namespace lumidor::fill
