/*
 * Lets coroutines pause over many frames. The await_transform functions note what is awaited in
 * the promise and suspend, or go on at once where nothing is left to wait for. Whoever steps a
 * routine must ask Current() whether the wait is over before a further Step, since Step resumes
 * without looking at it. A routine awaited inside another lives in the outer one's promise, and
 * Step and Current go down to the innermost.
 */
#include "platform/scene/routine.h"

#include "platform/base/clock.h"
#include "platform/base/report.h"
#include "platform/scene/time.h"

namespace lumidor {

void Wait::Begin()
{
    frame_ = Time::Frame();
    if (kind == Kind::Seconds) until_ = Time::Now() + seconds;
    if (kind == Kind::RealSeconds || kind == Kind::Condition) until_ = Clock::Real() + seconds;
}

bool Wait::IsOver() const
{
    constexpr double rounding = 1e-6;  // sixty frames of 1/60 s are a second
    if (kind == Kind::EndOfFrame) return true;
    // Keeps Seconds(0), or a condition that turns true at once, from ending in the frame it began
    // in. Without an app the frame stays 0, and the test must not block for ever.
    if (frame_ > 0 && frame_ == Time::Frame()) return false;
    switch (kind) {
        case Kind::NextFrame:
        case Kind::EndOfFrame: return true;
        case Kind::Seconds: return Time::Now() >= until_ - rounding;
        case Kind::RealSeconds: return Clock::Real() >= until_ - rounding;
        // A time-out of -1 puts until_ in the past, so without the test of its sign the wait would
        // end at once.
        case Kind::Condition: return condition() || (seconds >= 0 && Clock::Real() >= until_ - rounding);
    }
    return true;
}

Routine::~Routine()
{
    if (frame_) frame_.destroy();
}

bool Routine::IsFinished() const
{
    return !frame_ || frame_.done();
}

bool Routine::Step(void (*onInnerFailure)(std::exception_ptr))
{
    while (!IsFinished()) {
        auto& promise = frame_.promise();
        if (!promise.inner.IsFinished()) {
            try {
                if (promise.inner.Step(onInnerFailure)) return true;
            } catch (...) {
                if (onInnerFailure)
                    onInnerFailure(std::current_exception());
                else
                    WriteReport(ReportLevel::Exception, "routine: " + Describe(std::current_exception()));
            }
        }
        // The assignment swaps, so the temporary destroys the finished inner frame before this one
        // goes on.
        promise.inner = {};
        frame_.resume();
        if (frame_.done()) {
            if (auto failure = std::exchange(promise.failure, nullptr)) std::rethrow_exception(failure);
            return false;
        }
        // Without an inner routine it stopped at a wait of its own. Otherwise it has just awaited
        // one, which the loop steps in the same call.
        if (promise.inner.IsFinished()) return true;
    }
    return false;
}

Wait& Routine::Current() const
{
    auto& promise = frame_.promise();
    return promise.inner.IsFinished() ? promise.wait : promise.inner.Current();
}

namespace {

Routine::promise_type::Pause Begun(Wait& wait, Wait::Kind kind, double seconds = 0)
{
    wait.kind = kind;
    wait.seconds = seconds;
    wait.condition = nullptr;
    wait.Begin();
    return {};
}

}  // namespace

auto Routine::promise_type::await_transform(NextFrame) -> Pause
{
    return Begun(wait, Wait::Kind::NextFrame);
}

auto Routine::promise_type::await_transform(EndOfFrame) -> Pause
{
    return Begun(wait, Wait::Kind::EndOfFrame);
}

auto Routine::promise_type::await_transform(Seconds asked) -> Pause
{
    return Begun(wait, Wait::Kind::Seconds, asked.seconds);
}

auto Routine::promise_type::await_transform(RealSeconds asked) -> Pause
{
    return Begun(wait, Wait::Kind::RealSeconds, asked.seconds);
}

auto Routine::promise_type::await_transform(Until asked) -> Pause
{
    // Takes over the pointer from Until, so that it is freed on every way out, also when the
    // condition throws.
    std::unique_ptr<std::function<bool()>> condition(asked.condition);
    if ((*condition)()) return {true};
    Begun(wait, Wait::Kind::Condition, asked.timeout);
    // Must follow Begun, which clears the condition.
    wait.condition = std::move(*condition);
    return {};
}

auto Routine::promise_type::await_transform(Routine&& routine) -> Pause
{
    inner = std::move(routine);
    return {inner.IsFinished()};
}

auto Routine::promise_type::await_transform(RoutineHandle started) -> Pause
{
    if (!started.IsRunning()) return {true};
    Begun(wait, Wait::Kind::Condition, -1);
    wait.condition = [started] { return !started.IsRunning(); };
    return {};
}

}  // namespace lumidor
