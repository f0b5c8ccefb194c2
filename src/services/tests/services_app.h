// An app with the dispatcher and a network, and a list of the events that were raised.
#pragma once
#include "foundation/thread_util.h"
#include "models/tests/models_test.h"
#include "platform/app/app.h"
#include "platform/os/system.h"
#include "services/events/event_records.h"
#include "services/tracking.h"

namespace lumidor {

struct ServicesApp : ModelsTest {
    ServicesApp()
    {
        ThreadUtil::Initialize();
        SetNetworkReachable(true);
        app.RunFrame();
        RecordAllEvents([this](const std::string& action, const Json&) {
            actions.push_back(action);
            times[action].push_back(Clock::Real());
        });
    }
    ~ServicesApp() override { SetNetworkReachable({}); }

    std::vector<std::string> actions;
    std::map<std::string, std::vector<double>> times;  // by action
    App app;
};

}  // namespace lumidor
