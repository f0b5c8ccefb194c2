// When full-screen ads may come, and how one is shown.
#include <algorithm>
#include <cmath>

#include "foundation/log/enforce.h"
#include "foundation/log/timed_log.h"
#include "gameframework/host/lumidor_game_view.h"
#include "models/rate_app.h"
#include "models/remote_config.h"
#include "platform/base/clock.h"
#include "platform/base/report.h"
#include "platform/scene/time.h"
#include "services/ads/ads_manager.h"
#include "services/session_tracking.h"
#include "shell/main_view.h"

namespace lumidor {

double MainView::SecondsUntilNextAd(bool inGame) const
{
    auto& remote = LumidorRemoteConfig::instance();
    // Whole seconds, and as floats: remote settings mean "never" by numbers beyond every int.
    auto orElse = [](float seconds, float standard) {
        // Whole seconds decide: 0, or a fraction such as 0.9, counts as not set and gives the
        // standard.
        return std::trunc(seconds) != 0 ? std::trunc(seconds) : standard;
    };
    // A higher multiplier shortens the gaps: 90 seconds become 45 at 2, and 22 at 4, as the
    // fraction is dropped.
    auto paced = [this](float seconds) { return std::trunc(seconds / adFrequencyMultiplier); };

    float interval = orElse(float(remote.adsInterstitialsInterval), 90);
    // Until an ad was shown, a fixed 30 seconds apply outside a game. In a game this value is
    // replaced below.
    float gap = shownAnyAd_ ? interval : 30;
    if (inGame)
        gap = orElse(
            shownAnyAd_ ? remote.adsInGameInterstitialsInterval : remote.adsInGameInterstitialsInitialDelay,
            600);
    // Zero or less means that an ad is due. With a gap of 90 and the last ad 60 seconds ago, 30
    // remain.
    double seconds = paced(gap) - (Clock::Wall() - adLastShownAt_);
    // In a game a rewarded ad holds interstitials back too, by the general interval. The longer
    // wait counts: 30 left against 90 - 20 = 70 gives 70.
    if (inGame && rewardedAdLastShow.IsStarted())
        seconds = std::max(seconds, paced(interval) - rewardedAdLastShow.Seconds());
    Enforce::LessThan(seconds, 2000,
                      Format("Something funny with the next ad time calc - secondsUntilNextAd:{0}", seconds));
    return seconds;
}

// None before the player was asked for a rating once: new players should get to know the games first.
Routine MainView::ShowAdRoutine(std::function<Routine()> doTeardown, bool inGame)
{
    if (RateApp::instance().askedCount == 0 || SessionTracking::instance().noAdsInSession()) co_return;
    if (SecondsUntilNextAd(inGame) > 0) co_return;
    auto& ads = AdsManager::instance();
    // Comes after the pacing check, so that a missing ad is tracked only when one was due.
    if (!ads.IsInterstitialReady(INTERSTITIAL_PLACEMENT)) {
        ads.TrackInterstitialNotReady(INTERSTITIAL_PLACEMENT);
        co_return;
    }

    PrefixedLog log("ShowAdCoroutine(#ShouldShowAd #INTERSTITIAL)");
    log.Info(inGame ? "showing in-game interstitial ad" : "showing interstitial ad");
    if (inGame) co_await ShowAdBreakCo();
    if (doTeardown) {
        log.Info("need to do teardown first!");
        Routine teardown = doTeardown();
        co_await std::move(teardown);
    }
    auto wasShown = std::make_shared<std::optional<bool>>();  // this routine may end before the answer
    auto done = [wasShown](bool success, const std::string&) { *wasShown = success; };
    // After a throw the answer may never come, and the wait below has no time limit, so a failure
    // is stored here.
    if (!Guarded("Exception occurred calling adsManager.ShowInterstitial",
                 [&] { ads.ShowInterstitial(INTERSTITIAL_PLACEMENT, done); }))
        *wasShown = false;
    co_await Until([&wasShown] { return wasShown->has_value(); });
    log.Info(Format("showSuccess:{0}", **wasShown));
    if (**wasShown) {
        // Only an ad that was shown restarts the pacing; after a failure the next call may try
        // again at once.
        adLastShownAt_ = Clock::Wall();
        shownAnyAd_ = true;
    } else {
        log.Error("Unable to show interstitial, even though we thought we could");
    }
    if (inGame) log.Info("showing in-game interstitial ad done.");
}

// Announces it, so that it doesn't interrupt a move.
Routine MainView::ShowAdBreakCo()
{
    auto& host = *LumidorGameView::Instance();
    float timeScale = Time::Scale();
    // At scale 0 game time stands still, so the waits below have to be in real seconds. The old
    // scale is put back at the end, as it need not have been 1.
    Time::SetScale(0);
    if (delayBeforeAdBreakPopup > 0) co_await RealSeconds(delayBeforeAdBreakPopup);
    host.ShowAdBreakPopup();
    co_await RealSeconds(delayDuringAdBreakPopup);
    host.HideAdBreakPopup();
    Time::SetScale(timeScale);
}

}  // namespace lumidor
