// The banner at the bottom of a game, and the room that the game leaves for it.
#include "foundation/log/enforce.h"
#include "foundation/log/log.h"
#include "gameframework/controller/level_controller_ext.h"
#include "gameframework/host/lumidor_game_view.h"
#include "gameframework/widgets/turn.h"
#include "models/global_ab_settings.h"
#include "models/rate_app.h"
#include "platform/draw/canvas.h"
#include "platform/draw/screen.h"
#include "platform/os/system.h"
#include "services/ads/ads_manager.h"
#include "services/ads/mediation_wrapper.h"
#include "services/session_tracking.h"

namespace lumidor {

bool LumidorGameView::WantToShowBanners() const
{
    // No banner appears until the player has been asked for a rating at least once, and none in a
    // session marked as free of ads.
    return AdsManager::HasProvider() && RateApp::instance().askedCount > 0 &&
           !SessionTracking::instance().noAdsInSession();
}

void LumidorGameView::ShowBannerAd()
{
    auto* controller = GetLevelControllerExt();
    if (showingBannerAlready_ || !WantToShowBanners()) return;
    if (!controller || controller->DidShutdown() || !controller->HasBanners()) return;
    // Set on request, not when the banner is visible. A second call therefore starts no second
    // routine, and HideBannerAd can cancel one that still waits.
    showingBannerAlready_ = true;
    bannerAttempts_ = StartRoutine(ShowBannerWhenReadyCo());
}

Routine LumidorGameView::ShowBannerWhenReadyCo()
{
    auto& ads = AdsManager::instance();
    while (!ads.ReadyToShowBanner(BANNER_PLACEMENT)) co_await Seconds(2);
    // Registered before the banner is shown, so that its first height isn't missed.
    bannerListener_ =
        ads.AddBannerHeightListener(BANNER_PLACEMENT, [this](float height) { OnBannerHeight(height); });
    ads.ShowBanner(BANNER_PLACEMENT);
}

void LumidorGameView::HideBannerAd()
{
    if (!std::exchange(showingBannerAlready_, false)) return;
    // Comes before the hiding, or a routine still polling every 2 seconds could bring up the
    // banner afterwards.
    bannerAttempts_.Stop();
    auto& ads = AdsManager::instance();
    // The id is 0 if the routine was stopped before it registered a listener.
    ads.RemoveBannerHeightListener(BANNER_PLACEMENT, std::exchange(bannerListener_, 0));
    if (ads.IsBannerActive(BANNER_PLACEMENT)) ads.HideBanner(BANNER_PLACEMENT);
}

float LumidorGameView::BaseBannerHeight()
{
    auto& sdk = MediationWrapper::instance().sdk;
    // This 0 isn't cached, so the height is still worked out once the SDK and a network are there.
    if (!sdk || !IsNetworkReachable()) return 0;
    if (!baseBannerHeight_)
        baseBannerHeight_ = sdk->ScreenDensity() * sdk->BannerSize().y + Screen::SafeArea().min.y;
    return *baseBannerHeight_;
}

void LumidorGameView::OnBannerHeight(float height, bool justResetting, bool ignoreIfShowingAlready)
{
    if (showingBannerAlready_ && ignoreIfShowingAlready)
        return Log::Info(
            "LumidorView.OnBannerHeight - Not doing anything, as showingBannerAlready + "
            "ignoreIfShowingAlready true!");
    // A reset accepts only height 0; for another value the layout stays as it was.
    if (justResetting) {
        if (Enforce::Equal(height, 0.f)) LayOutForBanner(0);
        return;
    }
    auto* controller = GetLevelControllerExt();
    if (!controller || !controller->HasBanners()) return;
    // With no banner requested, the height passed in is replaced by the one the ads manager gives.
    if (!showingBannerAlready_) height = AdsManager::instance().GetBannerHeight(BANNER_PLACEMENT);
    // The base height acts as a floor if the setting is on. With a base of 184, a height of 0
    // becomes 184 silently, 150 becomes 184 with a warning, and 200 stays.
    if (float base = BaseBannerHeight();
        GlobalAbSettings::Instance().UseBaseBannerHeight() && height < base) {
        if (height != 0)
            Log::Warning(
                Format("height < baseHeight, but not 0!? - height:{0}, baseHeight:{1}", height, base));
        height = base;
    }
    LayOutForBanner(height);
}

void LumidorGameView::LayOutForBanner(float height)
{
    bannerHeight_ = height;
    // The small sign hangs below the top bar, out of the banner's way.
    ui.turnRed->object.SetAt({0, AdsManager::ComputeLocalBannerHeight(ui.uiCanvas.get(), height)});
    // Asked again here because a reset arrives without the check in OnBannerHeight.
    if (auto* controller = GetLevelControllerExt(); controller && controller->HasBanners())
        controller->OnBannerHeight(height);
}

}  // namespace lumidor
