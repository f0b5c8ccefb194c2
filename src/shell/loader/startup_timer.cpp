/*
 * Logs the time since the last reset under a key and can keep it for the summary.
 */
#include "shell/loader/startup_timer.h"

#include <algorithm>

#include "foundation/log/log.h"
#include "foundation/text/format.h"

namespace lumidor {

void StartupTimer::NoteTime(const std::string& key, bool resetTimer, bool storeTime)
{
    // Read before the reset, which would lose it.
    std::int64_t ms = Ms();
    if (resetTimer) Reset();
    auto line = Format("NoteTime - {0} - {1}ms", key, ms);
    if (ms < 5000)
        Log::Info(line);
    else
        Log::Warning(line);
    if (!storeTime) return;
    // A key noted again keeps its place and takes the newer time.
    auto noted = std::find_if(times_.begin(), times_.end(), [&](auto& each) { return each.first == key; });
    if (noted == times_.end())
        times_.emplace_back(key, ms);
    else
        noted->second = ms;
}

}  // namespace lumidor
