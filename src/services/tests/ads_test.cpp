/*
 * Plays the ads and the consent step against test SDKs and checks when ads load, show, reward and
 * give the screen back. The fixture installs the SDKs and ad units; a test then sets its faults or
 * ids, calls Start, and lets the app run for a number of seconds. What came of it is read from the
 * answers to the rewarded ads and from the recorded actions, times and log. The durations are part
 * of the tests: they decide whether an ad is loaded, still playing or watched to its end.
 */
#include <thread>

#include "models/user.h"
#include "platform/base/clock.h"
#include "platform/draw/canvas.h"
#include "platform/input/touch.h"
#include "platform/scene/time.h"
#include "platform/sound/mixer.h"
#include "services/ads/ads_manager.h"
#include "services/ads/mediation_ads.h"
#include "services/ads/mediation_banner.h"
#include "services/ads/test_ads.h"
#include "services/consent/consent_manager.h"
#include "services/tests/services_app.h"

namespace lumidor {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsSupersetOf;

// The test ads, with faults that no id chooses.
struct FaultySdk : TestMediationSdk {
    bool neverAnswers = false, throws = false;
    void Load(AdFormat format, const std::string& id) override
    {
        // A swallowed request raises no event, so the ads have to give up on it by themselves.
        if (!neverAnswers) TestMediationSdk::Load(format, id);
    }
    void Show(AdFormat format, const std::string& id) override
    {
        // Fails before the test SDK hears of it, unlike the id "broken", where the SDK itself is
        // asked to show.
        if (throws) throw std::runtime_error("no window");
        TestMediationSdk::Show(format, id);
    }
    using TestMediationSdk::Raise;
};

struct Ads : ServicesApp {
    Ads()
    {
        // The wrapper takes ownership of the SDK; the fixture keeps only a reference, through
        // which the tests set the faults.
        MediationWrapper::instance().sdk.reset(&sdk);
        MediationBiddingWrapper::instance().sdk = std::make_unique<TestBiddingSdk>();
        MediationBiddingWrapper::instance().appId = "app";
        MediationBanner::adUnitsByPlacement = {{BANNER_PLACEMENT, "banner"}};
        MediationBiddingBanner::slotIdsByPlacement = {{BANNER_PLACEMENT, "slot"}};
        MediationInterstitial::adUnitsByPlacement = {{INTERSTITIAL_PLACEMENT, "interstitial"}};
        // Refers to the entry in the placement table, so assigning to it changes the ad unit that
        // the rewarded ads use.
        video = "video";
        // Leaves only the rewarded ads at work, until a test clears the switch.
        ads.disableBannersAndInterstitials = true;
    }
    void Start(double seconds = 7)
    {
        ads.Initialize(AdsManager::Provider::Mediation);
        app.RunFor(seconds);
    }
    // Closes it after so many seconds.
    void Watch(double seconds)
    {
        // Records the answer, true for a reward. If no ad can be shown, the answer is false and
        // the Back key below finds nothing to close.
        ads.ShowRewardedAd(REWARDED_AD_PLACEMENT,
                           [this](bool rewarded, auto&) { answers.push_back(rewarded); });
        app.RunFor(seconds);
        Input::KeyDown(Key::Back);
        // A frame between press and release lets the app see the key go down.
        app.RunFrame();
        Input::KeyUp(Key::Back);
        app.RunFor(0.3);
    }
    // Compares with the state from PrepareScreen, which must have been called before.
    void ExpectAllAsBefore()
    {
        EXPECT_EQ(Time::Scale(), 0.5f);
        EXPECT_FALSE(Mixer::IsAllPaused());
        EXPECT_EQ(Camera::Main(), &camera);
        EXPECT_TRUE(shown.IsEnabled());
        EXPECT_FALSE(hidden.IsEnabled());
    }
    void PrepareScreen()
    {
        // Deliberately not the usual state: code that reset the speed to 1 or enabled all
        // canvases, instead of restoring them, would be caught.
        Time::SetScale(0.5f);
        hidden.SetEnabled(false);
    }

