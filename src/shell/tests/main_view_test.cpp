/*
 * Runs the shell with two small games and checks what happens between games: how long ads wait,
 * when the rating question comes, and where the player lands when a game ends, fails or is left.
 * The Shell fixture fills the global GameCatalog, installs an ad that is over at once and starts
 * the app straight in the game TOY. Tests act through LumidorGameView, then let simulated time
 * pass with RunFor before they look at the result. Singletons and static members hold much of the
 * state, so set-up and tear-down order matters.
 */
#include "shell/main_view.h"

#include "gameframework/controller/level_controller_ext.h"
#include "gameframework/game_scene.h"
#include "gameframework/host/lumidor_game_view.h"
#include "models/popups/popup_manager.h"
#include "models/rate_app.h"
#include "models/rate_app_popup_view.h"
#include "models/remote_config.h"
#include "platform/drive/options.h"
#include "platform/drive/visible.h"
#include "platform/scene/time.h"
#include "services/ads/ads_manager.h"
#include "services/service_settings.h"
#include "shell/menu/games_list.h"
#include "shell/shell.h"
#include "ui/tests/ui_test.h"

namespace lumidor {
namespace {

// Counts its constructions, so that a test can tell a rebuilt game from one that merely went on.
struct Toy : LevelControllerExt {
    static inline int made;
    Toy() { ++made; }
};

// Fails at the step that it is told.
struct BrokenToy : LevelControllerExt {
    static inline std::string failsIn;
    static void Step(const char* name)
    {
        if (failsIn == name) throw std::runtime_error("as told");
    }
    BrokenToy() { Step("constructor"); }
    void OnStart() override
    {
        // The base class starts first, so this failure hits a game that is already partly set up.
        LevelControllerExt::OnStart();
        Step("start");
    }
    void Initialize() override { Step("initialize"); }
};

struct InstantAd : IInterstitial {
    // Refers to the counter in the fixture, which a test can read without reaching the ad.
    int& shown;
    explicit InstantAd(int& shown) : shown(shown) {}
    bool blocksLoading() const override { return false; }
    bool showing() const override { return false; }
    void Initialize() override {}
    bool IsReady(const std::string&) const override { return true; }
    void TrackNotReady(const std::string&) override {}
    void Show(const std::string&, AdCallback done) override
    {
        ++shown;
        EXPECT_EQ(LumidorGameView::Instance()->CurrentGame(), nullptr) << "its memory is free for the ad";
        // Reports the end from within Show, so the ad is over before the caller gets control back.
        done(true, "");
    }
};

// The whole app with a game that works, and ads that are always ready and over at once.
struct Shell : UiTest {
    Shell()
    {
        // The counter is static and outlives a test; zeroed before the start, it reads 1 for the
        // first game and 2 after one replay.
        Toy::made = 0;
        GameCatalog::Clear();
        GameCatalog::Add({.info = {.id = "TOY", .title = "2048"}, .scene = [](SceneObject& game) {
                              MakeStage(game);
                              game.With<Toy>();
                          }});
        GameCatalog::Add({.info = {.id = "BROKEN", .title = "Pool"}, .scene = [](SceneObject& game) {
                              MakeStage(game);
                              game.With<BrokenToy>();
                          }});
        AdsManager::instance().interstitial = std::make_unique<InstantAd>(adsShown);
        Options options;
        options.game = "TOY";
        StartShell(*app, options);
        app->RunFor(1);
    }
    ~Shell() override
    {
        // The app goes while the catalog is still filled; left to the base class, it would outlive
        // the entries its games were built from.
        app.reset();
        GameCatalog::Clear();
    }
    void PlayAgain(bool triggerRateApp = false)
    {
        LumidorGameView::Instance()->NoteEndReason("finished");
        LumidorGameView::Instance()->DoEndOrRestart({.playAgain = true, .triggerRateApp = triggerRateApp});
        // These 1.5 seconds also count towards the waits between ads.
        app->RunFor(1.5);
    }

