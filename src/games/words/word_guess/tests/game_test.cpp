/*
 * Plays the whole game through its host, with typed keys, taps and simulated time, and checks the
 * outcome in the state description, the keyboard marks and the visible texts. Playing starts a
 * game for each of its tests; tests that must prepare a saved state first use HostTest directly.
 * Time passes only through the RunFrame and RunFor calls and the helpers that make them, so the
 * waits between steps are part of what is tested.
 */
#include "games/words/word_guess/controller.h"

#include <gmock/gmock.h>

#include "gameframework/tests/host_test.h"
#include "gameframework/widgets/game_score.h"
#include "gameframework/widgets/power_button.h"
#include "games/words/word_guess/game.h"
#include "ui/keyboard.h"

namespace lumidor::word_guess {
namespace {

struct Playing : HostTest {
    // Begin runs while this member is initialised, after the HostTest base is built, so app
    // already exists.
    WordGuess& game = Begin();

    WordGuess& Begin()
    {
        GameCatalog::Add(TheGame());
        Start("74_WORDGUESS");
        app->RunFor(1);
        return Game<WordGuess>();
    }
    // Relies on the description holding the word from its sixth character on.
    std::string HiddenWord() { return game.DescribeState().substr(5, wordLength); }
    void Guess(const std::string& word)
    {
        Input::Type(word);
        Input::KeyDown(Key::Return);
        // The frame between down and up lets the game see the key pressed.
        app->RunFrame();
        Input::KeyUp(Key::Return);
        app->RunFor(1.2);
    }
    std::string KeysWith(KeyMark mark)
    {
        std::string letters;
        for (auto* key : game.keyboard->Keys())
            if (key->Mark() == mark) letters += key->Text();
        return letters;
    }
};

TEST(WordGuessRecord, ADamagedBoardCostsNeitherHintsNorStatistics)
{
    ReportLines log;
    // The rows are a number where a list belongs, so the board can't be read although the counters
    // can.
    auto state = FromJson<StateForDiff>(
        R"({"totalSuccesses":30,"numHintsRemaining":4,"gameIsFinished":false,"word":"CRANE","rows":7})");
    EXPECT_EQ(state.totalSuccesses, 30);
    EXPECT_EQ(state.numHintsRemaining, 4);
    EXPECT_TRUE(state.gameIsFinished);
    EXPECT_THAT(log.Take(), testing::Contains(testing::HasSubstr("error loading state file")));
}

TEST_F(HostTest, ASavedWordThatHasLeftTheListsCanStillBeFound)
{
    // The state is stored before Start, since the game has to find it there when it loads.
    StateForDiff state(GetSettings(Difficulty::Medium));
    state.StartWord("ZZZZZ");
    Model("wordguess").Set("medium_english", state);
    GameCatalog::Add(TheGame());
    Start("74_WORDGUESS");
    app->RunFor(1);
    Game<WordGuess>().ParseInput("zzzzz\n");
    EXPECT_TRUE(Game().gameWon());
}

TEST_F(Playing, HintShowsALetterAndTheRightGuessWins)
{
    std::string word = HiddenWord();
    Guess("xxxxx");
    EXPECT_EQ(KeysWith(KeyMark::Wrong), "") << "it is no word";
    // A refused guess stays in its row, so its five letters have to be deleted before the next
    // one.
    for (int i = 0; i < wordLength; ++i) game.ParseInput("\b");

    TapOn("Hint");
    std::string shown = KeysWith(KeyMark::Near);
    ASSERT_EQ(shown.size(), 1u);
    EXPECT_NE(word.find(shown), word.npos);
    // A new player starts with one free hint, and it has just been spent.
    EXPECT_EQ(game.hintButton->NumberOfFreeHintsAvailable(), 0);

    Guess(word);
    for (char letter : word) EXPECT_EQ(game.keyboard->GetKey(letter)->Mark(), KeyMark::Right);
    Guess(word);
    // The hidden word fills positions 5 to 9, so the search from 10 looks at the board. First and
    // last find agree only if the word stands there once, which means that the second guess was
    // not taken.
    EXPECT_EQ(game.DescribeState().find(word, 10), game.DescribeState().rfind(word)) << "it is over";
    app->RunFor(3);
    TapOn("New game");
    app->RunFor(1);
    EXPECT_NE(HiddenWord(), word);
    EXPECT_EQ(KeysWith(KeyMark::Right), "");
}

TEST_F(Playing, EachLanguageHasItsOwnStreak)
{
    auto choose = [&](const char* language) {
        TapOn("Language");
        TapOn(language);
        app->RunFor(0.5);
    };
    auto warns = [&] { return IsSeen("If you don't continue, your streak will be reset!"); };
    Guess(HiddenWord());
    choose("Deutsch");
    app->RunFor(3);
    TapOn("New game");
    EXPECT_EQ(game.languageLoaded, Language::German);
    app->RunFor(4);

    // One letter puts the new word underway. The same is done in German below, so that the two
    // switches differ in the streak: English has a win to lose, German has none.
    game.ParseInput("a");
    choose("English");
    EXPECT_TRUE(IsSeen("Best 1"));
    EXPECT_EQ(host->ui.gameScore->object.FindObject("NewBest"), nullptr) << "nothing was won just now";
    game.ParseInput("a");
    choose("Deutsch");
    EXPECT_FALSE(warns());
    TapOn("Continue");
    choose("English");
    EXPECT_TRUE(warns());
}

TEST_F(Playing, WhatIsTypedWhileAGuessIsMarkedWaits)
{
    // ABAFT and ABOUT both end in T, the last letter to be turned over, so an unmarked T shows
    // that the marking hasn't finished.
    game.ParseInput("abaft\n");
    app->RunFor(0.5);
    game.ParseInput("q");  // a tap on the screen doesn't wait
    TapOn("Hint");
    EXPECT_EQ(game.NumHintsRemaining(), 0) << "a hint comes at once";
    Guess("about");
    Input::Type("zz");
    app->RunFrame();
    EXPECT_EQ(game.keyboard->GetKey('T')->Mark(), KeyMark::None) << "it comes last";
    EXPECT_THAT(game.DescribeState(), testing::Not(testing::HasSubstr("ABOUT")));
    app->RunFor(6);
    // The row has to begin with ABOUT, so the q from above must not have stayed in it.
    EXPECT_THAT(game.DescribeState(), testing::HasSubstr("\nABOUT "));
    EXPECT_THAT(game.DescribeState(), testing::EndsWith("\nZZ "));
}

TEST_F(Playing, LastOfSixDebugWordsChoosesTheMenu)
{
    DeveloperMenus menus;
    // Five words open nothing yet; the sixth does. FLEMO and BRUNT then follow in the same quick
    // run and each opens its own menu without five more words before it.
    for (int i = 0; i < 5; ++i) menus.Submit("TRAVY");
    for (auto [word, key] : {std::pair{"TRAVY", ""}, {"FLEMO", "AdInfo"}, {"BRUNT", "buildInfo"}}) {
        menus.Submit(word)(game);
        EXPECT_EQ(game.lastShownToastKey, key);
    }
}

}  // namespace
}  // namespace lumidor::word_guess
