/*
 * Turns a player's A/B values into the postfix of a level file. The newer settings hold an index
 * into PostfixesOf; where that index is unset or out of range, the older settings decide, each
 * with its own meaning for the numbers. An older value that isn't known gives an empty postfix and
 * is reported once per object.
 */
#include "games/words/word_connect/level_sets.h"

#include "foundation/log/enforce.h"
#include "foundation/log/log.h"

namespace lumidor::word_connect {
namespace {

constexpr int unset = -1;

// Found by offset, so the experiments from GermanSet on must stand in the same order as the
// languages from German on.
AbIndexes ExperimentOf(Language language)
{
    return AbIndexes(int(GermanSet) + int(language) - int(Language::German));
}

}  // namespace

// The position is the A/B value: for English, 2 means "_new3". Reordering the list would give
// players other levels, and the level maker writes one file per entry and difficulty.
std::vector<std::string> PostfixesOf(Language language)
{
    if (language == Language::English) return {"_1", "_new2", "_new3", "_new4", "_new5", "_new6"};
    return {"_new", "_new2"};
}

std::string LevelSets::GetLevelDataFilenamePostfix(Language language, Difficulty difficulty)
{
    bool isEnglish = language == Language::English;
    int set = isEnglish ? EnglishLevelSet(difficulty) : NonEnglishLevelSet(language);
    auto postfixes = PostfixesOf(language);
    if (set >= 0 && set < int(postfixes.size())) return postfixes[set];

    if (isEnglish) {
        Enforce::Equal(set, unset, "Unexpected abVal for EnglishLevelSet");
        return OlderEnglishPostfix();
    }
    Enforce::Equal(set, unset, "Unexpected abVal for NonEnglishLevelSet");
    return OlderPostfix(values_.TryGetAbSetting(OlderNonEnglishSet).value_or(0), "");
}

int LevelSets::EnglishLevelSet(Difficulty difficulty) const
{
    if (difficulty == Difficulty::Easy) return EnglishEasyLevelSet();
    if (difficulty == Difficulty::Medium) return EnglishMediumLevelSet();
    return difficulty == Difficulty::Hard ? EnglishHardLevelSet() : unset;
}

int LevelSets::NonEnglishLevelSet(Language language) const
{
    // A valid value for all languages wins over the language's own.
    int forAll = values_.GetAbSetting(AllNonEnglishSet);
    if (forAll != unset && Enforce::InRange(forAll, 0, 2)) return forAll;
    return language == Language::English ? unset : values_.GetAbSetting(ExperimentOf(language));
}

void LevelSets::SetNonEnglishLevelSet(Language language, int set)
{
    // The shared setting is changed where it has a value, since NonEnglishLevelSet asks it first
    // and would hide a change to the language's own.
    if (values_.TryGetAbSetting(AllNonEnglishSet))
        values_.OverrideValue(AllNonEnglishSet, set);
    else if (language == Language::English)
        Log::Error("Can't set Non-English Level Set for NEW3 style values when language is english!");
    else
        values_.OverrideValue(ExperimentOf(language), set);
}

std::string LevelSets::OlderEnglishPostfix()
{
    // Here 0 means "_1" and 1 means "_new". Failing that, the oldest setting gives its number as
    // the postfix: 2 is "_2", 0 is no postfix, and a missing value counts as 1.
    if (auto older = values_.TryGetAbSetting(OlderEnglishSet)) return OlderPostfix(*older, "_1");
    int oldest = values_.TryGetAbSetting(OldestEnglishSet).value_or(1);
    if (oldest > 3) return ReportBadValue("Unexpected abValue: {0}", oldest);
    return oldest == 0 ? "" : Format("_{0}", oldest);
}

std::string LevelSets::OlderPostfix(int value, std::string postfixOfFirst)
{
    if (value == 0) return postfixOfFirst;
    return value == 1 ? "_new" : ReportBadValue("Unexpected abValue2: {0}", value);
}

std::string LevelSets::ReportBadValue(const char* message, int value)
{
    // The exchange returns the flag's old value, so only the first bad value fails loudly; later
    // ones just give an empty postfix.
    if (!std::exchange(reportedBadAbValue_, true)) Enforce::Fail(Format(message, value));
    return "";
}

}  // namespace lumidor::word_connect
