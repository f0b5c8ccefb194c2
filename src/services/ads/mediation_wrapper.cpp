/*
 * Brings the ad provider up through a chain of states: cloud services, a connection check, then
 * the SDK itself, with a retry loop while offline. Each asynchronous answer must first win its
 * state transition, so a late or repeated one changes nothing. Callers of Initialize queue in
 * onReady_ and are released together once the SDK reports success. From then on the wrapper passes
 * consent and mute to the SDK and its revenue events to the cloud services' log.
 */
#include "services/ads/mediation_wrapper.h"

#include "foundation/application_util.h"
#include "foundation/text/text_forms.h"
#include "foundation/thread_util.h"
#include "models/container.h"
#include "models/user.h"
#include "services/ads/ads_manager.h"
#include "services/ads/mediation_ads.h"
#include "services/ads/mediation_banner.h"
#include "services/cloud_services_wrapper.h"
#include "services/consent/consent_manager.h"
#include "services/tracking.h"

namespace lumidor {
namespace {

constexpr double offlineRetryInterval = 10;
constexpr float muteBelowVolume = 0.1f;

void ReportRevenue(AdEvent event, const AdInfo& ad)
{
    // The handler is added to the event that carries all kinds of ad events, so the others are
    // dropped here.
    if (event != AdEvent::AdRevenuePaid) return;
    Json parameters;
    parameters.Set("ad_platform", "Mediation")
        .Set("ad_source", ad.networkName)
        .Set("ad_unit_name", ad.adUnitId)
        .Set("ad_format", EnumName(ad.format))
        .Set("value", ad.revenue)
        .Set("currency", "USD");
    CloudServicesWrapper::instance().Services().LogEvent("ad_impression", parameters);
}

}  // namespace

MediationBiddingWrapper& MediationBiddingWrapper::instance()
{
    return Container::GetInstance<MediationBiddingWrapper>();
}

void MediationBiddingWrapper::Initialize()
{
    // An absent SDK is no error and leaves the flag unset.
    if (!sdk) return;
    // The flag is set before the app id is checked, so a call that fails for want of an id still
    // counts as the one allowed call.
    if (std::exchange(initialized_, true)) throw std::logic_error("Already initialized!");
    if (appId.empty()) throw std::logic_error("appId is not configured!");
    if (Guarded("MediationBiddingWrapper", [this] { sdk->Initialize(appId); }))
        Log::Info("MediationBiddingWrapper initialized");
}

// --- starting ---------------------------------------------------------------------------------------

MediationWrapper& MediationWrapper::instance()
{
    return Container::GetInstance<MediationWrapper>();
}

void MediationWrapper::Initialize(std::function<void()> callback)
{
    if (ready()) return void(Guarded("MediationWrapper", callback));
    onReady_.Add(std::move(callback));
    // Only the first caller starts the chain. Later ones just join the queue, even after a failed
    // start, as no transition leads back to Blank.
    if (!stateMachine_.IsIn(State::Blank)) return;
    stateMachine_.Transition(State::Blank, State::WaitForCloudServices);
    // Reached once, by the first caller, so the handler isn't added twice. A pause is the sign the
    // watchdog waits for.
    SharedTracking::instance().OnAppPauseChange.Add([this](bool paused) {
        if (paused) StopApplicationPauseWatchdog();
    });
    Guarded("MediationWrapper", [this] {
        // The result is ignored: ads go on starting even if the cloud services report failure.
        CloudServicesWrapper::instance().Initialize([this](bool) { InitializeOnCloudServicesReady(); });
    });
}

void MediationWrapper::InitializeOnCloudServicesReady()
{
    if (stateMachine_.Transition(State::WaitForCloudServices, State::WaitForOnline))
        ApplicationUtil::CheckInternetConnection([this](bool connected) { InitializeWhenOnline(connected); });
}

void MediationWrapper::InitializeWhenOnline(bool connected)
{
    // Leaving WaitForOnline in either direction means that a second answer to the same check is
    // dropped.
    if (!stateMachine_.Transition(State::WaitForOnline,
                                  connected ? State::WaitForMediation : State::WaitForOnlineRetry))
        return;
    if (connected) return void(Guarded("MediationWrapper", [this] { InitializeSdk(); }));

    if (!std::exchange(loggedNoInternetAlready_, true))
        Log::Info(
            "MediationWrapper - will skip initializing now as offline, and then re-check offline status "
            "every 10 seconds....");
    // The retry first returns to WaitForOnline, because InitializeWhenOnline accepts its answer
    // only in that state. If still offline, it arranges the next wait, so checks come at least 10
    // seconds apart.
    ThreadUtil::CallLater(offlineRetryInterval, [this] {
        ApplicationUtil::CheckInternetConnection([this](bool connectedNow) {
            if (stateMachine_.Transition(State::WaitForOnlineRetry, State::WaitForOnline))
                InitializeWhenOnline(connectedNow);
        });
    });
}

void MediationWrapper::InitializeSdk()
{
    if (!sdk) throw std::logic_error("There is no ad provider");
    // Comes before the mediation SDK: if this throws, sdk->Initialize is not reached and the state
    // stays WaitForMediation.
    MediationBiddingWrapper::instance().Initialize();
    InitMediationAdaptersBlacklist();
    std::vector<std::string> adUnitIds;
    // The three tables must be filled by now, as the SDK gets their ids only here.
    for (auto* table : {&MediationBanner::adUnitsByPlacement, &MediationInterstitial::adUnitsByPlacement,
                        &MediationRewardedAd::adUnitsByPlacement})
        for (auto& [placement, id] : *table) adUnitIds.push_back(id);
    Log::Info("MediationWrapper: ad units " + Join(adUnitIds));
    sdk->Initialize(adUnitIds, [this](bool success) {
        ThreadUtil::RunOnMainThread([this, success] { OnSdkInitialized(success); });
    });
}

std::optional<int> MediationWrapper::BlacklistedPartner(int apiLevel)
{
    // API level 22 gives partner 1 and 29 gives partner 2, while 23, 28 and 30 give none.
    if (apiLevel < 23) return 1;
    if (apiLevel == 29) return 2;
    return {};
}

void MediationWrapper::InitMediationAdaptersBlacklist()
{
    auto partner = BlacklistedPartner(ApplicationUtil::GetAndroidSDKVersion());
    if (!partner) return Log::Info("MediationWrapper: No blacklisted mediation adapters");
    std::string adapter = sdk->AdapterClassName(*partner);
    sdk->SetExtraParameter("x4R1e", adapter);
    Log::Info("MediationWrapper: Blacklisted mediation adapters: " + adapter);
}

void MediationWrapper::OnSdkInitialized(bool success)
{
    // The state stays WaitForMediation, so the queued callbacks are kept but not called, and
    // nothing here tries again.
    if (!success) return Log::Error("MediationWrapper failed to initialize");
    if (!stateMachine_.Transition(State::WaitForMediation, State::Ready)) return;
    // Mute and consent reach the SDK before the callbacks, which may start loading ads at once.
    UpdateVolume();
    UpdateUserConsent();
    sdk->SetExtraParameter("lock_current_orientation", "true");
    sdk->SetExtraParameter("enable_autorotate_crash_fix", "true");
    sdk->onEvent.Add(ReportRevenue);
    TriggerReady();
}

void MediationWrapper::TriggerReady()
{
    // The state is already Ready, so a callback that calls Initialize again is served directly and
    // doesn't join the queue being run.
    onReady_();
    onReady_.Clear();
}

// --- what all units share ---------------------------------------------------------------------------

// Where a consent form applies, the SDK reads the answers to it by itself.
void MediationWrapper::UpdateUserConsent()
{
    // A user who hasn't answered counts as refusing. The first call still passes that on, because
    // an empty targetedAds_ equals neither true nor false.
    bool consent = User::instance().targetedAds.value_or(false);
    if (ConsentManager::instance().privacyOptionsConfigureable() || targetedAds_ == consent) return;
    targetedAds_ = consent;
    sdk->SetHasUserConsent(consent);
    Log::Info(Format("Mediation user consent: {0}", consent));
}

void MediationWrapper::UpdateVolume()
{
    Guarded("MediationWrapper.UpdateVolume", [this] {
        // A volume of 0.05 mutes and 0.5 does not. The SDK is told only when its own state
        // differs.
        bool muted = AdsManager::instance().volume < muteBelowVolume;
        if (muted == sdk->IsMuted()) return;
        sdk->SetMuted(muted);
        Log::Info(Format("MediationWrapper.UpdateVolume - set sound muted to {0}", muted));
    });
}

void MediationWrapper::StartApplicationPauseWatchdog(double duration, const std::string& reason)
{
    // There is one watchdog at a time: a new one replaces the old, whose reason is then no longer
    // reported.
    if (waitForApplicationPauseRoutine_.IsRunning())
        Log::Error("MediationWrapper Already waiting for application pause when trying to wait for " +
                   reason);
    StopApplicationPauseWatchdog();
    // The reason is copied into the closure, since the caller's string may be gone when the time
    // is up.
    waitForApplicationPauseRoutine_ = ThreadUtil::StartRoutine(ThreadUtil::CallLaterCo(duration, [=] {
        Log::Error(Format("MediationWrapper application pause for {0} did not happen after {1:0.0}s", reason,
                          duration));
    }));
}

void MediationWrapper::StopApplicationPauseWatchdog()
{
    waitForApplicationPauseRoutine_.Stop();
}

}  // namespace lumidor
