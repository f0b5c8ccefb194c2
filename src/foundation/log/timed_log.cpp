/*
 * Prefixes log lines, limits how often a call site may write, checks timed scopes against their
 * limits and collects named times. A scope is checked by hand or, failing that, by its destructor.
 * One lock, debugLock, guards both static tables: the last lines and the times.
 */
#include "foundation/log/timed_log.h"

#include <map>
#include <mutex>

#include "foundation/statistics.h"

namespace lumidor {
namespace {

std::mutex debugLock;

// Hold debugLock while using the result.
auto& TrackedTimes()
{
    static std::map<std::string, MinMaxAvDouble> times;
    return times;
}

}  // namespace

bool PrefixedLog::IsDue(int ms, const Site& site)
{
    // Calls on the same source line share a timer. The views stay valid because source_location
    // points to static strings.
    static std::map<std::pair<std::string_view, unsigned>, Timer> lastLines;
    std::lock_guard guard(debugLock);
    auto [last, isFirst] = lastLines.try_emplace({site.file_name(), site.line()});
    return isFirst || last->second.BeTrueEvery(ms);
}

std::string PrefixedLog::Line(std::string_view message) const
{
    return prefix + " - " + std::string(message);
}

DisposableTimer::DisposableTimer(std::string_view prefix, const TimeLimits& limits)
    : TimerExcludingAppPauses(prefix), limits_(limits)
{}

DisposableTimer::~DisposableTimer()
{
    if (!timeTakenWasChecked_) CheckElapsedTime();
}

void DisposableTimer::CheckElapsedTime(std::string_view extraPrefix, bool resetTimer)
{
    CheckElapsedTime(extraPrefix, limits_, resetTimer);
}

void DisposableTimer::CheckElapsedTime(std::string_view extraPrefix, TimeLimits limits, bool resetTimer)
{
    // -1 stands for a limit not given, so 900 and -1 against the scope's 500 and 400 become 900
    // and 400.
    if (limits.limitForError == -1) limits.limitForError = limits_.limitForError;
    if (limits.limitForWarning == -1) limits.limitForWarning = limits_.limitForWarning;
    limits.logTimeTakenAsInfo |= limits_.logTimeTakenAsInfo;
    // Without the qualifier this would call itself.
    TimerI::CheckElapsedTime(extraPrefix, limits, resetTimer);
    // Even a check that resets the timer silences the one at the end.
    timeTakenWasChecked_ = true;
}

PrefixedLogWithTimer PrefixedLogWithTimer::DoStartupProfiling(std::string_view prefix)
{
    return PrefixedLogWithTimer(
        prefix, {.limitForError = 14000, .limitForWarning = 7000, .logTimeTakenAsInfo = true});
}

void TimerCommon::Track(std::string_view name, std::int64_t ms)
{
    if (!LUMIDOR_DEVELOPMENT) return;
    std::lock_guard guard(debugLock);
    TrackedTimes()[std::string(name)].Add(double(ms));
}

void TimerCommon::DumpAllTimes()
{
    std::unique_lock guard(debugLock);
    // Copied so that logging runs without the lock: a listener that calls Track could otherwise
    // deadlock.
    auto all = TrackedTimes();
    guard.unlock();
    for (auto& entry : all) Log::Debug([&] { return Format("{0}: {1}", entry.first, entry.second); });
}

void TimerCommon::DumpAllTimesEvery(std::int64_t ms)
{
    static Timer sinceLastDump;
    if (sinceLastDump.BeTrueEvery(ms)) DumpAllTimes();
}

}  // namespace lumidor
