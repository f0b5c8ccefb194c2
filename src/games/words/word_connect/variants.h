// The game's A/B values: which sets of levels the player has. `level_sets.cpp` holds what they mean.
#pragma once
#include "models/experiment.h"

namespace lumidor::word_connect {

// Stored by number: never reorder. The switch is a copy of the shell's value, for the events.
LUMIDOR_ENUM(AbIndexes, OldestEnglishSet, OlderEnglishSet, OlderNonEnglishSet, TutorialSwitch, EnglishEasySet,
             EnglishMediumSet, EnglishHardSet, AllNonEnglishSet, Unused, GermanSet, FrenchSet, ItalianSet,
             SpanishSet, PortugueseSet);
using enum AbIndexes;

inline const ExperimentSet experiments{NumberExperiment(OldestEnglishSet, 4).Retired(),
                                       NumberExperiment(OlderEnglishSet, 2).Retired(),
                                       NumberExperiment(OlderNonEnglishSet, 2).Retired(),
                                       NumberExperiment(TutorialSwitch, 2).Retired(),
                                       NumberExperiment(EnglishEasySet, 6),
                                       NumberExperiment(EnglishMediumSet, 6),
                                       NumberExperiment(EnglishHardSet, 6),
                                       NumberExperiment(AllNonEnglishSet, 2).Retired(),
                                       NumberExperiment(Unused, 6).Retired(),
                                       NumberExperiment(GermanSet, 2),
                                       NumberExperiment(FrenchSet, 2),
                                       NumberExperiment(ItalianSet, 2),
                                       NumberExperiment(SpanishSet, 2),
                                       NumberExperiment(PortugueseSet, 2)};

}  // namespace lumidor::word_connect
