/*
 * Checks the shipped word lists against the keyboard of each language, the lookup of guesses, and
 * the special words that open a developer's menu. The lists are loaded as the game loads them, so
 * a bad word in the data fails here by name.
 */
#include "games/words/word_guess/word_lists.h"

#include <gtest/gtest.h>

#include <set>

#include "games/words/word_guess/developer_menus.h"
#include "platform/app/app.h"
#include "platform/base/clock.h"
#include "ui/keyboard.h"

namespace lumidor::word_guess {
namespace {

TEST(WordGuessWords, EveryAnswerCanBeTypedAndIsAccepted)
{
    App app;
    auto& keyboard = AddKeyboard(app.Scene(), {});
    for (Language language : EnumValues<Language>()) {
        auto words = WordLists::Load(language);
        std::set<std::string> valid(words.validWords.begin(), words.validWords.end());
        std::set<std::string> solutions(words.solutions.begin(), words.solutions.end());
        EXPECT_GE(solutions.size(), 1000u) << EnumName(language);
        // A set drops repeats, so a smaller size means that a word is listed twice.
        EXPECT_EQ(solutions.size(), words.solutions.size()) << EnumName(language) << " has some twice";

        keyboard.Reset(language, true);
        std::set<char> letters;
        // Backspace is left out, as its code is no letter.
        for (auto* key : keyboard.Keys())
            if (key->KeyCode() != KeyBase::backspace) letters.insert(char(key->KeyCode()));
        for (auto& word : words.solutions) {
            EXPECT_EQ(word.size(), 5u) << word;
            EXPECT_TRUE(valid.contains(word)) << word << " is no guess in " << EnumName(language);
            for (char letter : word) EXPECT_TRUE(letters.contains(letter)) << word;
        }
    }
}

TEST(WordGuessWords, AreFoundInLargeAndSmallLetters)
{
    auto words = WordLists::Load(Language::English);
    for (const char* word : {"crane", "CRANE", "Audio"}) EXPECT_TRUE(words.IsValidWord(word)) << word;
    // The menu words must not be valid guesses.
    for (const char* word : {"cran", "xxxxx", "", "BRUNK", "BRUNT", "FLEMO", "TRAVY"})
        EXPECT_FALSE(words.IsValidWord(word)) << word;
}

TEST(WordGuessWords, SixQuickOnesOpenADevelopersMenu)
{
    // From here on only RunFor moves the clock, so the pauses are exact.
    Clock::SetByHand();
    App app;
    DeveloperMenus menus;
    EXPECT_TRUE(DeveloperMenus::IsMenuWord("BRUNK"));
    EXPECT_FALSE(DeveloperMenus::IsMenuWord("CRANE"));
    auto openedAt = [&](double pause) {
        int count = 0;
        for (; count < 20; ++count) {
            if (menus.Submit(count % 2 ? "BRUNT" : "BRUNK")) break;
            app.RunFor(pause);
        }
        // Gives the number of the word that opened a menu, or 21 if twenty did not.
        return count + 1;
    };
    EXPECT_EQ(openedAt(0.6), 21) << "too slow";
    // Lets the words of the slow run grow old, so that the quick run has to collect six of its
    // own.
    app.RunFor(3);
    EXPECT_EQ(openedAt(0.4), 6);
}

}  // namespace
}  // namespace lumidor::word_guess
