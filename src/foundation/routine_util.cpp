#include "foundation/routine_util.h"

#include "foundation/log/log.h"
#include "platform/base/clock.h"
#include "platform/scene/component.h"

namespace lumidor {

WaitUntilWithTimeout::WaitUntilWithTimeout(double timeout, std::function<bool()> predicate)
    : waitUntil_(Clock::Real() + timeout), predicate_(std::move(predicate))
{}

bool WaitUntilWithTimeout::KeepWaiting()
{
    constexpr double rounding = 1e-6;  // sixty frames of 1/60 s are a second
    if (predicate_()) return false;
    timedOut = Clock::Real() >= waitUntil_ - rounding;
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
        bool goesOn = false;
        try {
            goesOn = routine.Step();
        } catch (...) {
            failure = std::current_exception();
            Log::Exception(failure);
        }
        if (!goesOn) break;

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
