// Lines that begin with a name, and scopes that report when they took too long.
//
//     PrefixedLog log("Board");
//     log.Warning("full");                                  // "Board - full"
//
//     DisposableTimer timer("LoadLevel", {.warning = 400});  // until the end of this block
//     PrefixedLogWithTimer log("LoadLevel");                // both
#pragma once
#include <concepts>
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
    template<std::invocable F>
    void Debug(F&& message) const
    {
        Log::Debug([&] { return Line(message()); });
    }

    std::string prefix;

private:
    std::string Line(std::string_view message) const;
};

class DisposableTimer : public TimerExcludingAppPauses {
public:
    explicit DisposableTimer(std::string_view prefix, const TimeLimits& limits = {});
    DisposableTimer(const DisposableTimer&) = delete;
    ~DisposableTimer() override;

    // Reports now, and no more at the end. The extra prefix tells the phase: "LoadLevel:unpack".
    void CheckElapsedTime(std::string_view extraPrefix = {}, bool resetTimer = false);

private:
    std::string prefix_;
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

}  // namespace lumidor
