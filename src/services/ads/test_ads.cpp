/*
 * Plays the part of both ad SDKs with timers and scene objects, so that the ad code can run
 * without a network. A full-screen load marks its ad unit as loaded after a short delay, and
 * showing uses that mark up, builds a card and raises the events a real ad would. Closing the card
 * raises the last of them. Banners are objects that stay in the scene and are switched on and off.
 * Words within the ids decide which steps fail.
 */
#include "services/ads/test_ads.h"

#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "foundation/thread_util.h"
#include "models/popups/popup_card.h"
#include "platform/app/app.h"
#include "platform/draw/canvas.h"
#include "platform/draw/screen.h"
#include "platform/draw/shape.h"
#include "platform/input/touch.h"
#include "services/ads/ad_pause.h"
#include "services/tracking.h"

namespace lumidor {
namespace {

constexpr double secondsToLoad = 0.5, revenueOfAnAd = 0.01;

bool Has(const std::string& id, const char* word)
{
    return id.find(word) != std::string::npos;
}

Text& AddLine(SceneObject& parent, const std::string& text, float y, float size)
{
    return parent.Add("Text", {.at = {0, y}, .size = {700, 1.3f * size}})
        .With<Text>(text, TextStyle{.size = size, .tint = Palette::white, .weight = Weight::Bold});
}

// A full-screen ad. It can be closed at any time; a video gives its reward only after the countdown.
class TestAdCard : public Component {
public:
    TestAdCard(AdFormat format, std::function<void()> onReward, std::function<void()> onClosed)
        : onReward_(std::move(onReward)), onClosed_(std::move(onClosed))
    {
        object.With<Canvas>(11).layer = SortingLayer::Covers;
        auto& card = object.Add("Card", {.size = {900, 1200}});
        card.With<Shape>(Palette::plum, 56);
        AddLine(card, format == AdFormat::Rewarded ? "Test video" : "Test interstitial", 60, 84);
        // Stays empty for an interstitial, which is how OnStart knows that there is no reward to
        // count down to.
        if (format == AdFormat::Rewarded) countdown_ = AddLine(card, "", -80, 56);
        AddRoundButton(card, "CloseAd", "shell/cross",
                       {.at = {-96, -96}, .size = {104, 104}, .anchor = Anchors::TopRight},
                       [this] { Close(); });
    }
    void OnStart() override
    {
        if (countdown_) StartRoutine(CountDownCo());
    }
    void OnFrame() override
    {
        if (Input::WentDown(Key::Back)) Close();
    }

private:
    Routine CountDownCo()
    {
        // Shows 5, 4, 3, 2, 1 with a second after each, so the reward comes after about 5 seconds.
        // The card then stays until it is closed.
        for (int left = TestMediationSdk::secondsUntilReward; left > 0; --left) {
            countdown_->Set(Format("Reward in {0} s", left));
            co_await RealSeconds(1);
        }
        countdown_->Set("Reward granted");
        onReward_();
    }
    void Close()
    {
        object.Destroy();
        onClosed_();
    }

