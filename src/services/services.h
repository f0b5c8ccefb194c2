// Connects the services with the layers below and starts the usage tracking.
#pragma once

namespace lumidor {

struct ServiceSettings;

// Once, before anything is shown: wires up the callbacks.
void ConnectServices(const ServiceSettings& settings);
// Once the player has agreed: the trackers, and with them the usage session.
void StartTracking();

}  // namespace lumidor
