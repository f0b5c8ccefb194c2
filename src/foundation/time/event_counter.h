// Counts events and remembers when the last sixteen of them happened.
#pragma once
#include <cstdint>

#include "foundation/rolling_window.h"

namespace lumidor {

class EventCounter {
public:
    void AddEvent();
    void Clear();
    int Count() const { return count_; }

    // Milliseconds since the event n places before the last one, pauses of the app included; the largest
    // number when there was none or it is forgotten.
    std::int64_t TimeMsOrMaxForNBack(int n) const;
    std::int64_t LastTimeMsOrMax() const { return TimeMsOrMaxForNBack(0); }

private:
    RollingWindow<double> lastTimes_{16};  // in Clock::Real
    int count_ = 0;
};

}  // namespace lumidor
