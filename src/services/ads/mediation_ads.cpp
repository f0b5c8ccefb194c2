/*
 * Loads and shows interstitials and rewarded ads through the mediation SDK; both kinds share one
 * base and differ by their Kind. Once the SDK is initialized, an AdsLoader decides when to load
 * and comes back through WillLoadAd and LoadAd. Show keeps the callback and starts the ad, and the
 * SDK's events, through HandleEvent, inform the loader and finally fire the callback. A set
 * callback_ means that an ad is pending, and no load starts meanwhile.
 */
#include "services/ads/mediation_ads.h"

#include "platform/base/clock.h"
#include "services/ads/ads_manager.h"

namespace lumidor {
namespace {

constexpr double initialLoadDelay = 5, pauseWatchdogDuration = 5;

}  // namespace

MediationInterstitial::MediationInterstitial()
    : MediationAdBase({AdFormat::Interstitial, "interstitial", "MediationInterstitial", "Interstitial",
                       adUnitsByPlacement, AdsManager::instance().disableBannersAndInterstitials})
{}

void MediationInterstitial::TrackNotReady(const std::string& placement)
{
    Log::Info("MediationInterstitial not ready for " + placement);
}

MediationRewardedAd::MediationRewardedAd()
    : MediationAdBase({AdFormat::Rewarded, "rewarded", "MediationRewarded", "RewardedAd", adUnitsByPlacement,
                       AdsManager::instance().disableRewardedAds})
{}

MediationAdBase::MediationAdBase(const Kind& kind) : kind_(kind)
{
    // An SDK has to be set before this object is made. The listener keeps a bare pointer to the
    // object, so the object has to stay for as long as events may come. Events of other formats
    // arrive here too and are dropped.
    mediation_.sdk->onEvent.Add([this](AdEvent event, const AdInfo& ad) {
        if (ad.format == kind_.format) HandleEvent(event, ad);
    });
}

void MediationAdBase::Initialize()
{
    mediation_.Initialize([this] {
        // Until this runs, Show answers false. The last argument lets loads run in the background,
        // so this loader's blocksLoading stays false.
        adsLoader_.emplace(MediationWrapper::TRACKING_NETWORK, kind_.adType, *this, initialLoadDelay, true);
    });
}

// --- loading ----------------------------------------------------------------------------------------

bool MediationAdBase::IsReady(const std::string& placement) const
{
    // An unknown placement throws here, while one with an empty ad unit is just not ready.
    auto& adUnitId = kind_.adUnitsByPlacement.at(placement);
    return !adUnitId.empty() && mediation_.sdk->IsReady(adUnitId);
}

std::optional<std::string> MediationAdBase::PlacementToLoad() const
{
    if (callback_) return {};
    for (auto& [placement, adUnitId] : kind_.adUnitsByPlacement)
        if (!adUnitId.empty() && !IsReady(placement)) return placement;
    return {};
}

bool MediationAdBase::WillLoadAd()
{
    return !kind_.isDisabled && PlacementToLoad();
}

std::optional<std::string> MediationAdBase::LoadAd()
{
    // Asked again, because an ad may have become ready or been shown since WillLoadAd, during the
    // connection check.
    auto placement = PlacementToLoad();
    if (!placement) return {};
    mediation_.UpdateVolume();
    mediation_.UpdateUserConsent();
    mediation_.sdk->Load(kind_.format, kind_.adUnitsByPlacement.at(*placement));
    return placement;
}

// --- showing ----------------------------------------------------------------------------------------

void MediationAdBase::Show(const std::string& placement, AdCallback callback)
{
    if (callback_)
        Log::Error(Format("{0}: callback still set. last call to Show was {1} seconds ago", kind_.logName,
                          Clock::Real() - showAt_));
    showAt_ = Clock::Real();
    rewardReceived_ = false;
    // Stays empty until the checks are passed, so that an early refusal leaves no pending
    // callback.
    callback_ = nullptr;
    if (!adsLoader_) return callback(false, {});

    auto& adUnitId = kind_.adUnitsByPlacement.at(placement);
    if (!IsReady(placement)) {
        Log::Info(Format("{0} No ad {1} for {2}", kind_.logName,
                         adUnitId.empty() ? "configured" : "available", placement));
        return callback(false, {});
    }
    mediation_.UpdateVolume();
    // Has to come before the SDK's Show, as the loader measures the opening delay from here.
    adsLoader_->NotifyAdShow();
    if (auto info = loadedAdInfosByPlacement_.find(placement); info != loadedAdInfosByPlacement_.end())
        AdsManager::instance().NotifyAdShow(kind_.shownAs, info->second);
    else if (kind_.format == AdFormat::Interstitial)
        Log::Error("MediationInterstitial.Show - loadedAdInfosByPlacement missing item for placement:'" +
                   placement + "'");

    // Set before the SDK is called, so that an event during Show finds it.
    callback_ = std::move(callback);
    mediation_.StartApplicationPauseWatchdog(pauseWatchdogDuration, std::string("Show") + kind_.shownAs);
    try {
        mediation_.sdk->Show(kind_.format, adUnitId);
    } catch (...) {
        // A callback that stayed pending would stop all further loads.
        callback_ = nullptr;
        mediation_.StopApplicationPauseWatchdog();
        // AdsManager catches this and answers its caller with a failure.
        throw;
    }
}

void MediationAdBase::FireCallback(bool success)
{
    if (!callback_) return Log::Error("MediationAdBase callback already fired!");
    // Cleared before the call, so that the callback may start another Show and a second event
    // can't answer twice.
    std::exchange(callback_, nullptr)(success, {});
}

// --- the SDK's events -------------------------------------------------------------------------------

std::optional<std::string> MediationAdBase::GetPlacement(const std::string& adUnitId) const
{
    for (auto& [placement, id] : kind_.adUnitsByPlacement)
        if (id == adUnitId) return placement;
    return {};
}

void MediationAdBase::HandleEvent(AdEvent event, const AdInfo& ad)
{
    std::string name = Format("{0} On{1}{2}Event", kind_.logName, kind_.format, event);
    Log::Info(name + " " + ad.adUnitId + (ad.error.empty() ? "" : " '" + ad.error + "'"));
    auto placement = GetPlacement(ad.adUnitId);
    if (!placement || !adsLoader_) {
        Log::Warning("Cannot find placement for sender!");
        if (event == AdEvent::Hidden)
            Log::Error(Format("{0} failed to find {1}", kind_.logName, kind_.adType));
        // The ad is over even if its placement is unknown, and a callback left pending would keep
        // the app paused and stop further loads.
        if (event == AdEvent::Hidden || event == AdEvent::AdFailedToDisplay) FireCallback(false);
        return;
    }

    switch (event) {
        case AdEvent::Loaded:
            loadedAdInfosByPlacement_[*placement] = ad.networkName + " id: " + ad.creativeId;
            Log::Info(name + " ad info: " + loadedAdInfosByPlacement_[*placement]);
            return adsLoader_->NotifyAdLoaded(*placement, ad.time);
        case AdEvent::LoadFailed: return adsLoader_->NotifyAdFailedToLoad(*placement, ad.time, ad.error);
        case AdEvent::Displayed: return adsLoader_->NotifyAdOpening(*placement, ad.time);
        // Only noted; the answer waits until the ad is closed.
        case AdEvent::AdReceivedReward: rewardReceived_ = true; return;
        case AdEvent::Hidden:
            adsLoader_->NotifyAdImpression(*placement, ad.time);
            // A closed interstitial is a success in itself, a rewarded ad only if the reward came
            // before: a video closed without one gives false.
            return FireCallback(kind_.format == AdFormat::Interstitial || rewardReceived_);
        case AdEvent::AdFailedToDisplay:
            mediation_.StopApplicationPauseWatchdog();
            adsLoader_->NotifyAdShowFailed(*placement, ad.error);
            return FireCallback(false);
        case AdEvent::Clicked:
        case AdEvent::AdRevenuePaid:
        case AdEvent::AdReviewCreativeIdGenerated: return;
    }
}

}  // namespace lumidor
