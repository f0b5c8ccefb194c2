// The whole app, started with a file of service settings.
#include <filesystem>
#include <fstream>

#include "gameframework/widgets/above_banner.h"
#include "models/global_ab_settings.h"
#include "models/rate_app.h"
#include "models/remote_config.h"
#include "models/user.h"
#include "platform/drive/visible.h"
#include "platform/os/system.h"
#include "platform/scene/time.h"
#include "platform/sound/mixer.h"
#include "platform/tests/web_server.h"
#include "services/ads/ads_manager.h"
#include "services/events/event_records.h"
#include "services/tracking.h"
#include "shell/tests/menu_test.h"
#include "shell/welcome/targeted_ads_popup.h"

namespace lumidor {
namespace {

using testing::HasSubstr;
using testing::ThrowsMessage;

// Shows a banner as soon as it is initialized, so a test needs no further call to get one.
struct GameWithBanner : LevelControllerExt {
    bool HasBanners() override { return true; }
    void Initialize() override
    {
        LevelControllerExt::Initialize();
        ShowBannerAd();
    }
};

// Holds the driver by pointer, unlike MenuTest, because the settings file must be written before
// the app starts and a test may start the app more than once.
struct WithServices : testing::Test {
    ~WithServices() override
    {
        // The app goes first, while its games and its settings file still exist.
        driver.reset();
        GameCatalog::Clear();
        std::filesystem::remove(file);
    }
    static void Program(App& app, const Options& options)
    {
        MenuTest::StartWithGames(app, options);
        GameCatalog::Add({.info = {.id = "BANNER", .title = "Five"}, .scene = [](SceneObject& game) {
                              // The board gets a full 1080 by 1920, so that any room below it
                              // comes from AboveBanner.
                              MakeStage(game).canvas.Add("Board", {.size = {1080, 1920}}).With<AboveBanner>();
                              game.With<GameWithBanner>();
                          }});
    }
    // Up to the tap on the welcome.
    void Begin(const std::string& settings)
    {
        // Ends the previous app before its file is overwritten and the next one starts.
        driver.reset();
        // The stream is a temporary: it closes at the end of this statement, so the text is in the
        // file before the driver reads it.
        std::ofstream(file) << settings;
        Options options;
        // With empty settings the app gets no file at all, which is how a start without services
        // is tested.
        if (!settings.empty()) options.services = file;
        driver = std::make_unique<Driver>(Program, options);
        Do({"step 1", "tap \"Let's play\"", "step 1"});
    }
    void Do(std::initializer_list<std::string> commands)
    {
        for (auto& command : commands) EXPECT_EQ(driver->Do(command).error, "") << command;
    }
    // A request takes the machine's time; the app's clock moves a frame in each round.
    void AwaitAnswer(const std::function<bool()>& hasCome)
    {
        // Gives up after 400 rounds of at least 20 milliseconds, about 8 seconds, and reports
        // nothing itself: the caller has to check what came.
        for (int round = 0; round < 400 && !hasCome(); ++round) {
            std::this_thread::sleep_for(std::chrono::milliseconds(20));
            App::Current().RunFrame();
        }
    }
    // Answers with a bool instead of failing the test, so it can also show that something is
    // absent.
    bool Sees(const std::string& text) { return driver->Do("expect \"" + text + "\"").error.empty(); }
    LumidorGameView& Host() { return *LumidorGameView::Instance(); }
    void PlayAgain(bool isGoodMoment = false)
    {
        Host().NoteEndReason("finished");
        Host().DoEndOrRestart({.playAgain = true, .triggerRateApp = isGoodMoment});
        Do({"step 1.5"});
    }

