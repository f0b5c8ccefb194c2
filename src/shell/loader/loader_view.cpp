/*
 * Runs the start-up as one long routine, LoadCo, which awaits consent, services, ads and scenes in
 * turn and calls the app's virtual steps in between. A second routine, held in slowness_, shows
 * the logo and then the bar if that takes long, and LoadCo stops it when it is no longer wanted.
 * Waits for remote settings, the country and the ad provider have time limits, so a silent service
 * delays the start but does not block it. After the start, the cover methods remain in use, with
 * queued fades running one after another.
 */
#include "shell/loader/loader_view.h"

#include "foundation/application_util.h"
#include "foundation/log/log.h"
#include "foundation/scene_util.h"
#include "foundation/text/format.h"
#include "foundation/text/texts.h"
#include "foundation/thread_util.h"
#include "models/remote_config.h"
#include "models/routine_queue.h"
#include "models/user.h"
#include "models/watchdog.h"
#include "platform/base/clock.h"
#include "platform/draw/canvas.h"
#include "platform/os/system.h"
#include "services/ads/ads_manager.h"
#include "services/ads/mediation_wrapper.h"
#include "services/cloud_services_wrapper.h"
#include "services/consent/consent_manager.h"
#include "services/reminders/local_notifications.h"
#include "services/tracking.h"
#include "shell/loader/loader_progress_bar.h"
#include "shell/loader/scene_loader.h"
#include "ui/localization.h"

