// How long each step of the start-up took, for the log and the start-up's summary.
#pragma once
#include <string>
#include <utility>
#include <vector>

#include "foundation/time/timers.h"

namespace lumidor {

class StartupTimer {
public:
    // Notes what has passed since the last note, in milliseconds. From 5 s on it is logged as a warning.
    void NoteTime(const std::string& key, bool resetTimer = true, bool storeTime = true);
    std::int64_t Ms() const { return stopwatch_.Ms(); }
    std::string ToString() const { return std::to_string(Ms()) + "ms"; }
    void Reset() { stopwatch_.Reset(); }

    using Times = std::vector<std::pair<std::string, std::int64_t>>;
    const Times& StoredTimes() const { return times_; }  // in the order in which they were first noted

private:
    Timer stopwatch_;
    Times times_;
};

}  // namespace lumidor
