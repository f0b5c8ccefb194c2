// Connects the services with the layers below and starts what watches the use of the app.
#pragma once

namespace lumidor {

// Once, before anything is shown: who tells what to whom.
void ConnectServices();
// Once the player has agreed: the trackers, and with them the usage session.
void StartTracking();

}  // namespace lumidor