    std::function<void()> onReward_, onClosed_;
    Ref<Text> countdown_;
};

}  // namespace

float TestMediationSdk::ScreenDensity() const
{
    // Android's density factor, where 160 dpi is 1, so a 320 dpi screen gives 2.
    return Screen::Dpi() / 160;
}

std::string TestMediationSdk::AdapterClassName(int partnerNetwork) const
{
    return Format("test.Adapter{0}", partnerNetwork);
}

void TestMediationSdk::ShowMediationDebugger()
{
    std::string text = Format("Test ads - consent: {0}, muted: {1}", hasUserConsent, IsMuted());
    for (auto& [key, value] : parameters) text += Format(", {0}: {1}", key, value);
    Log::Info(text);
}

AdInfo TestMediationSdk::InfoOf(AdFormat format, const std::string& adUnitId, const std::string& error) const
{
    // The card number is the count of successful full-screen loads so far, over all ad units;
    // banners and failed loads don't raise it.
    return {format, adUnitId, "Test network", Format("card-{0}", loads_), error};
}

// Takes the ad by value, so the revenue filled in for the second event doesn't touch the caller's
// copy.
void TestMediationSdk::RaiseImpression(AdInfo ad)
{
    Raise(AdEvent::Displayed, ad);
    ad.revenue = revenueOfAnAd;
    Raise(AdEvent::AdRevenuePaid, ad);
}

// --- full-screen ads --------------------------------------------------------------------------------

void TestMediationSdk::Load(AdFormat format, const std::string& adUnitId)
{
    ThreadUtil::CallLater(secondsToLoad, [=, this] {
        if (Has(adUnitId, "no-fill")) return Raise(AdEvent::LoadFailed, InfoOf(format, adUnitId, "No fill"));
        ++loads_;
        // Marked before the event is raised, so a handler of Loaded already finds the ad ready.
        // Loading the same unit twice still allows only one show.
        loaded_.insert(adUnitId);
        Raise(AdEvent::Loaded, InfoOf(format, adUnitId));
    });
}

void TestMediationSdk::Show(AdFormat format, const std::string& adUnitId)
{
    // Erasing comes first, so a "broken" ad is used up by the failed attempt as well and must be
    // loaded again. A unit that was never loaded fails in the same way.
    if (!loaded_.erase(adUnitId) || Has(adUnitId, "broken"))
        return Raise(AdEvent::AdFailedToDisplay, InfoOf(format, adUnitId, "The ad can't be shown"));

    // On a phone the ad is another activity, behind which the app is paused.
    SharedTracking::TrackApplicationPause(true);
    AdInfo ad = InfoOf(format, adUnitId);
    // Both closures hold their own copy of the ad, because they run after Show has returned.
    auto reward = [this, ad] { Raise(AdEvent::AdReceivedReward, ad); };
    // The pause ends before Hidden is raised, so its handlers run with the app already counted as
    // resumed.
    auto closed = [this, ad] {
        SharedTracking::TrackApplicationPause(false);
        Raise(AdEvent::Hidden, ad);
    };
    App::Current().Scene().Build("TestAd", [&](SceneObject& card) {
        card.layer = AdPause::adLayer;
        card.With<TestAdCard>(format, reward, closed);
    });
    RaiseImpression(ad);
}

// --- banners ----------------------------------------------------------------------------------------

void TestMediationSdk::CreateBanner(const std::string& adUnitId, Color background, float width)
{
    // Fails at once, without the delay of full-screen loads. No object is made, so the height
    // stays 0 and showing does nothing.
    if (Has(adUnitId, "no-fill"))
        return Raise(AdEvent::LoadFailed, InfoOf(AdFormat::Banner, adUnitId, "No fill"));
    auto& banner = App::Current().Scene().Add("TestBanner", {.active = false});
    banner.With<Canvas>(2).layer = SortingLayer::Popups;
    // Turns density-independent units into canvas units: 320 by 50 at density 2 and canvas scale
    // 1.25 gives 512 by 80.
    Vec2 size = Vec2{width, BannerSize().y} * ScreenDensity() / Screen::CanvasScale();
    auto& strip =
        banner.Add("Banner", {.size = {0, size.y}, .anchor = Anchors::FillBottom, .pivot = {0.5f, 0}});
    strip.With<Shape>(background, 0);
    auto& card = strip.Add("Card", {.size = size});
    card.With<Shape>(Palette::plum, 0);
    card.With<TouchBlocker>();
    AddLine(card, "Test banner", 0, 48);
    // Stored before Loaded is raised, so a handler can show the banner straight away.
    banners_[adUnitId] = banner;
    Raise(AdEvent::Loaded, InfoOf(AdFormat::Banner, adUnitId));
}

void TestMediationSdk::ShowBanner(const std::string& adUnitId)
{
    auto& banner = banners_[adUnitId];
    // A banner already on show raises no second impression, but one that was hidden and is shown
    // again does.
    if (!banner || banner->IsActiveSelf()) return;
    banner->SetActive(true);
    RaiseImpression(InfoOf(AdFormat::Banner, adUnitId));
}

void TestMediationSdk::HideBanner(const std::string& adUnitId)
{
    // Repeated calls matter here, as MediationBanner hides its inactive banners again and again;
    // an unknown id just finds an empty reference.
    if (auto& banner = banners_[adUnitId]) banner->SetActive(false);
}

float TestMediationSdk::BannerHeight(const std::string& adUnitId) const
{
    auto banner = banners_.find(adUnitId);
    // The height is left unscaled, since MediationBanner::GetHeight multiplies it by the density.
    // A hidden banner reports it too.
    return banner != banners_.end() && banner->second ? BannerSize().y : 0;
}

void TestBiddingSdk::RequestBannerBid(const std::string& slotId, Vec2 size,
                                      std::function<void(bool, std::string)> answer)
{
    ThreadUtil::CallLater(secondsToLoad, [=] {
        // A size of 320 by 50 is answered with "bid for 320x50"; a refusal sends its error text
        // through the same argument.
        bool bids = !Has(slotId, "no-bid");
        answer(bids, bids ? Format("bid for {0}x{1}", size.x, size.y) : "No bid");
    });
}

}  // namespace lumidor
