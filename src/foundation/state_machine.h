// A thread-safe state machine, for the start-up of services.
//
//     StateMachine<Step> state("RemoteConfig", Step::Blank);
//     if (!state.Transition(Step::Blank, Step::Fetch)) return;   // somebody else was faster
//
// The machine knows no rules: each caller names the state that it expects to leave. Anything else is refused
// with a warning.
#pragma once
#include <concepts>
#include <mutex>
#include <string>

#include "foundation/log/log.h"
#include "foundation/text/format.h"

namespace lumidor {

template<NamedEnum T>
class StateMachine {
public:
    StateMachine(std::string name, T initialState) : name_(std::move(name)), state_(initialState) {}

    T state() const
    {
        std::lock_guard guard(lock_);
        return state_;
    }
    template<std::same_as<T>... States>
    bool IsIn(States... states) const
    {
        T current = state();
        return ((current == states) || ...);
    }
    bool Transition(T from, T to)
    {
        std::unique_lock guard(lock_);
        T current = state_;
        if (current == from) state_ = to;
        guard.unlock();
        if (current == from) return true;
        Log::Warning(
            Format("{0}: Wrong state when going to {1}: {2} instead of {3}", name_, to, current, from));
        return false;
    }

private:
    std::string name_;
    T state_;
    mutable std::mutex lock_;
};

}  // namespace lumidor
