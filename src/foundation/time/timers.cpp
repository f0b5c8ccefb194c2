/*
 * Measures time as the difference between a clock and a stored start, so a running timer needs no
 * updates: a reset, a set reading or a subtraction only moves the start. Subclasses replace the
 * clock through Now or watch the start through StartAt, and the base class reaches both by virtual
 * calls. Pausing freezes the clock, and resuming moves the start to match.
 */
#include "foundation/time/timers.h"

#include <cmath>

#include "foundation/log/enforce.h"
#include "foundation/log/log.h"
#include "platform/base/clock.h"

namespace lumidor {

void ReportTimeTaken(std::string_view name, std::int64_t ms, const TimeLimits& limits)
{
    if (limits.logTimeTakenAsInfo) Log::Info(Format("{0} - Time taken:{1}ms", name, ms));
    // Both limits are exclusive, and the error is tested first: by default 600 ms is still a
    // warning and 601 ms an error.
    if (ms > (limits.limitForError == -1 ? 600 : limits.limitForError))
        Log::Error(Format("{0} - Function took way too long! - time taken:{1}ms", name, ms));
    else if (ms > (limits.limitForWarning == -1 ? 200 : limits.limitForWarning))
        Log::Warning(Format("{0} - Function took too long! - time taken:{1}ms", name, ms));
}

double TimerI::GetTime()
{
    return Clock::Foreground();
}

std::int64_t TimerI::Ms() const
{
    // Rounded to microseconds first: a reading that was set to 2.5 s may be slightly below it.
    return std::llround(Seconds() * 1e6) / 1000;
}

std::string TimerI::ToString() const
{
    return std::to_string(Ms()) + "ms";
}

std::int64_t TimerI::GetMsAndReset()
{
    std::int64_t ms = Ms();
    Reset();
    return ms;
}

void TimerI::Subtract(double seconds, bool dontGoBelowZero)
{
    // A later start is a lower reading: 5 s less 2 s leaves 3 s.
    startTime_ += seconds;
    if (dontGoBelowZero && Seconds() < 0) StartAt(Now());
}

void TimerI::CheckElapsedTime(std::string_view name, const TimeLimits& limits) const
{
    ReportTimeTaken(name_ + (name_.empty() || name.empty() ? "" : ":") + std::string(name), Ms(), limits);
}

void TimerI::CheckElapsedTime(std::string_view name, const TimeLimits& limits, bool resetTimer)
{
    CheckElapsedTime(name, limits);
    if (resetTimer) Reset();
}

double TimerExAppPauses::GetSecondsAndReset(double defaultIfNull)
{
    double seconds = GetSeconds(defaultIfNull);
    Reset();
    return seconds;
}

std::string TimerExAppPauses::ToString() const
{
    return isStarted_ ? TimerI::ToString() : "null";
}

void TimerExAppPauses::StartAt(double time)
{
    // Reset and the base SetSeconds both end here, which is how they start the timer.
    TimerI::StartAt(time);
    isStarted_ = true;
}

double NullableTimerExAppPauses::GetSecondsAndReset()
{
    double seconds = Seconds();
    // This class's own SetSeconds goes past the override of StartAt, so a timer that isn't started
    // stays so; Reset would start it.
    SetSeconds(0);
    return seconds;
}

std::int64_t NullableTimerExAppPauses::GetMsAndReset()
{
    std::int64_t ms = Ms();
    SetSeconds(0);
    return ms;
}

void PausableTimerExcludingAppPauses::Pause()
{
    // A second pause would move the frozen moment forward and count the time paused so far.
    if (!Enforce::False(isPausedNow_)) return;
    pauseStartTime_ = GetTime();
    isPausedNow_ = true;
}

void PausableTimerExcludingAppPauses::Unpause()
{
    if (!Enforce::True(isPausedNow_)) return;
    // Read before the flag changes, while the clock is frozen. Started at 10, paused at 14 and
    // resumed at 20, it reads 4, and the start moves to 16.
    double seconds = Seconds();
    isPausedNow_ = false;
    SetSeconds(seconds);
}

void PausableTimerExcludingAppPauses::Reset()
{
    // Cleared first, or the new start would be the moment of the pause.
    isPausedNow_ = false;
    TimerI::Reset();
}

// The clock is passed in because the base constructor can't reach this class's Now.
Timer::Timer(std::string_view fnNamePrefix) : TimerI(Clock::Real(), fnNamePrefix) {}

bool Timer::BeTrueEvery(std::int64_t ms)
{
    if (Ms() < ms) return false;
    Reset();
    return true;
}

double Timer::Now() const
{
    return Clock::Real();
}

}  // namespace lumidor
