// The player's A/B values, as the game reads and changes them.
#pragma once
#include "games/paths/flow/experiments.h"
#include "games/paths/flow/level_loader.h"
#include "models/ab_settings.h"

namespace lumidor::flow {

class Variants {
public:
    static const ExperimentSet experiments;

    Variants(AbSettings& set, Difficulty difficulty) : set_(set), difficulty_(difficulty) {}
    void Adjust();  // once, when the set has been made

    auto In(const auto& experiment) const { return experiment.In(set_.Values()); }
    int Get(AbIndexes index) const { return set_.GetAbSetting(index); }

    // --- levels -------------------------------------------------------------------------------------
    // A bad value among the older ones is reported only while the flag is clear, and sets it.
    int DifficultyCurve(bool& reportedBadAbValue) const;
    // Tells whether the player's progress must be reset: a change to a curve below 0 changes the list.
    bool SetDifficultyCurve(int curve);
    std::optional<int> LevelCountLimit() const;
    FlowLevelLoader::Options LoaderOptions(bool& reportedBadAbValue) const;
    LevelPreferences Preferences() const;
    int CycledLevel(int level, int numLevels) const;
    bool ShufflesColors() const { return GetOr(AbIndexes::ShuffleColors, AbIndexes::OldMinSize) == 2; }
    void SetShuffleColors(bool on);

    // --- playing ------------------------------------------------------------------------------------
    float OverwriteMargin(int boardWidth) const;
    bool HintsComeMoreRarely() const;
    void SetHintEveryMaxAdd(bool on);
    bool ShowRestartButton() const { return RestartButton() >= 3; }
    bool GreyRestartButton() const { return RestartButton() == 4 || RestartButton() == 6; }
    bool ShowRestartToastOnStart() const { return RestartButton() == 6; }

private:
    int RestartButton() const { return Get(AbIndexes::RestartButtonAbValue); }
    int GetOr(AbIndexes index, AbIndexes older) const
    {
        return set_.TryGetAbSetting(index).value_or(Get(older));
    }
    // Of four indices in a row, that of the difficulty.
    AbIndexes ForDiff(AbIndexes ofEasy) const
    {
        return AbIndexes(int(ofEasy) + std::min(int(difficulty_), 3));
    }
    AbIndexes LoosenedEarlyLimitsIndexForDiff() const { return ForDiff(AbIndexes::LoosenedOfEasy); }
    int CurveOffset() const { return difficulty_ == Difficulty::ExtraHard ? LevelSet::firstCurve : 0; }
    int OlderCurve(bool& reportedBadAbValue) const;

    AbSettings& set_;
    Difficulty difficulty_;
};

}  // namespace lumidor::flow
