// The game's A/B values, which choose among several level files for each language and difficulty.
#pragma once
#include <string>

#include "foundation/difficulty.h"
#include "foundation/text/language.h"
#include "models/ab_settings.h"
#include "models/experiment.h"

namespace lumidor::word_connect {

// Stored by number. The switch is a copy of the shell's value, for the events.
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

// The endings of the file names that a new player can get, by variant.
std::vector<std::string> PostfixesOf(Language language);

class LevelSets {
public:
    explicit LevelSets(AbSettings& values) : values_(values) {}

    std::string GetLevelDataFilenamePostfix(Language language, Difficulty difficulty);

    // -1 where nothing was drawn.
    int EnglishEasyLevelSet() const { return values_.GetAbSetting(EnglishEasySet); }
    int EnglishMediumLevelSet() const { return values_.GetAbSetting(EnglishMediumSet); }
    int EnglishHardLevelSet() const { return values_.GetAbSetting(EnglishHardSet); }
    int NonEnglishLevelSet(Language language) const;
    void SetEnglishEasyLevelSet(int set) { values_.OverrideValue(EnglishEasySet, set); }
    void SetEnglishMediumLevelSet(int set) { values_.OverrideValue(EnglishMediumSet, set); }
    void SetEnglishHardLevelSet(int set) { values_.OverrideValue(EnglishHardSet, set); }
    void SetNonEnglishLevelSet(Language language, int set);

private:
    int EnglishLevelSet(Difficulty difficulty) const;
    std::string OlderEnglishPostfix();
    std::string OlderPostfix(int value, std::string postfixOfFirst);
    std::string ReportBadValue(const char* message, int value);  // gives no postfix

    AbSettings& values_;
    bool reportedBadAbValue_ = false;
};

}  // namespace lumidor::word_connect
