// The game's A/B values: which tiles come, and which hints.
#pragma once
#include "models/experiment.h"

namespace lumidor::merge_2248 {

// Stored by number: never reorder.
LUMIDOR_ENUM(AbIndexes, DragHint, DoublingHint, AllowUndo, SelectionHaptic, ExtraHardCopy, ProgressionSpeed,
             LowestProbInc, LowestProbIncExtraHard, ReRandomizeProbStart, ReRandomizeProb, ExtraHardVariant);
using enum AbIndexes;

// How many plain chains pass before the player is told about doubling, and how often that happens.
struct DoublingHintVariant {
    // With one value given, the shows stay in effect unlimited: {4} changes only base, {3, 6} sets
    // both.
    int base = 3, maxShows = 1 << 30;
};
// Type and count are spelled out because bare braces such as {} give the compiler nothing to
// deduce them from.
constexpr Experiment<DoublingHintVariant, 10> doublingHint{
    DoublingHint, {}, {{}, {}, {}, {}, {}, {4}, {3, 6}, {4, 6}, {3, 5}, {4, 5}}};
constexpr Experiment allowUndo{AllowUndo, true, {false, true, true, true, true, true}};
// Only entry 2 differs from the default.
constexpr Experiment trulyLightHaptic{SelectionHaptic, false, {false, false, true}};

// Entries 4 to 11 equal the default; from there the values go down to 2.0 and up to 2.8 in steps
// of 0.1.
constexpr Experiment lateProgressionSpeed{
    ProgressionSpeed,
    2.4,
    {2.0, 2.1, 2.2, 2.3, 2.4, 2.4, 2.4, 2.4, 2.4, 2.4, 2.4, 2.4, 2.5, 2.6, 2.7, 2.8},
    "Unexpected abVal for ProgressionSpeed: {0}"};
// Shared by the next two experiments, so a change here moves both. Entries 4 to 9 equal their
// default.
constexpr float lowestProbIncs[] = {0, 0.015, 0.03, 0.045, 0.06, 0.06, 0.06, 0.06, 0.06, 0.06, 0.075};
constexpr Experiment lowestProbInc{LowestProbInc, 0.06f, lowestProbIncs,
                                   "Unexpected abVal for LowestProbInc: {0}"};
constexpr Experiment lowestProbIncExtraHard{LowestProbIncExtraHard, 0.06f, lowestProbIncs,
                                            "Unexpected abVal for LowestProbInc: {0}"};
// The explicit float keeps the literals from making this an experiment of doubles.
constexpr Experiment<float, 11> reRandomizeProbStart{
    ReRandomizeProbStart,
    0.5,
    {0.3, 0.3666, 0.4333, 0.5, 0.5, 0.5, 0.5, 0.5, 0.5, 0.5, 0.5666},
    "Unexpected abVal for ReRandomizeProbStart: {0}"};
// Entry 3 is 0.4333 here but 0.5 in the table above; entries 4 to 9 equal the default in both.
constexpr Experiment<float, 11> reRandomizeProb{
    ReRandomizeProb,
    0.5,
    {0.25, 0.3333, 0.3666, 0.4333, 0.5, 0.5, 0.5, 0.5, 0.5, 0.5, 0.5666},
    "Unexpected abVal for ReRandomizeProb: {0}"};

// In the order of AbIndexes, one entry for each name, the retired ones included. Being inline, it
// is one object for all files that include this header.
inline const ExperimentSet experiments{NumberExperiment{DragHint, 14},
                                       doublingHint,
                                       allowUndo.Retired(),
                                       trulyLightHaptic,
                                       NumberExperiment{ExtraHardCopy, 3},
                                       lateProgressionSpeed,
                                       lowestProbInc,
                                       lowestProbIncExtraHard,
                                       reRandomizeProbStart,
                                       reRandomizeProb,
                                       NumberExperiment{ExtraHardVariant, 16}.Retired()};

}  // namespace lumidor::merge_2248
