// Log lines with a prefix, and timed scopes that report when they took too long.
//
//     PrefixedLog log("Board");
//     log.Warning("full");                                  // "Board - full"
//
//     DisposableTimer timer("LoadLevel", {.limitForWarning = 400});  // until the end of this block
//     PrefixedLogWithTimer log("LoadLevel");                // both
#pragma once
#include <concepts>
#include <source_location>
#include <string>
#include <string_view>

#include "foundation/log/log.h"
#include "foundation/time/timers.h"

namespace lumidor {

class PrefixedLog {
public:
    explicit PrefixedLog(std::string_view prefix) : prefix(prefix) {}
    void Info(std::string_view message) const { Log::Info(Line(message)); }
    void Warning(std::string_view message) const { Log::Warning(Line(message)); }
    void Error(std::string_view message) const { Log::Error(Line(message)); }

    // In development builds only. The text comes from a function, so that other builds never make it.
    template<std::invocable F>
    void Debug(F&& message) const
    {
        Log::Debug([&] { return Line(message()); });
    }
    template<std::invocable F>
    void DebugIf(bool condition, F&& message) const
    {
        if (condition) Debug(message);
    }
    // At most once in so many milliseconds for each call site. The static forms have no prefix.
    using Site = std::source_location;
    template<std::invocable F>
    void DebugOncePer(int ms, F&& message, Site site = Site::current()) const
    {
        DebugEvery(
            ms, [&] { return Line(message()); }, site);
    }
    template<std::invocable F>
    void DebugOncePerSecond(F&& message, Site site = Site::current()) const
    {
        DebugOncePer(1000, message, site);
    }
    template<std::invocable F>
    static void DebugEvery(int ms, F&& message, Site site = Site::current())
    {
        if (LUMIDOR_DEVELOPMENT && IsDue(ms, site)) Log::Debug(message);
    }
    template<std::invocable F>
    static void DebugEverySecond(F&& message, Site site = Site::current())
    {
        DebugEvery(1000, message, site);
    }

    std::string prefix;

private:
    std::string Line(std::string_view message) const;
    static bool IsDue(int ms, const Site& site);
};

class DisposableTimer : public TimerExcludingAppPauses {
public:
    explicit DisposableTimer(std::string_view prefix, const TimeLimits& limits = {});
    DisposableTimer(const DisposableTimer&) = delete;
    ~DisposableTimer() override;

    // Reports now, and no more at the end. The extra prefix tells the phase: "LoadLevel:unpack".
    void CheckElapsedTime(std::string_view extraPrefix = {}, bool resetTimer = false);
    // The limits that are given replace the scope's own for this check.
    void CheckElapsedTime(std::string_view extraPrefix, TimeLimits limits, bool resetTimer = false);

private:
    TimeLimits limits_;
    bool timeTakenWasChecked_ = false;
};

class PrefixedLogWithTimer : public PrefixedLog, public DisposableTimer {
public:
    explicit PrefixedLogWithTimer(std::string_view prefix, const TimeLimits& limits = {})
        : PrefixedLog(prefix), DisposableTimer(prefix, limits)
    {}
    // For a step of the start-up: always writes its time, and warns after 7 s.
    static PrefixedLogWithTimer DoStartupProfiling(std::string_view prefix);
};

// Sums of named times, for profiling by hand. In development builds only.
class TimerCommon {
public:
    static void Track(std::string_view name, std::int64_t ms);
    static void DumpAllTimes();
    static void DumpAllTimesEvery(std::int64_t ms);
};

// A timer whose checks exist in development builds only.
class DebugBuildOnlyTimer {
public:
    explicit DebugBuildOnlyTimer(std::string_view fnNamePrefix = {}) : timer_(fnNamePrefix) {}
    void CheckElapsedTime(std::string_view extraPrefix = {},
                          const TimeLimits& limits = {.limitForError = 500}, bool resetTimer = false)
    {
        if (LUMIDOR_DEVELOPMENT) timer_.CheckElapsedTime(extraPrefix, limits, resetTimer);
    }

private:
    TimerExcludingAppPauses timer_;
};

}  // namespace lumidor
