#include "services/services.h"

#include "foundation/thread_util.h"
#include "models/connect_models.h"
#include "models/container.h"
#include "models/rate_app.h"
#include "models/remote_config.h"
#include "platform/scene/app.h"
#include "services/cloud_services_wrapper.h"
#include "services/session_tracking.h"
#include "services/tracking.h"
#include "ui/toast_model.h"

namespace lumidor {
namespace {

class TellsPauses : public Component {
    void OnAppPause(bool paused) override { SharedTracking::TrackApplicationPause(paused); }
};

// How long the remote settings took to come, if they do.
Routine TellRemoteConfigDelayCo()
{
    constexpr double patience = 60;  // seconds
    co_await LumidorRemoteConfig::instance().WaitForInitializedCo(patience);
    auto& config = LumidorRemoteConfig::instance();
    if (config.initialized()) SharedTracking::TrackRemoteConfigDelay(config.initializationDelay());
}

}  // namespace

void ConnectServices()
{
    Container::RegisterSingleton<RateApp, LumidorRateApp>();
    ConnectModels();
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
    SharedTracking::Initialize({&SessionTracking::instance()});
    ThreadUtil::StartRoutine(TellRemoteConfigDelayCo());
}

}  // namespace lumidor
