// A routine: a coroutine that waits over many frames without blocking.
//
//     Routine Controller::OpenCo()
//     {
//         lid.Open();
//         co_await Seconds(0.3);
//         co_await ShowPrizesCo();                        // run inside: ends with this routine
//         co_await Until([this] { return !toast.IsOpen(); });
//     }
//     StartRoutine(OpenCo());                             // runs at once up to its first wait
//
// Anybody may step a routine by hand; a component's routines are stepped once a frame, end with the object
// and when it is switched off. Stopping one destroys its frame, so open scopes close themselves. One that
// throws is reported and counts as finished for whoever waits on it.
//
// g++ 12 frees some temporaries of a `co_await` twice. Therefore: arguments of routines by value, never a
// capturing lambda as a routine, no `?:` around a wait, and only plain values (pointers, numbers, Refs) in
// the captures of Until's condition, which the compiler checks.
#pragma once
#include <coroutine>
#include <cstdint>
#include <exception>
#include <functional>
#include <utility>

namespace lumidor {

// What a routine waits for. Asked once a frame, after the frame hooks.
class Wait {
public:
    enum class Kind { NextFrame, Seconds, RealSeconds, Condition, EndOfFrame };

    Kind kind = Kind::NextFrame;
    double seconds = 0;  // for Seconds and RealSeconds; a time-out for Condition, below 0 for none
    std::function<bool()> condition;

    // Notes the clocks from which the seconds count. Called by whoever steps the routine.
    void Begin();
    bool IsOver() const;

private:
    double until_ = 0;
    std::int64_t frame_ = 0;  // in which the wait began: none ends in its own frame; 0 without an app
};

class Routine {
public:
    struct promise_type;
    using Frame = std::coroutine_handle<promise_type>;

    Routine() = default;  // finished from the start
    explicit Routine(Frame frame) : frame_(frame) {}
    Routine(Routine&& other) noexcept : frame_(std::exchange(other.frame_, nullptr)) {}
    Routine& operator=(Routine&& other) noexcept
    {
        std::swap(frame_, other.frame_);
        return *this;
    }
    ~Routine();

    // Runs up to the next wait, in the innermost routine. False once the whole routine has finished.
    // An exception leaves through here and finishes it. One of an inner routine ends only that one, and is
    // reported or, if there is a handler, given to it.
    bool Step(void (*onInnerFailure)(std::exception_ptr) = nullptr);
    bool IsFinished() const;
    // What it waits for now. Only while it is not finished and has been stepped.
    Wait& Current() const;

private:
    Frame frame_;
};

// A started routine, held by whoever started it. A plain number: copies mean the same routine.
class RoutineHandle {
public:
    RoutineHandle() = default;
    explicit RoutineHandle(std::uint64_t id) : id_(id) {}
    bool IsRunning() const;
    // Ends it now, or at its next wait when it stops itself. Does nothing once it has finished.
    void Stop() const;

private:
    std::uint64_t id_ = 0;
};

// --- the waits --------------------------------------------------------------------------------------

struct NextFrame {};
struct EndOfFrame {};  // after the late hooks and layout, before drawing
struct Seconds {       // of game time; 0 still means a later frame
    double seconds;
    explicit Seconds(double seconds) : seconds(seconds) {}
};
struct RealSeconds {
    double seconds;
    explicit RealSeconds(double seconds) : seconds(seconds) {}
};

template<class F>
concept SafeCondition = std::is_lvalue_reference_v<F> || std::is_trivially_destructible_v<F>;

// Waits until the condition holds; a time-out in real seconds ends the wait as well. It is asked for the
// first time at once, so a condition that holds already costs no frame.
struct Until {
    std::function<bool()>* condition;  // moved into the routine; plain, so that nothing is freed twice
    double timeout;

    template<class F>
    explicit Until(F&& f, double timeout = -1)
        : condition(new std::function<bool()>(std::forward<F>(f))), timeout(timeout)
    {
        static_assert(SafeCondition<F>, "name the condition first: g++ 12 would free its captures twice");
    }
};

struct Routine::promise_type {
    Wait wait;
    Routine inner;  // runs in place of this one until it has finished
    std::exception_ptr failure;

    Routine get_return_object() { return Routine(Frame::from_promise(*this)); }
    std::suspend_always initial_suspend() noexcept { return {}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception() { failure = std::current_exception(); }

    // Suspends, or goes on at once where there is nothing to wait for.
    struct Pause {
        bool over = false;
        bool await_ready() const noexcept { return over; }
        void await_suspend(std::coroutine_handle<>) const noexcept {}
        void await_resume() const noexcept {}
    };
    Pause await_transform(NextFrame);
    Pause await_transform(EndOfFrame);
    Pause await_transform(Seconds wait);
    Pause await_transform(RealSeconds wait);
    Pause await_transform(Until wait);
    Pause await_transform(Routine&& routine);      // run inside
    Pause await_transform(RoutineHandle started);  // started apart: goes on when this one stops
};

}  // namespace lumidor
