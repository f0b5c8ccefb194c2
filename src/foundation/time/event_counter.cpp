#include "foundation/time/event_counter.h"

#include <limits>

#include "platform/base/clock.h"

namespace lumidor {

void EventCounter::AddEvent()
{
    ++count_;
    lastTimes_.Add(Clock::Real());
}

void EventCounter::Clear()
{
    count_ = 0;
    lastTimes_.Clear();
}

std::int64_t EventCounter::TimeMsOrMaxForNBack(int n) const
{
    auto times = lastTimes_.ToArray();
    if (n >= int(times.size())) return std::numeric_limits<std::int64_t>::max();
    return std::int64_t((Clock::Real() - times[times.size() - 1 - n]) * 1000);
}

}  // namespace lumidor
