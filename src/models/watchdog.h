// Free memory, and a watchdog for a main thread that hangs.
#pragma once
#include "platform/os/system.h"

namespace lumidor {

struct MemoryInfo {
    static int freeMemoryMB() { return FreeMemoryMegabytes(); }
};

// A platform's detector of hangs. The desktop has none.
class Watchdog {
public:
    virtual ~Watchdog() = default;
    virtual void Reconfigure(int timeout, int delayBetweenRestarts) = 0;
    virtual void ForceANR() {}
};

class ANRWatcher {
public:
    static ANRWatcher& instance();
    static inline Watchdog* watchdog = nullptr;

    // Once, when the remote settings have arrived: they say whether and how it watches.
    void Initialize();
    bool CheckRunning() const;  // warns when it isn't
    void ForceANR();            // simulates a hang

private:
    bool initialized_ = false, running_ = false;
};

}  // namespace lumidor
