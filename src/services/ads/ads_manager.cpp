/*
 * Stands between the app and the three ad units: it answers what is ready, passes banner calls on,
 * and runs a full-screen ad from pause to answer. Initialize has to make the units first; until
 * then no ad is ready and show calls are refused. Both full-screen kinds check readiness and then
 * share ShowFullScreen, which pauses the app, shows the unit after a short delay, and after its
 * result waits again, resumes the app and calls back. graphicsDisabled_ is set for that whole time
 * and keeps a second ad out.
 */
#include "services/ads/ads_manager.h"

#include <cmath>

#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "foundation/thread_util.h"
#include "models/container.h"
#include "models/remote_config.h"
#include "models/user.h"
#include "models/watchdog.h"
#include "platform/draw/canvas.h"
#include "services/ads/ad_pause.h"
#include "services/ads/mediation_ads.h"
#include "services/ads/mediation_banner.h"
#include "services/consent/consent_manager.h"

namespace lumidor {
namespace {

constexpr double PRE_AD_DELAY = 0.1, POST_AD_DELAY = 0.1;
constexpr double REQUIRED_NO_ANR_TIMESPAN = 24 * 3600;

void Answer(const AdCallback& callback, bool success, const std::string& text)
{
    // An exception from the app's callback ends here, and an empty callback is allowed.
    if (callback) Guarded("The callback of an ad", [&] { callback(success, text); });
}

// The player may take back the consent at any time.
bool HasConsent()
{
    return ConsentManager::instance().canRequestAds();
}

}  // namespace

AdsManager& AdsManager::instance()
{
    return Container::GetInstance<AdsManager>();
}

bool AdsManager::HasProvider()
{
    return MediationWrapper::instance().sdk && HasConsent();
}

void AdsManager::Initialize(Provider provider)
{
    if (provider != Provider::Mediation) return Log::Error("Unsupported ad provider: " + EnumName(provider));
    Guarded("AdsManager.Initialize", [this] {
        // All are made before the first is initialized. If a constructor throws, the units after
        // it stay null, which the methods below allow for.
        banner = std::make_unique<MediationBanner>();
        interstitial = std::make_unique<MediationInterstitial>();
        rewardedAd = std::make_unique<MediationRewardedAd>();
        banner->Initialize();
        interstitial->Initialize();
        rewardedAd->Initialize();
    });
}

bool AdsManager::loadingBlocked() const
{
    auto blocks = [](auto& unit) { return unit && unit->blocksLoading(); };
    // Missing consent counts as a block, so it stops the loaders and also makes both kinds of
    // full-screen ads not ready.
    return blocks(interstitial) || blocks(rewardedAd) || blocks(banner) || !HasConsent();
}

bool AdsManager::showing() const
{
    return (interstitial && interstitial->showing()) || (rewardedAd && rewardedAd->showing());
}

bool AdsManager::lastANRIsFine() const
{
    // True for an ANR 25 hours ago, false for one 23 hours ago.
    return SecondsBetween(User::instance().lastANRAt, DateTime::UtcNow()) > REQUIRED_NO_ANR_TIMESPAN;
}

bool AdsManager::enoughFreeRam() const
{
    int free = MemoryInfo::freeMemoryMB();
    // A negative figure passes, whatever the configured limit is.
    return free < 0 || free >= LumidorRemoteConfig::instance().adsMinFreeRam;
}

// --- banners ----------------------------------------------------------------------------------------

bool AdsManager::ReadyToShowBanner(const std::string& placement) const
{
    return banner && HasConsent() && banner->ReadyToShow(placement);
}

void AdsManager::ShowBanner(const std::string& placement)
{
    if (!banner) return Log::Error("AdsManager.ShowBanner(" + placement + ") - not showing, as banner null!");
    banner->Show(placement);
}

void AdsManager::HideBanner(const std::string& placement)
{
    if (banner) banner->Hide(placement);
}

bool AdsManager::IsBannerActive(const std::string& placement) const
{
    return banner && banner->IsActive(placement);
}

IBanner::ListenerId AdsManager::AddBannerHeightListener(const std::string& placement,
                                                        IBanner::HeightListener listener)
{
    if (banner) return banner->AddHeightListener(placement, std::move(listener));
    Log::Error("AdsManager.AddBannerHeightListener(" + placement + ") - doing nothing, as banner null!");
    return 0;
}

void AdsManager::RemoveBannerHeightListener(const std::string& placement, IBanner::ListenerId listener)
{
    if (banner) banner->RemoveHeightListener(placement, listener);
}

float AdsManager::GetBannerHeight(const std::string& placement) const
{
    return banner ? banner->GetHeight(placement) : 0;
}

float AdsManager::ComputeLocalBannerHeight(const Canvas* canvas, float height)
{
    if (!canvas) throw std::invalid_argument("canvas is null!");
    // Only the distance between the two points counts, so neither the canvas's origin nor the
    // direction of its y axis matters. Points at -960 and -860 give 100.
    return std::abs(canvas->FromScreen({0, height}).y - canvas->FromScreen({0, 0}).y);
}

// --- full-screen ads --------------------------------------------------------------------------------

bool AdsManager::IsInterstitialReady(const std::string& placement) const
{
    return interstitial && !loadingBlocked() && interstitial->IsReady(placement);
}

void AdsManager::ShowInterstitial(const std::string& placement, AdCallback callback)
{
    if (!IsInterstitialReady(placement)) return Answer(callback, false, "Interstital not available");
    Log::Info("AdsManager: Showing interstitial");
    ShowFullScreen(*interstitial, placement, "Interstitial", std::move(callback));
}

void AdsManager::TrackInterstitialNotReady(const std::string& placement)
{
    if (interstitial) interstitial->TrackNotReady(placement);
}

bool AdsManager::IsRewardedAdReady(const std::string& placement)
{
    disableRewardedAds = false;
    return rewardedAd && !loadingBlocked() && rewardedAd->IsReady(placement);
}

void AdsManager::ShowRewardedAd(const std::string& placement, AdCallback callback)
{
    if (!IsRewardedAdReady(placement)) return Answer(callback, false, "Rewarded Ad not available");
    Log::Info("AdsManager: Showing rewarded ad");
    ShowFullScreen(*rewardedAd, placement, "Rewarded ad", std::move(callback));
}

void AdsManager::ShowFullScreen(IFullScreenAd& unit, const std::string& placement, const std::string& kind,
                                AdCallback callback)
{
    // A second ad is refused here before it touches the pause of the first, whose end will clear
    // the flag.
    if (std::exchange(graphicsDisabled_, true)) {
        constexpr const char* refusal = "AdsManager graphics already disabled!";
        Log::Error(refusal);
        return Answer(callback, false, refusal);
    }
    auto pause = AdPause::DisableGraphicsBeforeShow();

    // Only the first result counts, also from a unit that answers and then throws.
    auto finish = [=, this, isOver = std::make_shared<bool>()](bool success, const std::string& text) {
        // The callback type copies this lambda, and the shared flag makes all copies count as one.
        if (std::exchange(*isOver, true)) return;
        Log::Info(Format("AdsManager: {0} finished: {1}", kind, success));
        ThreadUtil::CallLater(POST_AD_DELAY, [=, this] {
            pause.EnableGraphics();
            // Cleared before the answer, so that the callback may show the next ad at once.
            graphicsDisabled_ = false;
            Answer(callback, success, text);
        });
    };
    // The unit is held by reference, so it has to outlive the delay.
    ThreadUtil::CallLater(PRE_AD_DELAY, [&unit, placement, finish] {
        try {
            unit.Show(placement, finish);
        } catch (...) {
            Log::Exception();
            // Without this answer the app would stay paused after a unit that throws.
            finish(false, Describe(std::current_exception()));
        }
    });
}

void AdsManager::NotifyAdShow(const std::string& adType, const std::string& description)
{
    // A later ad of the same type replaces the earlier one.
    lastShownAdsByType_[adType] = description;
}

std::string AdsManager::DumpLastShownAds() const
{
    std::string text = "Last shown ads:";
    for (auto& [adType, description] : lastShownAdsByType_) text += "\n\n" + adType + ": " + description;
    return text;
}

}  // namespace lumidor
