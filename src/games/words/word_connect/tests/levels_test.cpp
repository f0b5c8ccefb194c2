/*
 * Checks the level files that ship, and how a list copes with levels past its end, bad layouts and
 * damaged files. It also checks which file the experiments choose. Faults are found with
 * FindFault, where an empty text means a sound level.
 */
#include <gmock/gmock.h>

#include "foundation/save/resource_loaders.h"
#include "foundation/text/texts.h"
#include "games/words/word_connect/making/level_check.h"
#include "games/words/word_connect/tests/shipped_levels.h"
#include "ui/tests/ui_test.h"

namespace lumidor::word_connect {
namespace {

using enum Language;
using Levels = UiTest;

TEST_F(Levels, EveryFileIsThereAndASampleIsSound)
{
    int files = 0;
    ForEachLevelFile([&](const std::string& name, const LevelList& list) {
        EXPECT_TRUE(Resources::Has(name)) << name;
        ASSERT_GE(list.levels.size(), 500u) << name;
        // Takes two levels of each file, other ones each time: 0 and 499 of the first, 47 and 452
        // of the last.
        for (int level : {files, 499 - files}) {
            Crossword crossword = list.LayOut(level);
            EXPECT_EQ(FindFault(list.levels[level], crossword.AsString(), crossword.GetLetters()), "")
                << name;
        }
        ++files;
    });
    EXPECT_EQ(files, 48);
}

TEST_F(Levels, PastTheEndTheSecondHalfComesAgain)
{
    auto list = LevelList::Load(German, Difficulty::Easy, "_new");
    // From 500 on, the entry is 250 + (level - 500) % 250, so 749 gives 499 and 750 gives 250
    // again. The seed is still the level itself, so a repeated entry is laid out anew.
    for (auto [level, entry] : {std::pair{500, 250}, {749, 499}, {750, 250}})
        EXPECT_EQ(list.LayOut(level), Crossword::CreateCrossword(list.levels[entry], level));
}

TEST_F(Levels, ABadNewLayoutGivesWayToTheFirstOne)
{
    struct Case {
        const char* words;
        int level;
        const char* fault;
    };
    for (auto [words, level, fault] :
         {Case{"WOKEN NEW NOW OWN KNOW KNEW ONE", 2504, "runs"},  // NEW in KNEW
          {"MIGRANT MARGIN RATING TRAIN MATING ARMING GRANT TRAM MAIN", 509, "large"}}) {
        // With 500 copies of one list it doesn't matter which entry a level falls on, and
        // levels[0] can stand for it.
        LevelList list{std::vector(500, Split(words, ' '))};
        auto faultOf = [&](const Crossword& crossword) {
            return FindFault(list.levels[0], crossword.AsString(), crossword.GetLetters());
        };
        // Shows first that this seed really leads to the fault; without that, the next check could
        // pass with no replacement at all.
        EXPECT_THAT(faultOf(Crossword::CreateCrossword(list.levels[0], level)), testing::HasSubstr(fault));
        EXPECT_EQ(faultOf(list.LayOut(level)), "");
    }
}

TEST_F(Levels, ADamagedFileIsReplacedByTheNextBest)
{
    auto load = [] { return LevelList::Load(French, Difficulty::Hard, "_new2").levels; };
    // The three bytes are no level file, so the list of `_new` is expected. Once that one is empty
    // too, the sample words are left as the only level.
    Resources::Provide("75_WORDFINDER/fr_levels_hard_new2", {1, 2, 3});
    EXPECT_EQ(load(), LoadFromJsonFile<std::vector<WordList>>("75_WORDFINDER/fr_levels_hard_new", true));
    Resources::Provide("75_WORDFINDER/fr_levels_hard_new", {});
    EXPECT_EQ(load(), std::vector<WordList>{SampleWords(French)});
}

TEST_F(Levels, AbValuesChooseTheFile)
{
    struct Case {
        Language language;
        std::vector<std::pair<int, int>> values;
        const char* postfix;
    };
    const Case cases[] = {
        {English, {{5, 0}, {4, 3}}, "_1"},
        {English, {{5, 5}, {1, 1}}, "_new6"},
        {English, {{1, 1}, {0, 2}}, "_new"},
        {English, {{0, 2}}, "_2"},
        {English, {{0, 0}}, ""},
        {English, {}, "_1"},
        {German, {{7, 1}, {9, 0}}, "_new2"},
        {Italian, {{11, 0}, {12, 1}}, "_new"},
        {Portuguese, {{13, 1}}, "_new2"},
        {French, {{2, 1}}, "_new"},
        {French, {}, ""},
    };
    for (auto& [language, values, postfix] : cases) {
        AbSettings ab("ab", "game", experiments.ranges);
        // Sets each experiment to -1 first, so that only the values of the case count. This is not
        // the same as 0: English gets `_1` with no values, but no postfix with {0, 0}.
        for (int index = 0; index < int(experiments.ranges.size()); ++index) ab.OverrideValue(index, -1);
        for (auto [index, value] : values) ab.OverrideValue(index, value);
        EXPECT_EQ(LevelSets(ab).GetLevelDataFilenamePostfix(language, Difficulty::Medium), postfix);
    }
}

}  // namespace
}  // namespace lumidor::word_connect
