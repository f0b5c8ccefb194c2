// Connects the services with the layers below and starts what watches the use of the app.
#pragma once

namespace lumidor {

struct ServiceSettings;

// Once, before anything is shown: who tells what to whom.
void ConnectServices(const ServiceSettings& settings);
// Once the player has agreed: the trackers, and with them the usage session.
void StartTracking();

}  // namespace lumidor
