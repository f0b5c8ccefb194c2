// The player's A/B values, as the game reads and changes them.
#pragma once
#include "games/paths/fill/experiments.h"
#include "games/paths/fill/level_loader.h"
#include "games/paths/fill/touch_rules.h"
#include "models/ab_settings.h"

namespace lumidor::fill {

// A light view that holds a reference to the set and a copy of the difficulty, so it is cheap to
// make for a single call. The set must outlive it, and the setters change that shared set, not a
// private copy.
class Variants {
public:
    // Static, so the list can be used before there is a set to build a Variants from.
    static const ExperimentSet experiments;

    Variants(AbSettings& set, Difficulty difficulty) : set_(set), difficulty_(difficulty) {}
    void Adjust();  // once, when the set has been made

    // The experiment picks its own value out of the whole set and decides the type returned, so
    // callers get a bool, a number or an enum without a cast.
    auto In(const auto& experiment) const { return experiment.In(set_.Values()); }

    // --- levels -------------------------------------------------------------------------------------
    int DifficultyCurve() const;
    void SetDifficultyCurve(int curve);
    int AltDiffN() const;
    void SetAltDiff(int value);
    std::optional<int> LevelCountLimit() const;
    paths::Repeat RepeatLast() const { return In(experiments::repeatLast); }
    FillLevelLoader::Options LoaderOptions() const;
    LevelPreferences Preferences() const;

    // --- playing ------------------------------------------------------------------------------------
    TouchRules Touch() const;
    bool HintsComeMoreRarely() const { return In(experiments::hintsComeMoreRarely); }
    void SetHintEveryMaxAdd(bool on);
    void SetUseNewStuckCheckAlways(bool on);
    bool StuckCheckUsesSolution() const { return In(experiments::stuckCheckUsesSolution); }
    int MovesPerHint() const { return In(experiments::movesPerHint); }
    float SecondsPerUndoneCell(int count) const;  // when a hint takes back so many

    // --- sound --------------------------------------------------------------------------------------
    MelodyRules MelodyChoice() const;
    float MinTimeBetweenNotesAsSeconds() const;
    float Volume() const { return In(experiments::noteVolume); }

private:
    // Uses the difficulty as an index, so the order of its enumerators matters. Anything past 3
    // shares the last curve.
    const NumberExperiment& Curve() const { return experiments::curves[std::min(int(difficulty_), 3)]; }

    AbSettings& set_;
    Difficulty difficulty_;
};

}  // namespace lumidor::fill