    // The process id keeps test programs that run at the same time from sharing a file.
    std::string file =
        std::filesystem::temp_directory_path() / Format("lumidor-services-{0}.json", int(getpid()));
    std::unique_ptr<Driver> driver;
};

TEST_F(WithServices, WrongFileStopsTheStart)
{
    for (auto [settings, named] : {std::pair{"{\n\"ads\": test}", "line 2"},
                                   {R"({"adds": "test"})", "\"adds\": unknown key"},
                                   {R"({"ads": "real"})", "\"ads\""},
                                   {R"({"endpoint": "file:///etc"})", "\"endpoint\""},
                                   {R"({"products": {"Other": "http://a"}})", "Other"}}) {
        std::ofstream(file) << settings;
        Options options;
        options.services = file;
        // A new app for each row, since the start before was broken off by an exception.
        App app;
        EXPECT_THAT([&] { StartShell(app, options); },
                    ThrowsMessage<std::invalid_argument>(HasSubstr(named)));
    }
}

TEST_F(WithServices, ControlsAreThereOnlyWithTheirService)
{
    Begin("");
    // Set in both halves of the test, so that the settings file is what makes the difference.
    RateApp::instance().askedCount = 1;
    Do({"step 0.1"});
    EXPECT_FALSE(Sees("Tell a friend") || Sees("Tokens") || Sees("Falvenor"));
    Do({"tap Settings", "step 1", "expect Music"});
    EXPECT_FALSE(Sees("Personalised ads") || Sees("Privacy options") || Sees("Vibration"));

    Begin(
        R"({"ads": "test", "storePage": "https://store.example/l", "products": {"Falvenor": "https://store.example/f"}})");
    RateApp::instance().askedCount = 1;
    Do({"step 0.1", "expect Tokens", "tap \"Tell a friend\""});
    // The slash arrives as %2F because the store page is itself a part of the opened address.
    EXPECT_THAT(LastOpenedAddress(), HasSubstr("store.example%2Fl"));
    Do({"tap Falvenor", "step 1", "tap \"Open the store\"", "tap Close", "step 1"});
    EXPECT_EQ(LastOpenedAddress(), "https://store.example/f");
    Do({"tap Settings", "step 1", "expect \"Personalised ads\""});
}

TEST_F(WithServices, InterstitialsComeAfterTheRatingPromptAndKeepTheirDistance)
{
    Begin(R"({"ads": "test", "storePage": "https://store.example"})");
    // 40 seconds are more than the first wait between ads, so the missing ad below is due to the
    // rating question that hasn't been asked yet.
    Do({"tap One", "step 1", "tap Play", "step 40"});
    PlayAgain();
    EXPECT_FALSE(Sees("Test interstitial"));

    RateApp::currentSession = [] { return 2; };
    // The first good moment passes quietly; the second brings the prompt that is answered below.
    PlayAgain(true);
    PlayAgain(true);
    Do({"tap \"One to four stars\"", "step 3"});
    // The first ad is due at once. With 80 more seconds and the steps between, about 83 have
    // passed, short of the 90 between ads. Another 10 and a replay bring it to about 94, so the
    // next ad comes.
    for (auto [wait, comes] : {std::pair{0, true}, {80, false}, {10, true}}) {
        App::Current().RunFor(wait);
        PlayAgain();
        // Stops the test here, as the commands below would otherwise look for an ad that isn't
        // there.
        ASSERT_EQ(Sees("Test interstitial"), comes) << wait;
        if (comes) Do({"tap CloseAd", "step 1.5"});
        Do({"expect-playable", "expect Close"});
        // Closing the ad must give back both the clock and the sound.
        EXPECT_TRUE(Time::Scale() == 1 && !Mixer::IsAllPaused());
    }

    // Some players' games wait behind an ad between levels.
    GlobalAbSettings::Instance().Values().OverrideValue(47, 7);
    // Longer than the 90 seconds between ads, so the distance can't hold this one back.
    Do({"step 100"});
    Host().OnLevelComplete({}, {});
    Do({"step 1.5", "tap CloseAd", "step 1.5"});
    EXPECT_EQ(Time::Scale(), 1);

    RateApp::instance().NoteRated();
    Do({"step 100"});
    PlayAgain();
    EXPECT_FALSE(Sees("Test interstitial")) << "five stars earn a session without ads";
}

TEST_F(WithServices, GameLaysItselfOutAboveItsBanner)
{
    Begin(R"({"ads": "test"})");
    RateApp::instance().askedCount = 1;
    RateApp::releaseHeldAds();
    Do({"tap Five", "step 1", "tap Play", "step 6", "expect \"Test banner\""});
    float bottom = Host().CurrentGame()->FindObject("Board")->WorldRect().min.y;
    // World units are 100 pixels and start from the middle of a canvas 1920 high. A bottom at
    // -8.395 gives -839.5 + 960 = 120.5 pixels, the room left for the banner.
    EXPECT_NEAR(bottom * 100 + 960, 120.5, 1);

    bool rewarded = false;
    // The video takes the banner's place for a while; after it the game must be playable and the
    // banner back.
    Host().GetLevelControllerExt()->ShowRewardedAd([&] { rewarded = true; }, RewardedAdReason::Hint);
    Do({"step 6", "expect \"Reward granted\"", "key back", "step 1.5", "expect-playable",
        "expect \"Test banner\""});
    EXPECT_TRUE(rewarded);

    // The next video isn't loaded yet.
    Host().GetLevelControllerExt()->ShowRewardedAd({}, RewardedAdReason::Hint);
    // A card stands in for the missing video, and the player still gets the hint by closing it.
    Do({"step 14", "expect \"Your hint comes when you close this card.\"", "key back", "step 0.5"});
    EXPECT_FALSE(AdsManager::instance().IsBannerActive(BANNER_PLACEMENT));
    Do({"step 1", "key back", "step 1", "expect \"Test banner\"", "tap Close", "step 1"});
    // Leaving the game must take the banner along, as the menu has none.
    EXPECT_FALSE(AdsManager::instance().IsBannerActive(BANNER_PLACEMENT));
}

TEST_F(WithServices, NoAdsWithoutConsent)
{
    Begin(R"({"ads": "test", "consent": "required"})");
    // Neither 30 seconds of waiting nor the return key counts as an answer: the question must
    // still be there for the tap.
    Do({"step 30", "key return", "step 1", "check-texts", "tap \"No ads\"", "step 10", "expect One"});
    EXPECT_FALSE(AdsManager::instance().IsRewardedAdReady(REWARDED_AD_PLACEMENT));

    // Changes the answer later, by way of the settings.
    auto choose = [this](const std::string& answer) {
        Do({"tap Settings", "step 1", "tap \"Privacy options\"", "step 0.5", "tap \"" + answer + "\"",
            "step 0.5"});
    };
    choose("Only general ads");
    // After the restart the menu comes without the question, so the answer was kept.
    Do({"restart", "step 10", "expect One"});
    EXPECT_TRUE(AdsManager::instance().IsRewardedAdReady(REWARDED_AD_PLACEMENT));
    choose("No ads");
    // Checked without a restart: taking the consent back must work at once, even on an ad that was
    // ready.
    EXPECT_FALSE(AdsManager::instance().IsRewardedAdReady(REWARDED_AD_PLACEMENT));
}

TEST_F(WithServices, SomeCountriesAreAskedAboutPersonalisedAds)
{
    // Replies with the path less its leading slash, so a request for /CA gets the answer CA and
    // the row chooses its country by the address.
    WebServer server(
        [](const std::string& path, auto&) { return WebServer::Reply("200 OK", path.substr(1)); });
    // The lower-case row shows that the code must match exactly: "ca" doesn't bring up the
    // question.
    for (auto [country, isAsked] : {std::pair{"CA", true}, {"FR", false}, {"ca", false}}) {
        Begin(Format(R"({"ads": "test", "country": "{0}/{1}"})", server.base, country));
        AwaitAnswer([&] { return Sees(isAsked ? "Only general ads" : "One"); });
        if (isAsked) Do({"step 1", "key return", "step 1", "check-texts", "tap \"Only general ads\""});
        // The question is already answered with general ads, so this late call must not turn
        // personalised ads on.
        if (isAsked)
            PopupManager::Instance().GetPopupView<TargetedAdsPopupView>().AcceptPressed();  // too late
        Do({"step 1", "expect One"});
        // Who was asked chose general ads and has false here; who wasn't asked keeps true.
        EXPECT_EQ(User::instance().targetedAds, !isAsked) << country;
    }
}

TEST_F(WithServices, ServerThatIsSlowOrAnswersRubbishOnlyDelaysTheMenu)
{
    WebServer server([](const std::string& path, auto&) {
        if (path == "/good") return WebServer::Reply("200 OK", R"({"adsInterstitialsInterval": 45})");
        return path == "/rubbish" ? WebServer::Reply("200 OK", "<html>") : "";
    });
    // Proper JSON sets the interval to 45. HTML can't be read as settings, so it stays 0, and the
    // 45 of the round before must not linger.
    for (auto [path, interval] : {std::pair{"good", 45}, {"rubbish", 0}}) {
        Begin(Format(R"({"remoteConfig": "{0}/{1}"})", server.base, path));
        AwaitAnswer([&] { return Sees("One"); });
        Do({"expect One"});
        EXPECT_EQ(LumidorRemoteConfig::instance().adsInterstitialsInterval, interval);
    }
    // Four services wait for this one server together. The menu must still be there after 10.5
    // seconds of the app's time, so their delays must not add up beyond that.
    Begin(Format(R"({"remoteConfig": "{0}/", "endpoint": "{0}", "country": "{0}", "ping": "{0}"})",
                 server.base));
    Do({"step 10.5", "expect One"});
}

TEST_F(WithServices, StartUpTellsItsStepsInTheirOrder)
{
    // Started by hand instead of with Begin, because the recorder must be in place before the tap
    // on the welcome.
    driver = std::make_unique<Driver>(Program, Options());
    std::string told;
    RecordAllEvents([&](const std::string& action, const Json& fields) {
        // The consent is written down when it is reported and the step names when the startup
        // event comes, so the expected text also proves that the consent came first.
        if (action == "start_consent") told += fields.Text();
        if (action != "startup") return;
        for (auto& [name, value] : fields.AsObject())
            if (name.starts_with("stime_")) told += " " + name.substr(6);
    });
    Do({"step 1", "tap \"Let's play\"", "step 1"});
    EXPECT_EQ(
        told,
        R"({"att_authorized":1} reg_singletons services_early_init start scene_loader init_before_consent )"
        "detect_country_code init_tracking init_cloud_services consent_update consent_load_and_show "
        "consent_done track_start_consent wait_for_country_code init_ads scene_loader_load "
        "scene_loader_load_wait wait_main_view total");
}

}  // namespace
}  // namespace lumidor
