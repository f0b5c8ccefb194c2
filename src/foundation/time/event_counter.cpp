/*
 * Each event starts a fresh Timer, kept as the latest and in a window of sixteen; ages are read
 * back from the window's end.
 */
#include "foundation/time/event_counter.h"

#include <limits>

namespace lumidor {

void EventCounter::AddEvent()
{
    ++count_;
    lastTimes_.Add(lastTime_.emplace());
}

void EventCounter::Clear()
{
    *this = {};
}

std::int64_t EventCounter::TimeMsOrMaxForNBack(int n) const
{
    auto times = lastTimes_.ToArray();
    if (n >= int(times.size())) return std::numeric_limits<std::int64_t>::max();
    return times[times.size() - 1 - n].Ms();
}

}  // namespace lumidor
