// Counts events and remembers when the last sixteen of them happened.
#pragma once
#include <cstdint>
#include <optional>

#include "foundation/rolling_window.h"
#include "foundation/time/timers.h"

namespace lumidor {

class EventCounter {
public:
    void AddEvent();
    void Clear();
    int Count() const { return count_; }
    const std::optional<Timer>& LastTime() const { return lastTime_; }  // started at the last event

    // Milliseconds since the event n places before the last one, pauses of the app included; the largest
    // number when there was none or it is forgotten.
    std::int64_t TimeMsOrMaxForNBack(int n) const;
    std::int64_t LastTimeMsOrMax() const { return TimeMsOrMaxForNBack(0); }

private:
    RollingWindow<Timer> lastTimes_{16};
    std::optional<Timer> lastTime_;
    int count_ = 0;
};

}  // namespace lumidor
