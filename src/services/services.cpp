/*
 * Fills in the callbacks and SDKs that the lower layers leave open, and later starts the trackers.
 * ConnectServices has to run first, because it stores the settings that StartTracking and the ping
 * callback read again. The callbacks look up their singletons when they are called, so they see
 * the state of that moment rather than that of the wiring.
 */
#include "services/services.h"

#include "foundation/application_util.h"
#include "foundation/thread_util.h"
#include "models/connect_models.h"
#include "models/container.h"
#include "models/rate_app.h"
#include "models/remote_config.h"
#include "platform/app/app.h"
#include "platform/base/clock.h"
#include "platform/os/system.h"
#include "services/ads/ads_manager.h"
#include "services/ads/mediation_wrapper.h"
#include "services/ads/test_ads.h"
#include "services/cloud_services_wrapper.h"
#include "services/consent/plain_consent.h"
#include "services/events/http_event_tracking.h"
#include "services/service_settings.h"
#include "services/session_tracking.h"
#include "services/tracking.h"
#include "ui/toast_model.h"

namespace lumidor {
namespace {

// Joins the scene only in StartTracking, so pauses before the player's agreement aren't passed on.
class TellsPauses : public Component {
    void OnAppPause(bool paused) override { SharedTracking::TrackApplicationPause(paused); }
};

// Scripted runs are offline, unless they were given services to talk to.
class OnlineInScripts : public Component {
public:
    OnlineInScripts() { SetNetworkReachable(true); }
    ~OnlineInScripts() override { SetNetworkReachable({}); }
};

void ConnectAddresses(const ServiceSettings& settings)
{
    ApplicationUtil::countryUrl = settings.country;
    ApplicationUtil::storePage = settings.storePage;
    // Evaluated at each call, because the remote settings may come later. Their address wins only
    // if this run names a remote configuration and the address isn't empty; otherwise the one from
    // the settings file is used.
    ApplicationUtil::pingUrl = [] {
        auto& own = ServiceSettings::Current();
        auto& remote = LumidorRemoteConfig::instance().pingUrl;
        return own.remoteConfig.empty() || remote.empty() ? own.ping : remote;
    };
    // A clock set by hand marks a scripted run. It counts as online only if some setting really
    // needs the network.
    if (settings.UsesTheNetwork() && Clock::IsSetByHand())
        App::Current().Scene().Add("Online").With<OnlineInScripts>();
}

void ConnectAds(const ServiceSettings& settings)
{
    if (settings.testAds) {
        MediationWrapper::instance().sdk = std::make_unique<TestMediationSdk>();
        MediationBiddingWrapper::instance().sdk = std::make_unique<TestBiddingSdk>();
    }
    if (settings.consentRequired) ConsentManager::instance().sdk = std::make_unique<PlainConsent>();
    // Without an SDK the answer is false. It is asked at call time, so an SDK that is set later
    // counts too.
    LumidorRemoteConfig::isTablet = [] {
        auto& sdk = MediationWrapper::instance().sdk;
        return sdk && sdk->IsTablet();
    };
    RateApp::releaseHeldAds = [] { AdsManager::instance().disableBannersAndInterstitials = false; };
}

// How long the remote settings took to come, if they do.
Routine TrackInitializationDelay()
{
    constexpr double patience = 60;  // seconds
    // Returns after the time limit as well; where the settings haven't come by then, no delay is
    // tracked.
    co_await LumidorRemoteConfig::instance().WaitForInitializedCo(patience);
    auto& config = LumidorRemoteConfig::instance();
    if (config.initialized()) SharedTracking::TrackRemoteConfigDelay(config.initializationDelay());
}

}  // namespace

void ConnectServices(const ServiceSettings& settings)
{
    // Stored as a copy before the rest, since the callbacks outlive this call and can't rely on
    // the parameter.
    ServiceSettings::Current() = settings;
    Container::RegisterSingleton<RateApp, LumidorRateApp>();
    ConnectModels();
    ConnectAddresses(settings);
    ConnectAds(settings);
    // The receiver gets a null pointer if the services can't be made ready. It is captured by
    // value because the answer may come after this function has returned.
    LumidorRemoteConfig::cloudServices = [](auto use) {
        CloudServicesWrapper::instance().Initialize(
            [use](bool ready) { use(ready ? &CloudServicesWrapper::instance().Services() : nullptr); });
    };
    RateApp::currentSession = [] { return SessionTracking::instance().sessionsCount(); };
    RateApp::activateNoAdsInSession = [] { SessionTracking::instance().ActivateNoAdsInSession(); };
    ToastModel::trackToastShow = SharedTracking::TrackToastShow;
}

void StartTracking()
{
    App::Current().Scene().Add("Services").With<TellsPauses>();
    std::vector<ITracking*> trackers;  // the first must get the second's session-start event
    if (ServiceSettings::Current().SendsEvents())
        trackers.push_back(&Container::GetInstance<LumidorHttpEventTracking>());
    // SessionTracking may send the session-start event from within its own Initialize, so it goes
    // last, behind the tracker that is to receive it.
    trackers.push_back(&SessionTracking::instance());
    SharedTracking::Initialize(trackers);
    // Runs on its own, so the start doesn't wait for the remote settings.
    ThreadUtil::StartRoutine(TrackInitializationDelay());
}

}  // namespace lumidor
