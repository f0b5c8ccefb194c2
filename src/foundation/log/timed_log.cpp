#include "foundation/log/timed_log.h"

namespace lumidor {

std::string PrefixedLog::Line(std::string_view message) const
{
    return prefix + " - " + std::string(message);
}

DisposableTimer::DisposableTimer(std::string_view prefix, const TimeLimits& limits)
    : prefix_(prefix), limits_(limits)
{}

DisposableTimer::~DisposableTimer()
{
    if (!timeTakenWasChecked_) CheckElapsedTime();
}

void DisposableTimer::CheckElapsedTime(std::string_view extraPrefix, bool resetTimer)
{
    std::string name = prefix_;
    if (!extraPrefix.empty()) name += ":" + std::string(extraPrefix);
    ReportTimeTaken(name, resetTimer ? GetMsAndReset() : Ms(), limits_);
    timeTakenWasChecked_ = true;
}

PrefixedLogWithTimer PrefixedLogWithTimer::DoStartupProfiling(std::string_view prefix)
{
    return PrefixedLogWithTimer(prefix, {.error = 14000, .warning = 7000, .logTimeTakenAsInfo = true});
}

}  // namespace lumidor