namespace lumidor {
namespace {

// A quick start shows only the background. Seconds until a slow one shows the logo, and then a bar.
constexpr double untilLogo = 0.4, untilBar = 0.6;
// The longest waits for services, in seconds.
constexpr double forRemoteConfig = 10, forRemoteConfigOffline = 5, forCountry = 10, forAdProvider = 12;

// Ads crash the app on these.
bool IsExcludedDevice()
{
    std::string model = ToLowerSafe(System().model);
    auto has = [&](const char* number) { return model.find(number) != std::string::npos; };
    return model.starts_with("vivo") && (has("1904") || has("1906") || has("2026"));
}

}  // namespace

// The order matters: the singletons come first, since later steps fetch services through
// instance(), and the log is initialized before the first LogTime.
void LoaderView::Begin()
{
    RegisterSingletons();
    NoteTime("reg_singletons");
    Log::Initialize();
    LogTime("Start");
    CloudServicesWrapper::instance().EarlyInitializeLog();
    NoteTime("services_early_init");
    ThreadUtil::Initialize();
    ApplyLanguage();
    NoteTime("start");
}

void LoaderView::OnStart()
{
    // Started first, so that slowness_ already holds the routine when LoadCo stops it.
    slowness_ = StartRoutine(ShowLoadingScreenIfSlowCo());
    StartRoutine(LoadCo());
}

Routine LoaderView::ShowLoadingScreenIfSlowCo()
{
    // The waits add up: the logo comes after 0.4 seconds, the bar after 1.0. If LoadCo stops the
    // routine during a wait, what has not appeared by then stays hidden.
    co_await RealSeconds(untilLogo);
    loadingScreen_->SetActive(true);
    co_await RealSeconds(untilBar);
    progressBar_->object.SetActive(shouldUseProgressBar_);
}

void LoaderView::LogTime(const std::string& checkpoint) const
{
    Log::Info("LoaderView: " + checkpoint);
}

void LoaderView::UpdateProgressBar(float progress)
{
    // The bar may still be hidden; it keeps the target and follows it once activated. Steps must
    // pass rising values, since one below the shown value is ignored.
    progressBar_->SetProgress(progress, LocalizedString("Loading").GetLocalized());
}

// Where no service is set up, only the loading of the scenes takes a frame.
Routine LoaderView::LoadCo()
{
    UpdateProgressBar(0.1f);
    SceneLoader::instance->Initialize();
    LogTime("SceneLoader initialized");
    NoteTime("scene_loader");
    co_await InitializeBeforeConsentCo();
    NoteTime("init_before_consent");
    UpdateProgressBar(0.15f);

    // Kept in a local because it is needed again after the tracking question, to report the start
    // consent at a first start only.
    bool isFirstStart = asksForStartConsent && !User::instance().startConsentGiven();
    if (isFirstStart) co_await AskForStartConsentCo();
    // The false leaves the wait for the player out of the stored times, which the startup report
    // adds up.
    NoteTime("consent_popup", false);
    // Not awaited: a lookup runs beside the next steps, and AskForTargetedAdsCo is the first to
    // need its answer.
    DetectCountry();
    NoteTime("detect_country_code");
    UpdateProgressBar(0.35f);

    // Guarded, like the permission request below, so that a throw does not end the start-up.
    Guarded("InitializeTracking", [this] { InitializeTracking(); });
    NoteTime("init_tracking");
    Guarded("AskForPermission", [] { LocalNotificationsManager::instance().AskForPermission(); });
    LogTime("LocalNotificationsManager asked for permission");
    NoteTime("request_local_notif_permission", false);
    co_await InitializeCloudServicesCo();
    UpdateProgressBar(0.4f);
    LogTime("CloudServices initialization ended");
    NoteTime("init_cloud_services");
    ANRWatcher::instance().Initialize();

    co_await ShowCMPIfRequiredCo();
    UpdateProgressBar(0.5f);
    LogTime("Consent initialization ended");
    NoteTime("consent_done");
    co_await RequestTrackingAuthorizationCo();
    UpdateProgressBar(0.65f);
    if (isFirstStart) SharedTracking::TrackStartConsent(trackingAuthorized_);
    NoteTime("track_start_consent");
    co_await AskForTargetedAdsCo();
    NoteTime("wait_for_country_code");
    co_await StartAdsCo();
    NoteTime("init_ads");

    co_await LoadScenesCo();
    co_await WaitForMainViewCo();
    LogTime("MainView ready");
    NoteTime("wait_main_view");
    // Stopped before the check, or the bar could still appear while the start is ending. A bar
    // that never came is not run to 100 %, which spares a quick start those frames.
    slowness_.Stop();
    if (progressBar_->object.IsActive()) co_await progressBar_->SetCompleteProgress();
    LogTime("Before Cover FadOut");
    // Only queues the fade; the steps below do not wait for it.
    FadeOutCover();
    LogTime("Before LoaderProgressBar disable");
    progressBar_->object.SetActive(false);
    LogTime("Before OnLoadCoComplete");
    OnLoadCoComplete();
    LogTime("LoadCo finished");
}

Routine LoaderView::AskForStartConsentCo()
{
    slowness_.Stop();  // waiting for the player is not loading time
    co_await OpenAndWaitForConsentPopupCo();
    // Begins anew, so the logo's 0.4 seconds count from the player's answer.
    slowness_ = StartRoutine(ShowLoadingScreenIfSlowCo());
    UpdateProgressBar(0.3f);
    User::instance().AppInstalled();
}

// Without a lookup service, the system's locale decides.
void LoaderView::DetectCountry()
{
    countryLookupStartedAt_ = Clock::Real();
    if (ApplicationUtil::countryUrl.empty()) {
        countryCode_ = System().country;
        return;
    }
    // The answer may come when this view is gone, hence the check of the Ref. An empty code is an
    // answer as well and ends the wait in AskForTargetedAdsCo.
    ApplicationUtil::DetectCountryCode([self = Ref(*this)](const std::string& code) {
        if (self) self->countryCode_ = code;
    });
}

Routine LoaderView::InitializeCloudServicesCo()
{
    auto& remote = LumidorRemoteConfig::instance();
    if (!Guarded("RemoteConfig", [&] { remote.Initialize(); })) co_return;
    // Success, failure and a retry all end the wait. Otherwise the start goes on after 10 seconds,
    // or after 5 without a network.
    auto isSettled = [&remote] {
        return remote.initialized() || remote.retryingInitialize() || remote.failed();
    };
    if (!isSettled())
        co_await Until(isSettled, IsNetworkReachable() ? forRemoteConfig : forRemoteConfigOffline);
    if (remote.failed())
        LogTime("Failed wating for CloudServices/RemoteConfig");
    else if (remote.initialized())
        LogTime("CloudServices/RemoteConfig ready");
    else if (remote.retryingInitialize())
        LogTime("CloudServices/RemoteConfig retrying - stop waiting");
    else
        LogTime("CloudServices/RemoteConfig waiting timeout");
}

Routine LoaderView::ShowCMPIfRequiredCo()
{
    auto& consent = ConsentManager::instance();
    LogTime("Showing consent");
    Routine asking = consent.ShowOnStartCo([this](const char* key) { NoteTime(key); });
    co_await std::move(asking);
    LogTime("Consent finished");
    canRequestAds_ = consent.canRequestAds();
    LogTime(Format("Consent canRequestAds: {0}", canRequestAds_));
}

Routine LoaderView::RequestTrackingAuthorizationCo()
{
    bool mayAsk = IABTCFUtil::hasConsentsOrNotSet({IABTCFUtil::SELECT_BASIC_ADS,
                                                   IABTCFUtil::CREATE_PERSONALIZED_ADS_PROFILE,
                                                   IABTCFUtil::SELECT_PERSONALIZED_ADS});
    // When the question is skipped, trackingAuthorized_ keeps its false, and a first start reports
    // that.
    if (!mayAsk) {
        LogTime("GDPR consent not given: Skip requesting ATT");
        co_return;
    }
    LogTime("Requesting ATT");
    co_await TrackingPrivacy::instance().RequestTrackingAuthorizationCo();
    trackingAuthorized_ = TrackingPrivacy::instance().trackingAuthorized;
    LogTime(Format("trackingAuthorized={0}", trackingAuthorized_));
    NoteTime("tracking_auth", false);
}

// Where no consent form applies, three countries want the player asked; elsewhere the answer is yes.
Routine LoaderView::AskForTargetedAdsCo()
{
    auto& user = User::instance();
    bool consentNotRequired = ConsentManager::instance().consentNotRequired();
    LogTime(Format("Consent consentNotRequired={0}, user.targetedAds={1}", consentNotRequired,
                   user.targetedAds ? Format("{0}", *user.targetedAds) : ""));
    // A stored no is an answer too: the optional tests true for it, and the player is not asked
    // again.
    if (!AdsManager::HasProvider() || !consentNotRequired || user.targetedAds) co_return;
    // The limit counts from the start of the lookup: if the steps since then took 7 seconds, at
    // most 3 more are spent here. An empty optional equals none of the codes below, so a timeout
    // is treated like any other country.
    co_await Until([this] { return countryCode_ || Clock::Real() - countryLookupStartedAt_ >= forCountry; });
    if (countryCode_ != "BR" && countryCode_ != "CA" && countryCode_ != "CH") {
        user.targetedAds = true;
        user.Save();
        co_return;
    }
    co_await OpenAndWaitForTargetedAdsPopupCo();
    if (!user.targetedAds)
        Log::Error("LumidorLoaderView does not set User.targetedAds in OpenAndWaitForTargetedAdsPopupCo");
    SharedTracking::TrackTargetedAdsOnInstall(user.targetedAds.value_or(false));
}

Routine LoaderView::StartAdsCo()
{
    if (!canRequestAds_) Log::Info("User did not consent to showing ads - Ads disabled!");
    if (!AdsManager::HasProvider()) co_return;
    // In parallel, the scenes load while the ad provider may still be starting; otherwise they
    // wait for it.
    if (InitializeAdsInParallel())
        StartRoutine(InitializeAdsCo());
    else
        co_await InitializeAdsCo();
    LogTime("Ads initialization ended");
}

Routine LoaderView::InitializeAdsCo()
{
    AdsManager::instance().volume = GetInitialAdsVolume();
    InitializeAdPlacements();
    if (IsExcludedDevice()) adNoInitReason_ = "vivo";
    // Replaces the first reason, so a device that meets both conditions is reported as "ram".
    if (System().memoryMegabytes < GetMinimumRAMToLoadAds()) adNoInitReason_ = "ram";
    if (!adNoInitReason_.empty()) {
        LogTime("Mediation init not allowed");
        co_return;
    }

    LogTime("Initialize Mediation");
    auto& mediation = MediationWrapper::instance();
    // May be called after the wait below has run out; the ads manager is then initialized late,
    // while the start has gone on.
    auto initializeFacade = [this] {
        LogTime("Mediation init ok, calling InitializeAdsManager");
        AdsManager::instance().Initialize(AdsManager::Provider::Mediation);
        adsInitialized_ = true;
    };
    if (Guarded("Initialize Mediation", [&] { mediation.Initialize(initializeFacade); }))
        co_await Until([this, &mediation] { return adsInitialized_ || mediation.retryingInitialize(); },
                       forAdProvider);
    else
        adNoInitReason_ = "fail";
    if (!adsInitialized_) Log::Warning("LoaderView: Mediation not initialized in time!");
}

Routine LoaderView::LoadScenesCo()
{
    UpdateProgressBar(0.9f);
    NoteTime("scene_loader_load");
    co_await SceneLoader::instance->LoadCo();
    UpdateProgressBar(0.95f);
    LogTime("Initial scenes loaded");
    NoteTime("scene_loader_load_wait");
}

// --- the cover --------------------------------------------------------------------------------------

Routine LoaderView::FadeInCoverCo()
{
    ShowCover(true);
    co_await CrossFadeAlphaCo(loaderCover_, 0, 1, fadeDuration);
}

Routine LoaderView::FadeOutCoverCo()
{
    // Switched off before the fade rather than after it, so the cover does not hold up touches for
    // the whole fadeDuration.
    loaderCoverCanvasGroup_->touchable = false;
    co_await CrossFadeAlphaCo(loaderCover_, 1, 0, fadeDuration);
    ShowCover(false);
}

void LoaderView::FadeInCover()
{
    fades_->QueueRoutine(FadeInCoverCo());
}

void LoaderView::FadeOutCover()
{
    fades_->QueueRoutine(FadeOutCoverCo());
}

void LoaderView::ShowCover(bool visible)
{
    // A fade still running would go on changing the alpha set below, so it is ended first. The
    // alpha is set before the cover is activated again, or it could appear for a moment with the
    // old one.
    loaderCover_->SetActive(false);  // ends a fade
    loaderCoverCanvasGroup_->touchable = visible;
    loaderCoverCanvasGroup_->alpha = visible ? 1 : 0;
    loaderCover_->SetActive(visible);
}

}  // namespace lumidor
