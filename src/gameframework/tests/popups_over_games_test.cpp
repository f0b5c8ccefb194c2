// No popup over a game takes a second answer, and results and banners show what they should.
#include "gameframework/host/confirmation_popup_view.h"
#include "gameframework/tests/host_test.h"
#include "gameframework/tokens/buy_tokens_popup_view.h"
#include "gameframework/widgets/above_banner.h"
#include "models/global_ab_settings.h"
#include "models/popups/confirmation_popup.h"
#include "models/popups/popup_manager.h"
#include "platform/input/focus.h"
#include "ui/toast_model.h"

namespace lumidor {
namespace {

using testing::Contains;
using testing::ElementsAre;

// A game that can be restarted and that counts its restarts, so a test can tell whether an answer
// got through once, twice or not at all. The base class starts first, and only then is the restart
// button switched on.
struct Toy : LevelControllerExt {
    int restarts = 0;
    bool CanRestart() override { return true; }
    void Restart() override { ++restarts; }
    bool HasBanners() override { return true; }
    void OnStart() override
    {
        LevelControllerExt::OnStart();
        ActivateRestartButton();
    }
};

// Starts TOY against a bot with both popups at hand. The views are added before Initialize and the
// bot is chosen before Start, so each is in place when the next step runs. The final second lets
// the start settle before a test touches anything.
struct OverAGame : HostTest {
    OverAGame()
    {
        auto& popups = PopupManager::Instance();
        AddPopup<BuyTokensPopupView>(popups.object);
        AddPopup<GenericConfirmationPopupView>(popups.object);
        popups.Initialize();
        AddGame<Toy>({.id = "TOY", .isTwoPlayer = true, .hasTwoPlayerScore = true, .runsInRealTime = true});
        host->playingAgainstBot = true;
        Start("TOY");
        app->RunFor(1);
    }
    // Finds the first thing with this text or name that a finger could reach, and doesn't tap it,
    // so that a test can note several places before it presses any. When nothing matches, the
    // failure is recorded but the test runs on with an empty place.
    Vec2 PlaceOf(const std::string& text)
    {
        for (auto& thing : WhatIsVisible())
            if ((thing.text == text || thing.name == text) && thing.touchable && !thing.covered)
                return CanvasToScreen(thing.centre);
        ADD_FAILURE() << "nobody can tap " << text;
        return {};
    }
    void Press(int finger, Vec2 at)
    {
        // One frame runs after each press and each lift, so the two never reach the game in the
        // same frame.
        Input::Press(finger, at);
        app->RunFrame();
    }
    void Lift(int finger)
    {
        Input::Lift(finger);
        app->RunFrame();
    }
    // Back is down for one frame, and only 0.05 seconds follow its release. Tests count on that
    // being short: they look at what happens while a popup is still going away.
    void PressBack()
    {
        Input::KeyDown(Key::Back);
        app->RunFrame();
        Input::KeyUp(Key::Back);
        app->RunFor(0.05);
    }
    std::vector<std::string> Texts()
    {
        std::vector<std::string> texts;
        for (auto& thing : WhatIsVisible()) texts.push_back(thing.text);
        return texts;
    }
};

TEST_F(OverAGame, QuestionTakesOnlyTheFirstFinger)
{
    TapOn("Restart");
    // The game's restart button bears the same name as the answer, but the question covers it and
    // PlaceOf skips covered things. Both places are noted before the first press, while the
    // question is still whole.
    Vec2 no = PlaceOf("Cancel"), yes = PlaceOf("Restart");
    // Finger 0 holds Cancel when finger 1 comes down on Restart. Both are lifted in turn, yet only
    // the first may answer, so the count stays 0.
    Press(0, no);
    Press(1, yes);
    Lift(0);
    Lift(1);
    app->RunFor(1);
    EXPECT_EQ(Game<Toy>().restarts, 0);
    EXPECT_EQ(host->WhatBlocksPlaying(), "");
}

TEST_F(OverAGame, QuestionTakesNoSecondTapAndNoKeyWhileItFades)
{
    TapOn("Restart");
    Vec2 yes = PlaceOf("Restart");
    // Two taps take four frames and Back follows at once, all within the fade. The second tap must
    // not restart again, and Back must not fall through to the game and close it, hence the check
    // that a game is still there.
    for (int tap = 0; tap < 2; ++tap) {
        Press(0, yes);
        Lift(0);
    }
    PressBack();
    app->RunFor(1);
    ASSERT_NE(host->CurrentGame(), nullptr);
    EXPECT_EQ(Game<Toy>().restarts, 1);
}

// Leaves TOY, which closes without a question, and starts a game that asks before it closes. The
// base constructor has already run, so there is a Close button to tap.
struct OverALongGame : OverAGame {
    OverALongGame()
    {
        TapOn("Close");
        AddGame<Toy>({.id = "LONG", .closeNeedsConfirmation = true, .runsInRealTime = true});
        Start("LONG");
        app->RunFor(1);
    }
};

TEST_F(OverALongGame, ClosingTheWindowAsksOnce)
{
    // Cancel ends the first question, so the next close has to ask afresh. The third comes 0.3
    // seconds after that and still doesn't quit; the fourth comes 0.8 seconds after it and does.
    app->CloseWindow();
    app->RunFor(0.5);
    TapOn("Cancel");
    app->CloseWindow();
    app->RunFor(0.3);
    app->CloseWindow();
    EXPECT_FALSE(app->IsQuitting()) << "a double-click asks too";
    app->RunFor(0.5);
    app->CloseWindow();
    EXPECT_TRUE(app->IsQuitting()) << "whoever asks twice means it";
}

TEST_F(OverALongGame, QuestionOfAClosedWindowLeavesAllBelowItAsItIs)
{
    // Writes down a line for each visible thing. Comparing two such texts finds whatever the
    // question changed below it, without naming the parts.
    auto look = [] {
        std::string lines;
        for (auto& thing : WhatIsVisible()) lines += thing.Line() + "\n";
        return lines;
    };
    // The window is closed over four states in turn: the bare game, the restart question, the
    // token popup and the sign of a pause.
    for (auto& open : std::initializer_list<std::function<void()>>{
             [] {}, [this] { TapOn("Restart"); }, [] { BuyTokensPopupView::ShowBuyTokensPopup(); },
             [] { onFocusLost(); }}) {
        open();
        app->RunFor(1);
        std::string before = look();
        app->CloseWindow();
        app->RunFor(1);
        EXPECT_TRUE(IsSeen("Leave the game?"));
        EXPECT_TRUE(Game().IsHeldByApp());
        // Back answers the question with a no. The game stays held for a moment longer, and a
        // second later the screen must read as it did before.
        PressBack();
        EXPECT_TRUE(Game().IsHeldByApp()) << "time to look";
        app->RunFor(1);
        EXPECT_EQ(look(), before);
        // In the first round another Back would reach the game itself, which would then ask
        // whether to leave. In the others it closes what lay below.
        if (!host->IsAnswerDue()) continue;  // nothing was open
        PressBack();
        app->RunFor(1);
        EXPECT_EQ(host->WhatBlocksPlaying(), "");
    }
    app->CloseWindow();
    app->RunFor(1);
    TapOn("Leave");
    EXPECT_TRUE(app->IsQuitting());
}

TEST_F(OverALongGame, OfferOfALifeWaitsUntilNothingIsAsked)
{
    // Back, Restart, the closing window and the pause each put something on the screen first. The
    // offer made meanwhile must be kept, not dropped: it appears within two seconds after Back has
    // cleared the way.
    for (auto& ask : std::initializer_list<std::function<void()>>{
             [this] { PressBack(); }, [this] { TapOn("Restart"); }, [this] { app->CloseWindow(); },
             [] { onFocusLost(); }}) {
        ask();
        app->RunFor(1);
        Game().ShowExtraLifePopup([](bool) {});
        app->RunFor(2);
        EXPECT_FALSE(IsSeen("Save Me"));
        PressBack();
        EXPECT_FALSE(host->ui.pauseSign->IsActive() && IsSeen("Save Me")) << "while the sign fades";
        app->RunFor(2);
        EXPECT_TRUE(IsSeen("Save Me"));
        // Refusing the offer clears the screen, so the next round starts from a bare game.
        TapOn("No, thanks");
        app->RunFor(1);
    }
    // The order is turned round here: the offer comes first, but the window is closed before a
    // frame has run, and the offer must still stay out of sight.
    Game().ShowExtraLifePopup([](bool) {});
    app->CloseWindow();
    app->RunFor(1);
    EXPECT_FALSE(IsSeen("Save Me")) << "nor is one asked above it";
}

TEST_F(OverALongGame, NoToastComesOrStaysOverAQuestion)
{
    // Without a toast to begin with, its absence a second later would prove nothing, so the test
    // stops here if none comes.
    ASSERT_TRUE(host->ShowToast("Hint", 9, {}));
    PressBack();
    app->RunFor(1);
    EXPECT_FALSE(host->ToastIsShowing());
    app->RunFor(3);
    EXPECT_FALSE(host->ShowToast("Hint", 1, {}));
    // PressBack runs only a few frames, so a toast is welcome again as soon as the question is
    // answered, even if it is still fading.
    PressBack();
    EXPECT_TRUE(host->ShowToast("Hint", 1, {}));
}

TEST_F(OverALongGame, WindowClosesAtOnceOnceTheGameIsWon)
{
    // No time passes between the win and the close. The need to confirm has to end with the win
    // itself, not with the result that appears later.
    Game().GameOverSuccess(1);
    app->CloseWindow();
    EXPECT_TRUE(app->IsQuitting());
}

TEST_F(OverAGame, ButtonThatAPopupHasCoveredIsNotClicked)
{
    // Finger 1 goes down on Close before the question opens and is lifted when the question lies
    // above it. Had that counted as a click, TOY would have closed without asking and taken the
    // question along.
    Press(1, PlaceOf("Close"));
    TapOn("Restart");
    Lift(1);
    app->RunFor(1);
    EXPECT_TRUE(host->ui.restartPopup->IsShown());
}

TEST_F(OverAGame, LifeThatWasGrantedStays)
{
    std::vector<bool> answers;
    Game().ShowExtraLifePopup([&](bool gotLife) { answers.push_back(gotLife); });
    app->RunFor(1.5);
    TapOn("SaveMe");
    // Press, lift and Back follow each other within a few frames, so Back arrives just after the
    // life was granted. It must not add a refusal: the game hears one answer, true.
    Press(0, PlaceOf("Watch a video"));
    Lift(0);
    PressBack();
    app->RunFor(1);
    EXPECT_THAT(answers, ElementsAre(true));
    EXPECT_EQ(host->WhatBlocksPlaying(), "");
}

TEST_F(OverAGame, RestartEndsTheOfferOfALife)
{
    TapOn("Restart");
    // The offer is made while the question is open, so it has to wait. The second tap on Restart
    // says yes, and the waiting offer must go with the old round.
    Game().ShowExtraLifePopup([](bool) {});
    app->RunFor(1);
    TapOn("Restart");
    app->RunFor(1);
    EXPECT_FALSE(IsSeen("Save Me"));
    EXPECT_EQ(host->WhatBlocksPlaying(), "");
}

TEST_F(OverAGame, NeitherToastNorPauseComesOverTheOfferOfALife)
{
    // No frame runs between the offer and the checks, so the offer has to keep toasts and pauses
    // away from the moment it is made.
    Game().ShowExtraLifePopup([](bool) {});
    EXPECT_FALSE(host->ShowToast("Hint", 1, {}));
    onFocusLost();
    EXPECT_FALSE(host->IsPaused());
}

TEST_F(OverAGame, NoToastComesOrStaysOverTheResult)
{
    ASSERT_TRUE(host->ShowToast("Hint", 5, {}));
    Game().GameFinished(Player::RED);
    app->RunFor(1);
    EXPECT_FALSE(host->ToastIsShowing());
    app->RunFor(3);
    EXPECT_FALSE(host->ShowToast("Hint", 1, {}));
    TapOn("Play again");
    EXPECT_TRUE(host->ShowToast("Hint", 1, {}));
}

TEST_F(OverAGame, QuestionOfARestartMakesWayForTheResult)
{
    // The result replaces the open question. One restart in the end shows that Play again was
    // heard and that the question didn't add a yes of its own.
    TapOn("Restart");
    Game().GameFinished(Player::BLUE);
    app->RunFor(1.5);
    TapOn("Play again");
    EXPECT_EQ(Game<Toy>().restarts, 1);
}

TEST_F(OverAGame, ResultShowsThePointsOfTheTopBar)
{
    // The setting must be in place before the game finishes. With 0 the result itself carries the
    // points, red first, so 40 and 24 give "40 : 24"; with 3 the names of the bar are still seen.
    GlobalAbSettings::Instance().Values().OverrideValue(48, 0);
    Game().UpdatePlayerScore(Player::RED, 40);
    Game().UpdatePlayerScore(Player::BLUE, 24);
    Game().GameFinished(Player::RED);
    app->RunFor(1);
    EXPECT_THAT(Texts(), Contains("40 : 24"));
    EXPECT_THAT(Texts(), testing::Not(Contains("Bot")));
    TapOn("Play again");

    GlobalAbSettings::Instance().Values().OverrideValue(48, 3);
    Game().GameFinished(Player::RED);
    app->RunFor(1);
    EXPECT_THAT(Texts(), Contains("Bot")) << "for these players the top bar's score stays over the result";
}

TEST_F(OverAGame, ResultIgnoresAPressRightAfterAnother)
{
    GlobalAbSettings::Instance().SetStatisticsFor2p(1);
    Game().GameFinished(Player::RED);
    app->RunFor(1.5);
    // Both places are found before the first press, because the list is built before the loop
    // begins. The taps are then only two frames apart, so Play again is ignored; a second later it
    // works.
    for (Vec2 at : {PlaceOf("Statistics"), PlaceOf("Play again")}) {
        Press(0, at);
        Lift(0);
    }
    app->RunFor(1);
    EXPECT_EQ(Game<Toy>().restarts, 0);
    TapOn("Play again");
    EXPECT_EQ(Game<Toy>().restarts, 1);
}

TEST_F(OverAGame, ResultWithoutButtonsLeadsToTheMenuByItself)
{
    host->useVictoryScreensWithButtons = false;
    Game().GameFinished(Player::RED);
    // The game is still there after 1.9 seconds and the menu is back after 2.2, so the change
    // falls in between.
    app->RunFor(1.9);
    EXPECT_NE(host->CurrentGame(), nullptr);
    app->RunFor(0.3);
    EXPECT_EQ(menu->seen.back(), "home");
}

TEST_F(OverAGame, LevelThatEndsAfterTheCloseStartsNothing)
{
    // A level may report its end when the game is already closing. The menu must not be told to
    // play again then.
    Game().OnClosingGame();
    Game().OnLevelComplete({}, 0);
    EXPECT_THAT(menu->seen, testing::Not(Contains("play again")));
}

TEST_F(OverAGame, BoardMovesAndThenShrinksAboveABanner)
{
    struct Case {
        float height, banner;
        float bottom, top;  // canvas pixels from the centre; the top bar begins at 740
    };
    auto& stage = host->CurrentGame()->Find<Canvas>()->object;
    // The results fit a banner whose upper edge is at its height minus 960. An edge of -810 leaves
    // the first board alone, and one of -400 lifts the second by 100. The third would reach from
    // -560 to 840, so it shrinks to 1300 and ends at 740. The fourth has no banner and stays
    // centred.
    for (auto& c : {Case{1000, 150, -500, 500}, Case{1000, 560, -400, 600}, Case{1400, 400, -560, 740},
                    Case{1400, 0, -700, 700}}) {
        auto& board = stage.Add("Board", {.size = {1000, c.height}});
        board.With<AboveBanner>();
        host->LayOutForBanner(c.banner);
        app->RunFor(0.1);
        // A world unit is 100 canvas pixels here, hence the factor.
        EXPECT_NEAR(board.WorldRect().min.y * 100, c.bottom, 1) << c.banner;
        EXPECT_NEAR(board.WorldRect().max.y * 100, c.top, 1) << c.banner;
    }
}

}  // namespace
}  // namespace lumidor
