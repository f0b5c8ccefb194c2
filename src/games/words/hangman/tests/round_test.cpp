/*
 * Checks a round of hangman through loss, extra life and win, the order in which hints give
 * letters away, the record kept of played words, and the word lists against the on-screen
 * keyboard. The first three tests work on plain values. The last builds an App, because the
 * keyboard is added to a scene, and goes through the list of each language.
 */
#include "games/words/hangman/round.h"

#include <gtest/gtest.h>

#include "games/words/hangman/saved_game.h"
#include "games/words/hangman/word_lists.h"
#include "platform/app/app.h"
#include "platform/base/random.h"
#include "ui/keyboard.h"

namespace lumidor::hangman {
namespace {

TEST(HangmanRound, ALetterFillsAllItsPlacesOrAddsAStage)
{
    Round round{.word = "BANANA", .stageN = 2};
    EXPECT_EQ(round.Guess('A'), (std::vector{1, 3, 5}));
    EXPECT_EQ(round.Shown(), "_A_A_A");
    // Five wrong letters lose a round that starts at stage 2; the check before each guess shows
    // that the fourth did not yet lose it.
    for (char wrong : {'C', 'D', 'E', 'F', 'G'}) {
        EXPECT_FALSE(round.IsLost());
        EXPECT_TRUE(round.Guess(wrong).empty());
    }
    EXPECT_TRUE(round.IsLost());

    round.TakeExtraLife();
    EXPECT_FALSE(round.IsLost());
    // The extra life takes back the loss but not the guesses.
    EXPECT_TRUE(round.WasGuessed('G'));
    round.Guess('N');
    EXPECT_FALSE(round.IsWon());
    round.Guess('B');
    EXPECT_TRUE(round.IsWon());
}

TEST(HangmanRound, HintsGiveTheRarestLetterFirstAndNoneTwice)
{
    Random random(1);
    Round round{.word = "BANANA"};
    // B stands once in BANANA, N twice and A three times, so no tie is left for the seed to
    // decide.
    for (char letter : {'B', 'N', 'A'}) EXPECT_EQ(round.GiveLetter(random), letter);
    EXPECT_EQ(round.GiveLetter(random), std::nullopt);
}

TEST(HangmanRecord, CountsErrorsOfSolvedWordsAndGiftsHints)
{
    Settings settings{.extraHintEvery = 2};
    StateForDiff state(settings);
    state.AddWord(true, 3);
    state.AddWord(false, 6);
    state.AddWord(true, 0);
    state.AddWord(true, 3);
    // The solved words had 3, 0 and 3 errors, 6 / 3 = 2. With the failed word it would be 12 / 4 =
    // 3.
    EXPECT_EQ(state.AverageGuesses2(), 2);
    EXPECT_EQ(state.bestGuesses, 0);

    for (bool gift : {false, true, false, true}) EXPECT_EQ(state.GiftHint(settings), gift);
    EXPECT_FALSE(state.GiftHint({}));
    EXPECT_EQ(state.numHintsRemaining, 2);
}

TEST(HangmanWords, EachCanBeWonWithItsLanguagesKeyboard)
{
    App app;
    auto& keyboard = AddKeyboard(app.Scene(), {}, false);
    for (Language language : EnumValues<Language>()) {
        keyboard.Reset(language, true);
        std::string keys;
        for (auto* key : keyboard.Keys()) keys += char(key->KeyCode());
        auto words = LoadSolutions(language);
        // Counted as a set, so that repeated words don't help to reach 3000.
        EXPECT_GE(std::set(words.begin(), words.end()).size(), 3000u) << EnumName(language);
        for (auto& word : words) {
            EXPECT_TRUE(word.size() >= 4 && word.size() <= 8) << word;
            EXPECT_EQ(word.find_first_not_of(keys), word.npos) << word;
        }
    }
}

}  // namespace
}  // namespace lumidor::hangman
