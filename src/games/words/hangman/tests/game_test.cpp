/*
 * Plays the whole game in a test host and checks what a player would notice: tiles, key marks,
 * hints, statistics and messages. Tests on HangmanHost prepare records, variants or word lists
 * before they call Begin, whereas HangmanGame has the game running before the test body starts.
 * The hidden word is read from DescribeState, so the tests hold for whichever word is drawn.
 */
#include "games/words/hangman/controller.h"

#include <gmock/gmock.h>

#include "framework/transition.h"
#include "gameframework/tests/host_test.h"
#include "gameframework/tokens/token_manager.h"
#include "games/words/hangman/game.h"
#include "games/words/hangman/row.h"
#include "games/words/hangman/word_lists.h"
#include "models/ab_settings.h"
#include "services/service_settings.h"

namespace lumidor::hangman {
namespace {

using testing::HasSubstr;

struct HangmanHost : HostTest {
    Hangman& Begin()
    {
        GameCatalog::Add(TheGame());
        Start("76_HANGMAN");
        // Gives the letters shown at the start time to arrive, since they come with a delay.
        app->RunFor(2.5);
        return Game<Hangman>();
    }
};

struct HangmanGame : HangmanHost {
    Hangman& game = Begin();

    std::string Word()
    {
        std::string state = game.DescribeState();
        // Skips the first five characters and stops before the first comma; a change to the start
        // of DescribeState breaks this.
        return state.substr(5, state.find(',') - 5);
    }
    std::string Tiles()
    {
        std::string letters;
        for (auto* tile : game.row->tiles) letters += tile->Letter() ? tile->Letter() : '_';
        return letters;
    }
    std::string KeysWith(KeyMark mark)
    {
        std::string letters;
        for (auto* key : game.keyboard->Keys())
            if (key->Mark() == mark) letters += key->Text();
        return letters;
    }
    void GuessWrongUntilLost()
    {
        // The keys are collected once, before the first guess changes their marks. There are more
        // wrong letters than balloons, so the loss is certain.
        for (char letter : KeysWith(KeyMark::None))
            if (Word().find(letter) == std::string::npos) game.ParseInput({&letter, 1});
    }
    void ChangeDifficulty(Difficulty difficulty)
    {
        game._forceDifficulty = difficulty;
        app->RunFor(2.5);
    }
};

TEST_F(HangmanHost, ADamagedCounterCostsNoOther)
{
    ReportLines log;
    Model record("hangman");
    // One counter is unreadable and one is far too large. The first must not spoil its neighbours,
    // the second is cut to 1000000000, and 3 of 4 words solved make the 75%.
    record.SetString(
        "medium", R"({"totalSuccesses":3,"totalFails":1,"bestGuesses":"x","numHintsRemaining":2147483647})");
    EXPECT_THAT(Begin().DescribeState(), HasSubstr("free hints 1000000000, solved 3, failed 1"));
    EXPECT_THAT(record.GetString("medium", ""), HasSubstr(R"("PercentSuccessStr":"75%")"));
    EXPECT_THAT(log.Take(), testing::Contains(HasSubstr("error loading state file")));
}

TEST_F(HangmanGame, EachDifficultyStartsWithItsOwnHelpAndRecord)
{
    ChangeDifficulty(Difficulty::Hard);
    EXPECT_THAT(game.DescribeState(), HasSubstr("stage 2 of 7"));
    EXPECT_EQ(KeysWith(KeyMark::None).size(), 26u);
    // Uses up the one free hint of Hard, so that the 1 found on Easy below proves separate counts.
    TapOn("Hint");
    EXPECT_EQ(game.NumHintsRemaining(), 0);

    ChangeDifficulty(Difficulty::Easy);
    EXPECT_THAT(game.DescribeState(), HasSubstr("stage 0 of 7"));
    EXPECT_THAT(game.DescribeState(), HasSubstr("shown " + Tiles()));
    EXPECT_EQ(KeysWith(KeyMark::Struck).size(), 3u);
    EXPECT_EQ(KeysWith(KeyMark::Right).size(), 1u);
    EXPECT_EQ(game.NumHintsRemaining(), 1);
    EXPECT_FALSE(game.GameHasDoneSomething());
}

TEST_F(HangmanGame, AHintThatShowsNothingCostsNothing)
{
    ChangeDifficulty(Difficulty::Hard);
    std::string word = Word();
    for (char letter : std::set(word.begin(), word.end()))
        if (letter != word[0]) game.ParseInput({&letter, 1});
    // With the free hint spent by the first click, the second could be paid for with tokens. They
    // are provided so that a wrong charge would show.
    TokenManager::Instance().SetTokenCount(3);

    game.OnHintButtonClick();
    game.OnHintButtonClick();  // the last letter is on its way
    app->RunFor(1);
    EXPECT_TRUE(game.gameWon());
    EXPECT_EQ(game.NumHintsRemaining(), 0);
    EXPECT_EQ(TokenManager::Instance().TokenCount(), 3);
}

TEST_F(HangmanGame, TheLastLetterWinsAndTheNextWordStartsBlank)
{
    std::string word = Word();
    for (char letter : std::set(word.begin(), word.end())) TapOn(std::string("Key ") + letter);
    EXPECT_EQ(Tiles(), word);
    EXPECT_TRUE(game.gameWon());
    // Leaving after a win must not count the word as failed as well.
    game.GameIsAboutToExit();
    EXPECT_THAT(game.DescribeState(), HasSubstr("solved 1, failed 0"));

    game.ShowPopup(*game.popupWin);
    app->RunFor(2.5);
    EXPECT_EQ(game.popupWin->object.Find<Row>()->tiles.back()->Letter(), word.back());
    // Changed while the popup is open, so the new language has to take effect with the next word.
    game.language = Language::German;
    game.OnWinPopupComplete();
    EXPECT_EQ(game.languageLoaded, Language::German);
    EXPECT_NE(Word(), word);
    // Medium strikes wrong letters at the start but shows no right one, so each tile is blank.
    EXPECT_EQ(Tiles(), std::string(Word().size(), '_'));
    EXPECT_TRUE(game.canTap());
}

TEST_F(HangmanGame, LeavingFailsABegunWordOnce)
{
    TapOn("Hint");
    game.GameIsAboutToExit();
    EXPECT_THAT(game.DescribeState(), HasSubstr("failed 0")) << "a hint is no guess";

    GuessWrongUntilLost();
    app->RunFor(0.5);
    // The word is lost and then left; together that may add just one failure.
    game.GameIsAboutToExit();
    EXPECT_THAT(game.DescribeState(), HasSubstr("failed 1"));
}

TEST_F(HangmanGame, TappingARightLetterAgainIsExplained)
{
    ChangeDifficulty(Difficulty::Easy);
    // Easy shows one right letter at the start, so there is a key to tap that was already guessed.
    auto& key = game.keyboard->GetKey(KeysWith(KeyMark::Right).at(0))->object;
    for (int i = 0; i < 3; ++i) {  // a single slip brings no toast
        Input::Press(0, key.FindAbove<Canvas>()->View()->WorldToScreen(key.Position()));
        app->RunFor(0.05);
        Input::Lift(0);
        app->RunFor(0.6);
    }
    EXPECT_TRUE(IsSeen("You already correctly guessed this letter, so no need to guess it again!"));
}

TEST_F(HangmanGame, NothingOfARestartedWordReachesTheNext)
{
    ChangeDifficulty(Difficulty::Easy);
    // No time passes between the two restarts, so the delayed letters of the first word are still
    // pending when the second begins. If one slipped through, the counts of 3 struck keys and 1
    // right key, or the tiles, would not match.
    game.DoRestart();  // its start hints are on their way, and so are these letters
    game.OnHintButtonClick();
    game.ParseInput(Word().substr(0, 2));
    game.DoRestart();
    app->RunFor(2.5);
    EXPECT_THAT(game.DescribeState(), HasSubstr("shown " + Tiles()));
    EXPECT_EQ(KeysWith(KeyMark::Struck).size(), 3u);
    EXPECT_EQ(KeysWith(KeyMark::Right).size(), 1u);
}

TEST_F(HangmanHost, TheVariantsStartAStageFurtherAndOfferAReport)
{
    AbSettings variants("76_HANGMAN_ab", "76_HANGMAN", {2, 2});
    // Set before Begin, because the first word already depends on them: Hard starts at stage 2,
    // and the variant makes it 3.
    for (int index : {0, 1}) variants.OverrideValue(index, 1);
    ServiceSettings::Current().endpoint = "http://127.0.0.1";  // or there is nobody to report to
    host->difficulty = Difficulty::Hard;
    auto& game = Begin();
    std::string state = game.DescribeState();
    EXPECT_THAT(state, HasSubstr("stage 3 of 7"));
    // Types the whole word at once to win, as the report is offered after the end of a word.
    game.ParseInput(state.substr(5, state.find(',') - 5));
    app->RunFor(4);
    EXPECT_TRUE(IsSeen("Report"));
}

TEST_F(HangmanHost, EnglishStandsInForADamagedList)
{
    // Three bytes that are no valid list; the loader must answer with the English words instead of
    // failing.
    Resources::Provide("76_HANGMAN/fr_common", {1, 2, 3});
    EXPECT_EQ(LoadSolutions(Language::French), LoadSolutions(Language::English));
}

}  // namespace
}  // namespace lumidor::hangman
