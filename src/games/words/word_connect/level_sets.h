// Which of several level files the player's A/B values choose for each language and difficulty.
#pragma once
#include <string>

#include "foundation/difficulty.h"
#include "foundation/text/language.h"
#include "games/words/word_connect/variants.h"
#include "models/ab_settings.h"

namespace lumidor::word_connect {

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
