// The game's A/B values: which deals it offers, and which hints.
#pragma once
#include "models/experiment.h"

namespace lumidor::freecell {

// Stored by number: never reorder.
LUMIDOR_ENUM(AbIndexes, HelpAfterLosses, EasyCandidates, MediumCandidates, HardCandidates, Unused, EasierPool,
             FirstWinsPool, PileTooBigToast, CardsLook, EnableXHard);
using enum AbIndexes;

// So many deals are drawn, and the one of this rank is taken; rank 0 is the easiest.
struct Draw {
    int count, rank;
};
constexpr NumberExperiment helpAfterLosses{HelpAfterLosses, 3};  // draws one or two more
constexpr Experiment<Draw, 2> easyDraw{EasyCandidates, {4, 0}, {{4, 0}, {5, 0}}};
constexpr Experiment<Draw, 5> mediumDraw{MediumCandidates, {6, 1}, {{4, 1}, {5, 1}, {4, 0}, {5, 0}, {6, 1}}};
constexpr Experiment<float, 3> chanceOfAFourthHardCandidate{HardCandidates, 0, {0, 0.5, 0.75}};

// The share of all deals, from the easy end, that are offered on Easy and Medium...
constexpr Experiment<float, 4> easierPool{EasierPool, 1, {1, 0.9, 0.8, 0.7}};
// ...and to a player with no win at the difficulty, and with one.
struct FirstWins {
    float none, one;
};
constexpr Experiment<FirstWins, 3> firstWinsPool{FirstWinsPool, {0.6, 0.8}, {{1, 1}, {0.8, 0.9}, {0.6, 0.8}}};

constexpr NumberExperiment pileTooBigToast{PileTooBigToast, 14};  // see AbSettings::GetToastVariation
// Copies of the app's switches.
constexpr NumberExperiment cardsLook{CardsLook, 5}, enableXHard{EnableXHard, 2};

inline const ExperimentSet experiments{helpAfterLosses.Retired(),
                                       easyDraw.Retired(),
                                       mediumDraw.Retired(),
                                       chanceOfAFourthHardCandidate.Retired(),
                                       NumberExperiment{Unused, 2}.Retired(),
                                       easierPool.Retired(),
                                       firstWinsPool.Retired(),
                                       pileTooBigToast,
                                       cardsLook.Retired(),
                                       enableXHard.Retired()};

}  // namespace lumidor::freecell
