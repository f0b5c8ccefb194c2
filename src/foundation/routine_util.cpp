/*
 * Provides waits that give up after a time, and a wrapper that steps another routine so that its
 * exception is logged instead of passed on. The timed waits differ only in the clock handed to one
 * shared constructor, which fixes the deadline at once. Try and StartThrowingRoutine both go
 * through RunThrowingIterator, without and with a callback.
 */
#include "foundation/routine_util.h"

#include "foundation/log/log.h"
#include "platform/base/clock.h"
#include "platform/scene/component.h"
#include "platform/scene/time.h"

namespace lumidor {

WaitUntilWithTimeout::WaitUntilWithTimeout(double timeout, std::function<bool()> predicate)
    : WaitUntilWithTimeout(Clock::Real, timeout, std::move(predicate))
{}

WaitUntilWithTimeout::WaitUntilWithTimeout(double (*clock)(), double timeout, std::function<bool()> predicate)
    : clock_(clock), waitUntil_(clock() + timeout), predicate_(std::move(predicate))
{}

WaitUntilWithTimeScaledTimeout::WaitUntilWithTimeScaledTimeout(double timeout,
                                                               std::function<bool()> predicate)
    : WaitUntilWithTimeout(Time::Now, timeout, std::move(predicate))
{}

bool WaitUntilWithTimeout::KeepWaiting()
{
    constexpr double rounding = 1e-6;  // sixty frames of 1/60 s are a second
    if (predicate_()) return false;
    // Summed frame times can end a hair short: with a deadline of 1, a clock at 0.9999995 already
    // times out.
    timedOut = clock_() >= waitUntil_ - rounding;
    return !timedOut;
}

Routine RoutineUtil::Try(Routine routine)
{
    return RunThrowingIterator(std::move(routine), nullptr);
}

Routine RoutineUtil::RunThrowingIterator(Routine routine, std::function<void(std::exception_ptr)> done)
{
    std::exception_ptr failure;
    for (;;) {
        // Stays false when Step throws, so a failed routine is not stepped again.
        bool goesOn = false;
        try {
            goesOn = routine.Step(Log::Exception);
        } catch (...) {
            failure = std::current_exception();
            Log::Exception(failure);
        }
        if (!goesOn) break;

        // The pointer holds during the wait, because the routine lives in this coroutine's frame
        // and is not stepped until the wait is over.
        const Wait* wait = &routine.Current();
        if (wait->kind == Wait::Kind::EndOfFrame)
            co_await EndOfFrame();
        else
            co_await Until([wait] { return wait->IsOver(); });
    }
    if (done) done(failure);
}

RoutineHandle RoutineUtil::StartThrowingRoutine(Component& customComponent, Routine routine,
                                                std::function<void(std::exception_ptr)> done)
{
    return customComponent.StartRoutine(RunThrowingIterator(std::move(routine), std::move(done)));
}

}  // namespace lumidor
