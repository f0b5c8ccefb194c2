// Routine utilities: waits with a time-out, and wrappers that catch a routine's exceptions.
#pragma once
#include <exception>
#include <functional>

#include "platform/scene/routine.h"

namespace lumidor {

class Component;

// A wait for a condition that tells whether it gave up:
//
//     WaitUntilWithTimeout loaded(5, [this] { return isLoaded; });
//     co_await loaded;
//     if (loaded.timedOut) ...
//
// The condition is asked first, so one that holds in the last frame counts as met. Where the difference does
// not matter, `co_await Until(condition, timeout)` is shorter.
class WaitUntilWithTimeout {
public:
    bool timedOut = false;

    // In real seconds, counted from here.
    WaitUntilWithTimeout(double timeout, std::function<bool()> predicate);
    WaitUntilWithTimeout(const WaitUntilWithTimeout&) = delete;
    bool KeepWaiting();  // asked once a frame
    operator Until()
    {
        return Until([this] { return !KeepWaiting(); });
    }

protected:
    WaitUntilWithTimeout(double (*clock)(), double timeout, std::function<bool()> predicate);

private:
    double (*clock_)();
    double waitUntil_;
    std::function<bool()> predicate_;
};

// The same in game time: it never times out while the time scale is 0.
class WaitUntilWithTimeScaledTimeout : public WaitUntilWithTimeout {
public:
    WaitUntilWithTimeScaledTimeout(double timeout, std::function<bool()> predicate);
};

class RoutineUtil {
public:
    // A routine that does the same, but an exception in it is logged and its waiter continues.
    static Routine Try(Routine routine);
    // Also reports the end: null, or the exception. Failures of routines that it waits for are logged and do
    // not count.
    static Routine RunThrowingIterator(Routine routine, std::function<void(std::exception_ptr)> done);
    static RoutineHandle StartThrowingRoutine(Component& customComponent, Routine routine,
                                              std::function<void(std::exception_ptr)> done);
};

}  // namespace lumidor
