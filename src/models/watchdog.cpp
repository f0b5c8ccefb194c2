/*
 * Starts the platform's watchdog with the values of the remote config, if both the config and the
 * device allow it. Initialize decides this once and notes the result in running_, which the other
 * methods go by.
 */
#include "models/watchdog.h"

#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "models/container.h"
#include "models/remote_config.h"

namespace lumidor {
namespace {

constexpr int DEFAULT_DELAY_BETWEEN_RESTARTS = 300;

}  // namespace

ANRWatcher& ANRWatcher::instance()
{
    return Container::GetInstance<ANRWatcher>();
}

void ANRWatcher::Initialize()
{
    // The flag is set before the checks below, so a call that ends at a timeout of 0 uses up the
    // one attempt too.
    if (std::exchange(initialized_, true)) return Log::Error("ANRWatcher: Already initialized");
    auto& config = LumidorRemoteConfig::instance();
    if (config.anrWatcherTimeout == 0) return Log::Info("ANRWatcher: Not running as timeout is 0");
    if (!watchdog) return Log::Info("ANRWatcher: There is none on this device");
    int delay = config.anrWatcherDelayBetweenRestarts;
    // A timeout of 10 with a delay of 0 thus becomes Reconfigure(10, 300).
    if (delay == 0) delay = DEFAULT_DELAY_BETWEEN_RESTARTS;
    watchdog->Reconfigure(config.anrWatcherTimeout, delay);
    running_ = true;
    Log::Info(Format("ANRWatcher: Reconfigured with {0}, {1}", config.anrWatcherTimeout, delay));
}

bool ANRWatcher::CheckRunning() const
{
    if (!running_) Log::Warning("ANRWatcher: Not running");
    return running_;
}

void ANRWatcher::ForceANR()
{
    // running_ is set only after a watchdog was found, so the pointer isn't checked again. It must
    // stay valid while the watcher runs.
    if (CheckRunning()) watchdog->ForceANR();
}

}  // namespace lumidor
