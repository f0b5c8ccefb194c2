/*
 * Tests how a difficulty is chosen before a game: the slider, the play buttons, the hint at the
 * options and the separate popup for modes. Most steps go through driver commands as a player
 * would do them, with a "step" after a tap to let the screens settle. Where exact positions or
 * hasty calls matter, the tests call the slider or the popup directly, and then look at the host
 * to see what reached the game.
 */
#include "gameframework/statistics/statistics.h"
#include "models/user.h"
#include "shell/main_view.h"
#include "shell/menu/difficulty_hints.h"
#include "shell/menu/difficulty_slider.h"
#include "shell/menu/mode_popups.h"
#include "shell/tests/menu_test.h"

namespace lumidor {
namespace {

using testing::Contains;
using testing::HasSubstr;

struct DifficultyPopup : MenuTest {
    GameDifficultySlider& OpenSlider()
    {
        Do("tap One");
        Do("step 1");
        return *Popup<GameDifficultyPopupView>().object.Find<GameDifficultySlider>();
    }
    LumidorGameView& Host() { return *LumidorGameView::Instance(); }
};

// The values stand close on both sides of the borders. With three levels Medium begins between
// 0.332 and 0.333 and Hard between 0.666 and 0.667. With Extra Hard there are four: 0.5 is still
// Medium, 0.51 is Hard, and the last begins between 0.82 and 0.83.
TEST_F(DifficultyPopup, TakesTheStopNearestToTheFinger)
{
    auto& slider = OpenSlider();
    using enum Difficulty;
    struct Case {
        bool extraHard;
        float finger;
        Difficulty chosen;
    };
    for (auto [extraHard, finger, chosen] : {Case{false, 0, Easy},
                                             {false, 0.332f, Easy},
                                             {false, 0.333f, Medium},
                                             {false, 0.666f, Medium},
                                             {false, 0.667f, Hard},
                                             {true, 0.17f, Easy},
                                             {true, 0.5f, Medium},
                                             {true, 0.51f, Hard},
                                             {true, 0.82f, Hard},
                                             {true, 0.83f, ExtraHard}}) {
        slider.UpdateGameInfo(GameCatalog::All()[0].info, extraHard);
        slider.OnSliderChanged(finger);
        EXPECT_EQ(EnumName(slider.DifficultySelected()), EnumName(chosen)) << extraHard << " " << finger;
    }
}

// Also one that ends after its page has closed, and one at the place of the last.
TEST_F(DifficultyPopup, GivesEachTouchItsOwnStop)
{
    // The same slider is used after the popup has closed and opened for another game, so this
    // relies on the popup being kept and not built anew.
    auto& slider = OpenSlider();
    // The handle's place is measured from the middle of the track; this turns it into 0 at the
    // left end and 1 at the right.
    auto handleAt = [&handle = *slider.object.Child("Difficulty")->Child("Handle")] {
        return handle.At().x / GameDifficultySlider::width + 0.5f;
    };
    // The finger stays down while the back key closes the page and lifts only afterwards. That
    // touch must not reach into the next opening, which has to show Medium.
    Do("press 0 210 1044");
    Do("step 0.1");
    Do("key back");
    Do("step 1");
    Do("lift 0");
    Do("tap Three");
    Do("step 1");
    EXPECT_NEAR(handleAt(), slider.GetSliderTargetValue(Difficulty::Medium), 0.01f);
    // The same spot as before: a touch is new even if its position equals the last one, so the
    // slider has to go to Easy.
    Do("press 0 210 1044");
    Do("step 1");
    EXPECT_EQ(slider.DifficultySelected(), Difficulty::Easy);
    EXPECT_NEAR(handleAt(), 0, 0.05f);
}

TEST_F(DifficultyPopup, ForgetsExtraHardWhereItIsNotOffered)
{
    auto& slider = OpenSlider();
    auto& info = GameCatalog::All()[0].info;
    slider.UpdateGameInfo(info, true);
    slider.OnSliderChanged(1);
    // Begins here so that only the report of the second update is looked at. That update takes the
    // chosen ExtraHard away and has to fall back to Hard, the highest level left.
    ReportLines lines;
    slider.UpdateGameInfo(info, false);
    EXPECT_EQ(slider.DifficultySelected(), Difficulty::Hard);
    EXPECT_THAT(lines, Contains(HasSubstr("Unexpected diff:ExtraHard (showExtraHard:False)")));
}

TEST_F(DifficultyPopup, StartsTheGameOnceAsChosen)
{
    Do("tap Three");
    Do("step 1");
    Do("tap Extra");
    Do("tap Play");
    // A second press at once, before the popup has had time to go. The count of 1 below shows that
    // the game started only once.
    Popup<GameDifficultyPopupView>().OnPlayButtonClicked();
    Do("step 2");
    EXPECT_EQ(Host().gameId(), "111_NUMBERSUMS");
    EXPECT_EQ(Host().difficulty, Difficulty::ExtraHard);
    EXPECT_TRUE(Host().playingAgainstBot);
    EXPECT_EQ(DifficultyHints::TimesDone("numGameStarts_111_NUMBERSUMS"), 1);
    Do("expect-playable");
}

TEST_F(DifficultyPopup, NamesTheLevelWhereItIsKnown)
{
    Do("tap Three");
    Do("step 1");
    // A level of -1 stands for none known. Then the version the player began with decides: "2.5"
    // shows no level, "2.6" shows "Level 1". A known level, here 7, is shown even to a player from
    // "2.5".
    for (auto [firstVersion, level, command] : {std::tuple{"2.5", -1, "expect-not \"Level 1\""},
                                                {"2.6", -1, "expect \"Level 1\""},
                                                {"2.5", 7, "expect \"Level 7\""}}) {
        User::instance().firstAppVersion = firstVersion;
        Statistics::NoteLevel("111_NUMBERSUMS", Difficulty::Medium, level);
        // The popup is open already, so the button has to be told to read the changed values.
        Popup<GameDifficultyPopupView>().UpdatePlayButton();
        Do(command);
    }
}

TEST_F(DifficultyPopup, LetsFriendsPlay)
{
    // Hard is tapped in both rounds, but only the bot gets it; with a friend the host is left at
    // Medium.
    for (auto [button, againstBot, difficulty] :
         {std::tuple{"Play with a friend", false, Difficulty::Medium}, {"Play", true, Difficulty::Hard}}) {
        Do("tap Two");
        Do("step 1");
        Do("tap Hard");
        Do(std::string("tap \"") + button + "\"");
        Do("step 2");
        EXPECT_EQ(Host().playingAgainstBot, againstBot) << button;
        EXPECT_EQ(Host().difficulty, difficulty) << button;
        // Back to the menu, where the next round begins with its tap on Two.
        Host().Exit();
        Do("step 2");
    }
}

// At the second chance, and never to a player who knows the options already.
TEST_F(DifficultyPopup, PointsAtTheOptions)
{
    auto openTwo = [this] {
        Do("tap Two");
        Do("step 1");
    };
    // The inner quotes belong to the command, as the text has spaces.
    const char* hint = "\"Play it your way: here are its options!\"";
    openTwo();
    Do(std::string("expect-not ") + hint);
    Do("key back");
    Do("step 1");
    openTwo();
    Do(std::string("expect ") + hint);
    // The visit to the settings is what teaches the player. The first back key leaves them, the
    // second the popup, and the third opening must then be without the hint.
    Do("tap Settings");
    Do("step 130");
    Do("key back");
    Do("step 1");
    Do("key back");
    Do("step 1");
    openTwo();
    Do(std::string("expect-not ") + hint);
}

TEST_F(DifficultyPopup, ComesAfterTheModesWhereTheMenuKeepsThemApart)
{
    MainView::Instance()->useCombinedModeAndDifficultyPopup = false;
    // Each step expects exactly one open popup: the difficulty takes the place of the modes, and
    // closing it leads back to the modes and not to the menu.
    for (auto [button, opens] : {std::pair{"Two", "GameModePopupView"},
                                 {"Against the bot", "GameDifficultyPopupView"},
                                 {"Close", "GameModePopupView"}}) {
        Do(std::string("tap \"") + button + "\"");
        Do("step 1");
        EXPECT_THAT(Open(), testing::ElementsAre(opens));
    }
    Do("tap \"Play with a friend\"");
    Do("step 2");
    EXPECT_TRUE(Host().PlayingVsHuman());
}

}  // namespace
}  // namespace lumidor
