// The game's A/B values: from which part of the list its deals come. `seeds.cpp` holds what they mean.
#pragma once
#include "models/experiment.h"

namespace lumidor::spider {

// Stored by number: never reorder.
LUMIDOR_ENUM(AbIndexes, StartEasier, AltDiff, PreferMoreMoves, DiffRange, DiffRangeXHard, DiffBaseMedium,
             DiffBaseHard, DiffRangeExtSpeed, DiffRangeExtSpeedXHard, DiffRangeExtLimit,
             DiffRangeExtLimitXHard, ForceShowTutorial, UseNewText);
using enum AbIndexes;

constexpr NumberExperiment startEasier{StartEasier, 10};          // the first games have easier deals
constexpr Experiment usesAltDiff{AltDiff, false, {false, true}};  // the lists in their second order
// The chance that a deal with more moves is preferred; below 0, with fewer.
constexpr Experiment<float, 9> preferMoreMoves{
    PreferMoreMoves, 0, {-0.75, -0.5, -0.25, 0, 0, 0, 0.25, 0.5, 0.75}};

// The band's width, how fast it grows with wins, and how far. The second of each pair is Extra Hard's.
constexpr NumberExperiment diffRange[] = {{DiffRange, 9}, {DiffRangeXHard, 15}};
constexpr NumberExperiment diffRangeExtSpeed[] = {{DiffRangeExtSpeed, 9}, {DiffRangeExtSpeedXHard, 13}};
constexpr NumberExperiment diffRangeExtLimit[] = {{DiffRangeExtLimit, 7}, {DiffRangeExtLimitXHard, 11}};
// Its shift.
constexpr NumberExperiment diffBaseMedium{DiffBaseMedium, 11}, diffBaseHard{DiffBaseHard, 11};

// Copies of the app's switches.
constexpr NumberExperiment forceShowTutorial{ForceShowTutorial, 2}, useNewText{UseNewText, 2};

inline const ExperimentSet experiments{
    startEasier,          usesAltDiff,       preferMoreMoves,      diffRange[0],         diffRange[1],
    diffBaseMedium,       diffBaseHard,      diffRangeExtSpeed[0], diffRangeExtSpeed[1], diffRangeExtLimit[0],
    diffRangeExtLimit[1], forceShowTutorial, useNewText.Retired()};

}  // namespace lumidor::spider