    int adsShown = 0;
    MainView& menu() { return *MainView::Instance(); }
};

TEST_F(Shell, AdsKeepTheirDistance)
{
    // Without this the player counts as new and gets no ads, as NewPlayersSeeNoAds shows.
    RateApp::instance().askedCount = 1;
    // The fixture has run 1 second, so a wait of 30 leaves 29, and the wait of 600 within a game
    // leaves 599.
    EXPECT_NEAR(menu().SecondsUntilNextAd(false), 29, 1) << "from the start";
    EXPECT_NEAR(menu().SecondsUntilNextAd(true), 599, 1);
    menu().adFrequencyMultiplier = 2;
    // A multiplier of 2 halves the wait: 30 / 2 - 1 = 14.
    EXPECT_NEAR(menu().SecondsUntilNextAd(false), 14, 1);
    menu().adFrequencyMultiplier = 1;

    // About 1 second after the start is too early. This replay and the 30 seconds below bring the
    // clock to about 32.5, so the second replay shows an ad.
    PlayAgain();
    EXPECT_EQ(adsShown, 0);
    app->RunFor(30);
    PlayAgain();
    EXPECT_EQ(adsShown, 1);
    // After an ad the wait between games is 90 instead of 30, and about a second of it has passed.
    EXPECT_NEAR(menu().SecondsUntilNextAd(false), 89, 1) << "from the last ad";
    EXPECT_NEAR(menu().SecondsUntilNextAd(true), 599, 1);
    menu().rewardedAdLastShow.Reset();
    app->RunFor(560);
    // 600 less the 560 just run and the second before them leaves about 39.
    EXPECT_NEAR(menu().SecondsUntilNextAd(true), 39, 1);
    // The largest 32-bit int must give a huge wait and not overflow into a negative one, which
    // would let ads through at once.
    LumidorRemoteConfig::instance().adsInGameInterstitialsInterval = 2147483647;
    EXPECT_GT(menu().SecondsUntilNextAd(true), 1e9) << "never";
}

TEST_F(Shell, NewPlayersSeeNoAds)
{
    // Far beyond the 30 seconds of the first wait, so it isn't time that holds the ad back.
    app->RunFor(100);
    PlayAgain();
    EXPECT_EQ(adsShown, 0);
    EXPECT_EQ(Toy::made, 2);
    EXPECT_EQ(LumidorGameView::Instance()->WhatBlocksPlaying(), "");
}

TEST_F(Shell, AdBreakWithinAGameLeadsBackIntoIt)
{
    RateApp::instance().askedCount = 1;
    // Passes the 600 seconds that an ad within a game has to wait.
    app->RunFor(600);
    bool wentOn = false;
    LumidorGameView::Instance()->ShowInterstitialMaybe([&] { wentOn = true; });
    app->RunFor(1);
    EXPECT_EQ(Time::Scale(), 0) << "nobody loses a move while the break is announced";
    LumidorGameView::Instance()->OnCloseButtonTapped();  // too late
    app->RunFor(3);
    EXPECT_EQ(adsShown, 1);
    // The callback belongs to the first toy, which was taken down for the ad; the player gets a
    // second one instead.
    EXPECT_FALSE(wentOn) << "the game that asked is gone";
    EXPECT_EQ(Toy::made, 2);
    EXPECT_EQ(Time::Scale(), 1);
    EXPECT_EQ(LumidorGameView::Instance()->WhatBlocksPlaying(), "");
}

TEST_F(Shell, RatingIsAskedBetweenGamesAndTheGameComesBack)
{
    auto& rating = RateApp::instance();
    rating.currentSession = [] { return 2; };
    for (int i = 0; i < 2; ++i) PlayAgain(true);
    EXPECT_EQ(rating.triggersCount, 0) << "there is no store to rate in";
    // Good moments count from here on: the first changes nothing visible, the second opens the
    // question in place of the game.
    ServiceSettings::Current().storePage = "https://store.example";
    PlayAgain(true);
    auto& popups = PopupManager::Instance();
    EXPECT_FALSE(popups.IsPopupOpen<RateAppV5PopupView>()) << "not at the first good moment";
    PlayAgain(true);
    ASSERT_TRUE(popups.IsPopupOpen<RateAppV5PopupView>());
    EXPECT_EQ(LumidorGameView::Instance()->CurrentGame(), nullptr);
    popups.ClosePopup<RateAppV5PopupView>();
    app->RunFor(2);
    EXPECT_EQ(LumidorGameView::Instance()->WhatBlocksPlaying(), "");

    rating.currentSession = [] { return 12; };
    PlayAgain(true);
    LumidorGameView::Instance()->DoEndOrRestart({.triggerRateApp = true});
    app->RunFor(2);
    EXPECT_TRUE(popups.IsPopupOpen<RateAppV5PopupView>()) << "also on the way to the menu";
}

TEST_F(Shell, GameThatCantStartLeavesAMenuThatWorks)
{
    LumidorGameView::Instance()->Exit();
    app->RunFor(1);
    // Taps the first visible thing with exactly this text that can be touched and isn't covered.
    // Tap takes an offset from the middle of the screen, hence the subtraction of half its size.
    auto tapOn = [&](const std::string& text) {
        for (auto& thing : WhatIsVisible())
            if (thing.text == text && thing.touchable && !thing.covered)
                return Tap(CanvasToScreen(thing.centre) - Screen::Size() * 0.5f);
        ADD_FAILURE() << "nobody can tap " << text << " after a failure in the " << BrokenToy::failsIn;
    };
    for (auto* step : {"constructor", "start", "initialize"}) {
        BrokenToy::failsIn = step;
        // From the second round on, these taps also prove that the menu survived the failure
        // before.
        for (auto* button : {"Pool", "Play"}) {
            tapOn(button);
            app->RunFor(2);
        }
        EXPECT_EQ(LumidorGameView::Instance()->CurrentGame(), nullptr) << step;
    }
    // A working game must still start after three failed ones.
    for (auto* button : {"2048", "Play"}) {
        tapOn(button);
        app->RunFor(2);
    }
    EXPECT_EQ(LumidorGameView::Instance()->WhatBlocksPlaying(), "");
}

TEST_F(Shell, LeavingShowsTheMenu)
{
    LumidorGameView::Instance()->Exit();
    app->RunFor(1);
    EXPECT_TRUE(PopupManager::Instance().IsPopupOpen<GamesListPopupView>());
}

}  // namespace
}  // namespace lumidor
