// The widgets that games of several families share.
#include "gameframework/tests/host_test.h"
#include "gameframework/widgets/caption_text.h"
#include "gameframework/widgets/die.h"
#include "gameframework/widgets/ground_ink.h"
#include "gameframework/widgets/icon_switch.h"
#include "gameframework/widgets/level_banner.h"
#include "gameframework/widgets/lives_view.h"
#include "gameframework/widgets/toasts_at_bottom.h"
#include "platform/draw/draw_list.h"
#include "platform/draw/draw_queue.h"
#include "ui/toast_hint.h"
#include "ui/touch/key_finger.h"

namespace lumidor {
namespace {

using Widgets = HostTest;

TEST_F(Widgets, TheLevelBannerAnswersOnceWhileItCoversAndGoesByItself)
{
    auto& banner = canvas->Add("Banner").With<LevelBanner>();
    std::string calls;
    // The second Show comes before this answer is due and drops it, so "replaced" must not turn up
    // in `calls`.
    banner.Show(0, [&] { calls += "replaced"; });
    app->RunFor(0.5);
    banner.Show(1, [&] { calls += IsSeen("Well done!") ? "covered" : "open"; });
    // The banner waits 1 s before it comes, so at 0.9 s it is not there yet, and at 2.9 s it has
    // already gone. The answer came in between, while the text was seen.
    app->RunFor(0.9);
    EXPECT_FALSE(IsSeen("Well done!"));
    app->RunFor(2);
    EXPECT_FALSE(IsSeen("Well done!"));

    banner.Show(0, [&] { calls += "hidden"; });
    app->RunFor(0.5);
    // Hiding the banner before it answers drops the answer as well, which is why "hidden" is
    // missing at the end.
    banner.Hide();
    app->RunFor(2);
    EXPECT_EQ(calls, "covered");
}

TEST_F(Widgets, ToastsAtTheBottomHideNeitherABannerNorTheirTarget)
{
    AddGame<LevelControllerExt>({.id = "TOY"});
    Start("TOY");
    host->CurrentGame()->With<ToastsAtBottom>();
    auto& high = canvas->Add("High", {.at = {0, -600}});
    auto& button = canvas->Add("Button", {.at = {0, -730}, .size = {120, 120}});
    auto& low = canvas->Add("Low", {.at = {0, -850}});

    // `banner` and `toastBottom` are in canvas units. A toast normally sits at -936, and a banner
    // of 150 lifts it to -786. The button covers -790 to -670, where the toast would run over its
    // edge, so the toast moves up to 572; so it does for the low target at -850.
    struct Case {
        const char* what;
        float banner;
        ToastOptions options;
        float toastBottom;
    };
    for (auto& each : {Case{"plain", 0, {}, -936},
                       {"whatever its offset elsewhere", 0, {.yOffset = 150}, -936},
                       {"above a banner", 150, {}, -786},
                       {"below its target", 0, {.pointAt = high}, -936},
                       {"not over an edge of its target", 0, {.pointAt = button}, 572},
                       {"below the top bar", 0, {.pointAt = low}, 572}}) {
        // The host wants the banner's height in screen pixels, hence the factor.
        host->LayOutForBanner(each.banner * Screen::CanvasScale());
        ASSERT_TRUE(host->ShowToast("Hint", 1, each.options)) << each.what;
        app->RunFor(0.5);
        EXPECT_NEAR(host->ui.toastHint->object.Child("Panel")->At().y, each.toastBottom, 1) << each.what;
        // Long enough for the toast of 1 s to leave, so that the next case starts without one.
        app->RunFor(4);
    }
}

TEST_F(Widgets, AToastAtTheBottomForThePlayerOppositeLeavesTheTopBarFree)
{
    AddGame<LevelControllerExt>({.id = "TOY", .isTwoPlayer = true});
    Start("TOY");
    host->CurrentGame()->With<ToastsAtBottom>();
    host->ChangeTurn(Player::BLUE);
    ASSERT_TRUE(host->ShowToast("Hint", 1, {}));
    app->RunFor(0.5);
    // In blue's turn the toast stands 220 units further in than the usual -936, because the top
    // bar lies on that player's side.
    EXPECT_NEAR(host->ui.toastHint->object.Child("Panel")->At().y, -716, 1);
}

TEST_F(Widgets, ADieComesToRestWithThePipsOfItsValue)
{
    auto& die = canvas->Add("Die", {.size = {200, 200}}).With<Die>(Palette::white, Color{1, 0, 0});
    // Draws the whole scene into a list and counts the corners in the pips' colour. The constant
    // reads as opaque red whether its bytes are taken as RGBA or ABGR.
    auto redCorners = [&] {
        DrawQueue queue;
        DrawList list;
        queue.Collect(app->Scene());
        queue.Draw(list);
        return std::ranges::count(list.corners, 0xFF0000FF, &DrawList::Corner::color);
    };
    die.Show(1);
    // Measured rather than written down, so the test does not depend on how many corners a round
    // pip is drawn with. Each pip adds the same number: a 4 must give four times `onePip`.
    auto onePip = redCorners();
    ASSERT_GT(onePip, 0);
    for (int value : {4, 2, 6, 3, 5, 1}) {
        Tween roll = die.Roll(value, 0.3f);
        // At 0.1 s the roll of 0.3 s is still going; 0.3 s later it is over and the pips can be
        // counted.
        app->RunFor(0.1);
        EXPECT_TRUE(roll.IsTweening());
        app->RunFor(0.3);
        EXPECT_EQ(redCorners(), value * onePip);
    }
}

TEST_F(Widgets, TheIconSwitchTellsOnlyWhatThePlayerChanges)
{
    auto& tool =
        canvas->Add("Tool").With<IconSwitch>(IconSwitch::Side{"flag"}, IconSwitch::Side{"eye"}, Tint());
    std::vector<int> told;
    tool.onChanged.Add([&](int side) { told.push_back(side); });
    TapOn("Tool");
    // Choosing by code moves the switch back to side 0 without telling. The next tap therefore
    // tells 1 again, and the last one 0.
    tool.Choose(0);
    TapOn("Tool");
    TapOn("Tool");
    EXPECT_EQ(told, (std::vector{1, 1, 0}));
}

TEST_F(Widgets, OnlyAHeartThatIsLostNowBursts)
{
    auto& lives = canvas->Add("Lives", {.active = false}).With<LivesView>();
    auto bursts = [&] {
        return std::ranges::count_if(lives.object.FindAll<Particles>(), &Particles::IsPlaying);
    };
    // The first Show only sets the count, so nothing bursts. Going from 1 to 0 loses one heart,
    // and that one bursts.
    lives.Show(1);
    EXPECT_EQ(bursts(), 0);
    lives.Show(0);
    EXPECT_EQ(bursts(), 1);
}

TEST_F(Widgets, TwoKeysAreTwoFingers)
{
    std::string seen;
    for (char key : {'a', 'l'}) {
        auto& tile = canvas->Add("Tile", {.at = {key == 'a' ? -200.f : 200.f, 0}, .size = {300, 300}});
        auto& events = tile.With<WTouchable>().touchEvents;
        // The key is captured by value, since the loop variable is gone when the events come. The
        // braces append two characters, the sign and the letter.
        events.onPress.Add([&seen, key](WTouch&) { seen += {'+', key}; });
        events.onRelease.Add([&seen, key](WTouch&) { seen += {'-', key}; });
        tile.With<KeyFinger>(key);
    }
    Input::LetterDown('a');
    app->RunFor(0.1);
    // A press and release between two frames must still arrive as both events, and a release and
    // press of the same key must not cancel out. This gives "+l-l" here and "-a+a" below.
    Input::LetterDown('l');  // and up within a frame
    Input::LetterUp('l');
    app->RunFor(0.1);
    Input::LetterUp('a');  // and down again within a frame
    Input::LetterDown('a');
    app->RunFor(0.1);
    Input::LetterUp('a');
    app->RunFor(0.1);
    EXPECT_EQ(seen, "+a+l-l-a+a-a");
}

TEST_F(Widgets, TheTopBarKeepsItsInkWhileTheBackgroundFadesToTheOtherSide)
{
    Tint red = PlayerMethods::GetBackgroundColor(Player::RED),
         blue = PlayerMethods::GetBackgroundColor(Player::BLUE);
    // Walks from red's background to blue's in steps of 0.05. At each step the ink is dark in
    // light mode and white in dark mode, so it does not flip during the fade. On paper, by
    // contrast, the wanted ink is kept.
    for (float share = 0; share <= 1; share += 0.05f) {
        Tint ground{red.light.Mixed(blue.light, share), red.dark.Mixed(blue.dark, share)};
        EXPECT_EQ(GroundInk::On(ground, Palette::coral), (Tint{Palette::darkInk.light, Palette::white.dark}))
            << share;
    }
    EXPECT_EQ(GroundInk::On(Palette::paper, Palette::ink), Palette::ink);
}

// Restart does nothing here, so the caption can only stay if the base and the host keep it.
// CanRestart lets the round be played again.
struct Restartable : LevelControllerExt {
    bool CanRestart() override { return true; }
    void Restart() override {}
};

TEST_F(Widgets, ACaptionStaysOverARestartAndFourthPlaceIsNamed)
{
    AddGame<Restartable>({.id = "FOUR", .isFourPlayer = true});
    Start("FOUR");
    app->RunFor(1);
    // The first caption is a pattern filled with its number, "Round 3"; the second is shown as it
    // stands.
    Game().SetCaption({"Round {0}", 3}, CaptionText::Plain("12:05"));
    Game().GameFinishedInPosition(4);
    app->RunFor(2);
    EXPECT_TRUE(IsSeen("Fourth place"));
    TapOn("Play again");
    app->RunFor(1);
    EXPECT_TRUE(IsSeen("Round 3"));
    EXPECT_TRUE(IsSeen("12:05"));
}

}  // namespace
}  // namespace lumidor
