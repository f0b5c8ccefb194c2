// Stopwatches for turns, levels, cool-downs and animation phases.
//
// All but `Timer` count only while the app is on screen: a game left in the background loses no time. They
// are plain values, so a copy keeps its own start.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>

namespace lumidor {

// Milliseconds beyond which a measured time is worth a line in the log; -1 means the usual ones.
struct TimeLimits {
    int limitForError = -1, limitForWarning = -1;  // 600 and 200
    bool logTimeTakenAsInfo = false;               // a line also for times within the limits
};
void ReportTimeTaken(std::string_view name, std::int64_t ms, const TimeLimits& limits = {});

// The base of all timers.
class TimerI {
public:
    // The app's time on screen, in seconds: the clock of all timers but `Timer`.
    static double GetTime();

    virtual ~TimerI() = default;

    // Since the start. Setting a reading moves the start.
    double Seconds() const { return Now() - startTime_; }
    std::int64_t Ms() const;
    void SetSeconds(double seconds) { StartAt(Now() - seconds); }
    double TimePassedInSeconds() const { return Seconds(); }
    virtual std::string ToString() const;  // "1500ms"

    virtual void Reset() { StartAt(Now()); }  // starts again from 0
    virtual std::int64_t GetMsAndReset();
    // Lowers the reading, by default to 0 at the least.
    void Subtract(double seconds, bool dontGoBelowZero = true);

    // Logs a line when the time is over a limit. A timer that has a name adds this one: "LoadLevel:unpack".
    void CheckElapsedTime(std::string_view name = {}, const TimeLimits& limits = {}) const;
    void CheckElapsedTime(std::string_view name, const TimeLimits& limits, bool resetTimer);

protected:
    explicit TimerI(double startTime, std::string_view name = {}) : startTime_(startTime), name_(name) {}
    TimerI(const TimerI&) = default;
    TimerI& operator=(const TimerI&) = default;
    virtual double Now() const { return GetTime(); }
    virtual void StartAt(double time) { startTime_ = time; }

private:
    double startTime_;
    std::string name_;
};

// Runs from its construction.
class TimerExcludingAppPauses : public TimerI {
public:
    TimerExcludingAppPauses() : TimerI(GetTime()) {}
    explicit TimerExcludingAppPauses(std::string_view fnNamePrefix) : TimerI(GetTime(), fnNamePrefix) {}
};
using TimerExcludingAppPausesS = TimerExcludingAppPauses;

// Not started until the first `Reset` or set reading. Until then the readings are those of a timer that was
// started with the app.
class TimerExAppPauses : public TimerI {
public:
    TimerExAppPauses() : TimerI(0) {}

    bool IsNull() const { return !isStarted_; }
    bool IsStarted() const { return isStarted_; }
    void SetNull() { *this = {}; }

    bool IsNotStartedOrTimeSince(double seconds) const { return !isStarted_ || Seconds() > seconds; }
    bool IsStartedAndTimeSinceLessThan(double seconds) const { return isStarted_ && Seconds() < seconds; }
    std::int64_t GetMs(std::int64_t defaultIfNull = 0) const { return isStarted_ ? Ms() : defaultIfNull; }
    double GetSeconds(double defaultIfNull = 0) const { return isStarted_ ? Seconds() : defaultIfNull; }
    double GetSecondsAndReset(double defaultIfNull = 99999);
    std::string ToString() const override;  // "null" when not started

private:
    void StartAt(double time) override;
    bool isStarted_ = false;
};

// The same, except that neither a set reading nor reading it with a reset ever starts it.
class NullableTimerExAppPauses : public TimerExAppPauses {
public:
    void SetSeconds(double seconds) { TimerI::StartAt(Now() - seconds); }
    double GetSecondsAndReset();
    std::int64_t GetMsAndReset() override;
};

// The game may pause it as well.
class PausableTimerExcludingAppPauses : public TimerI {
public:
    PausableTimerExcludingAppPauses() : TimerI(GetTime()) {}
    explicit PausableTimerExcludingAppPauses(std::string_view fnNamePrefix) : TimerI(GetTime(), fnNamePrefix)
    {}
    void Pause();
    void Unpause();
    void Reset() override;  // runs afterwards
    bool isPausedNow() const { return isPausedNow_; }

private:
    double Now() const override { return isPausedNow_ ? pauseStartTime_ : GetTime(); }
    bool isPausedNow_ = false;
    double pauseStartTime_ = 0;
};

// Real time: it runs on while the app is in the background.
class Timer : public TimerI {
public:
    Timer() : Timer(std::string_view()) {}
    explicit Timer(std::string_view fnNamePrefix);
    // True once in each such span, and starts the next.
    bool BeTrueEvery(std::int64_t ms);

private:
    double Now() const override;
};

}  // namespace lumidor