    FaultySdk& sdk = *new FaultySdk;
    AdsManager& ads = AdsManager::instance();
    std::string& video = MediationRewardedAd::adUnitsByPlacement[REWARDED_AD_PLACEMENT];
    std::vector<bool> answers;
    Camera& camera = app.Scene().Add("Camera").With<Camera>();
    Canvas &shown = app.Scene().Add("Shown").With<Canvas>(),
           &hidden = app.Scene().Add("Hidden").With<Canvas>();
};

TEST_F(Ads, VideoPausesTheAppAndRewardsOnlyWhenWatched)
{
    PrepareScreen();
    Watch(1);  // none is ready yet
    Start();
    // Closed after one second, too early for a reward; the six seconds further down are enough.
    Watch(1);
    ExpectAllAsBefore();
    // Time for the next ad to load, as the first has been used up.
    app.RunFor(7);
    // Set up before the ad opens, so that it checks two seconds into the six, while the ad covers
    // the app.
    ThreadUtil::CallLater(2, [this] {
        EXPECT_TRUE(Time::Scale() == 0 && Mixer::IsAllPaused() && !camera.IsEnabled() && !shown.IsEnabled());
    });
    Watch(6);
    ExpectAllAsBefore();
    // A second closing event for an ad that is already over must not add a fourth answer.
    sdk.Raise(AdEvent::Hidden, {AdFormat::Rewarded, video});
    app.RunFor(1);
    EXPECT_THAT(answers, ElementsAre(false, false, true)) << "and no second reward";
    EXPECT_THAT(actions, IsSupersetOf({"ad_request", "ad_loaded", "ad_open_delay", "ad_impression"}));
    EXPECT_THAT(log, Contains(HasSubstr(R"("ad_unit_name":"video","ad_format":"Rewarded","value":0.01)")));
    EXPECT_THAT(log, testing::Not(Contains(HasSubstr("did not happen"))));
    EXPECT_EQ(ads.DumpLastShownAds(), "Last shown ads:\n\nRewardedAd: Test network id: card-2");
}

TEST_F(Ads, TellWhenSomethingHappenedThoughTheAppStoodStill)
{
    double happened = 0, now = Clock::Real();
    sdk.onEvent.Add([&](AdEvent, const AdInfo& ad) { happened = ad.time; });
    // Raised on another thread and joined before the next frame, so the event is waiting while the
    // app stands still. It has to carry the time at which it was raised, not that of the later
    // frame.
    std::thread([this] { sdk.Raise(AdEvent::Displayed, {AdFormat::Rewarded, video}); }).join();
    app.RunFor(1);
    EXPECT_EQ(happened, now);
}

TEST_F(Ads, ThatFailToShowLeaveAllAsItWas)
{
    PrepareScreen();
    // Two ways to fail: first an ad unit that loads but can't be shown, then an exception from the
    // SDK. Each must answer false and restore the screen, and a later ad must still earn its
    // reward.
    video = "broken";
    Start();
    Watch(1);
    ExpectAllAsBefore();
    EXPECT_THAT(actions, Contains("ad_failed_to_show"));

    video = "video";
    app.RunFor(7);
    sdk.throws = true;
    Watch(1);
    ExpectAllAsBefore();
    sdk.throws = false;
    Watch(6);
    EXPECT_THAT(answers, ElementsAre(false, false, true));
}

TEST_F(Ads, ShowOneAtATime)
{
    Start();
    std::string refusal;
    ads.ShowRewardedAd(REWARDED_AD_PLACEMENT, {});
    // No frame runs between the two calls, so the refusal has to come at once through the second
    // callback.
    ads.ShowRewardedAd(REWARDED_AD_PLACEMENT, [&](bool, auto& text) { refusal = text; });
    EXPECT_EQ(refusal, "AdsManager graphics already disabled!");
}

TEST_F(Ads, LoadEverMoreSeldomAfterFailures)
{
    video = "no-fill";
    // The waits below add up to 910 seconds. The other 30 leave room for the start and for the
    // failing loads, but not for a ninth request, which would come 300 seconds after the last
    // failure.
    Start(940);
    auto &requests = times["ad_request"], &failures = times["ad_failed_to_load"];
    ASSERT_EQ(requests.size(), 8u);
    int i = 0;
    // The wait doubles after each failure up to a limit: after 160 come 300, not 320.
    for (double wait : {10, 20, 40, 80, 160, 300, 300}) {
        // Pairs each failure with the request after it. The tolerance accepts from 0.1 seconds
        // less than the wait to 1.1 more.
        EXPECT_NEAR(requests[i + 1] - failures[i], wait + 0.5, 0.6) << i;
        ++i;
    }
}

TEST_F(Ads, LoadThatIsNeverAnsweredCountsAsFailed)
{
    sdk.neverAnswers = true;
    Start(64);
    // After 64 seconds the single request is still open or has only just been given up.
    EXPECT_EQ(times["ad_request"].size(), 1u);
    sdk.neverAnswers = false;
    // Within these 16 seconds the lost load must have counted as failed, and a new one been
    // requested and answered.
    app.RunFor(16);
    EXPECT_TRUE(ads.IsRewardedAdReady(REWARDED_AD_PLACEMENT));
}

TEST_F(Ads, WaitForAConnection)
{
    SetNetworkReachable(false);
    Start(25);
    // Being offline must not end the initialization: it goes on trying, and the next try has to
    // succeed within the six seconds below.
    EXPECT_TRUE(MediationWrapper::instance().retryingInitialize());
    SetNetworkReachable(true);
    app.RunFor(6);
    EXPECT_TRUE(MediationWrapper::instance().ready());
}

TEST_F(Ads, BannersAndInterstitialsWaitForTheirSwitch)
{
    Start(10);
    // Ten seconds would do for loading, so it is the switch alone that holds them back.
    EXPECT_FALSE(ads.ReadyToShowBanner(BANNER_PLACEMENT) || ads.IsInterstitialReady(INTERSTITIAL_PLACEMENT));
    ads.disableBannersAndInterstitials = false;
    app.RunFor(2);
    EXPECT_TRUE(ads.ReadyToShowBanner(BANNER_PLACEMENT) && ads.IsInterstitialReady(INTERSTITIAL_PLACEMENT));
    // The offer of the bidding SDK has to reach the mediation SDK as a parameter of the banner.
    EXPECT_EQ(sdk.parameters["bidding_ad_response"], "bid for 320x50");

    std::vector<int> heights;
    ads.AddBannerHeightListener(BANNER_PLACEMENT, [&](float height) { heights.push_back(int(height)); });
    ads.ShowBanner(BANNER_PLACEMENT);
    app.RunFor(3);
    EXPECT_THAT(heights, ElementsAre(0, 0, 120));
}

TEST_F(Ads, FollowTheVolumeAndThePlayersChoice)
{
    // Quiet enough to count as muted, while 0.1 further down is not. The second value is set after
    // the start, so it shows that later changes reach the SDK as well.
    ads.volume = 0.05f;
    User::instance().targetedAds = true;
    Start();
    EXPECT_TRUE(sdk.IsMuted());
    EXPECT_TRUE(sdk.hasUserConsent);
    ads.volume = 0.1f;
    Watch(1);
    EXPECT_FALSE(sdk.IsMuted());
}

// --- consent ---------------------------------------------------------------------------------------

TEST_F(Ads, NeedAConsentServiceThatAnswers)
{
    struct Silent : ConsentSdk {
        ConsentStatus Status() const override { return ConsentStatus::Unknown; }
        bool CanRequestAds() const override { throw std::runtime_error("unknown"); }
        // Drops the callback, so the answer to the update never comes.
        void Update(Done) override {}
    };
    ConsentManager::instance().sdk = std::make_unique<Silent>();
    std::vector<std::string> steps;
    auto asking = ThreadUtil::StartRoutine(
        ConsentManager::instance().ShowOnStartCo([&](auto* key) { steps.push_back(key); }));
    // Just over ten seconds: by then the step must have given up on the silent service, after its
    // first stage and without setting up a provider for ads.
    app.RunFor(10.1);
    EXPECT_FALSE(asking.IsRunning());
    EXPECT_THAT(steps, ElementsAre("consent_update"));
    EXPECT_FALSE(AdsManager::HasProvider());
}

TEST_F(Ads, ReadThePurposesOfAConsent)
{
    using Util = IABTCFUtil;
    // Each character stands for one purpose, counted from 1, and "1" means consent. In
    // "1011111111" the second purpose, basic ads, is refused; "11" ends before the fourth,
    // personalized ads, which counts as refused too. Both purposes have to be given for a yes.
    for (auto [stored, given] :
         {std::pair{"", true}, {"1111111111", true}, {"1011111111", false}, {"11", false}}) {
        Preferences::Current().SetText(Util::purposeConsentsKey, stored);
        EXPECT_EQ(Util::hasConsentsOrNotSet({Util::SELECT_BASIC_ADS, Util::SELECT_PERSONALIZED_ADS}), given)
            << stored;
    }
}

}  // namespace
}  // namespace lumidor
