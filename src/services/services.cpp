#include "services/services.h"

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
    SharedTracking::Initialize({[] { SessionTracking::instance().Start(); }});
}

}  // namespace lumidor
