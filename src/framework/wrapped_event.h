// An event with two kinds of listeners, persistent and runtime.
//
// Persistent ones are added by the scene's builder and stay. Those that code adds later can be
// cleared together, as is done when a button is used again for something else.
#pragma once
#include "platform/base/event.h"

namespace lumidor {

class WrappedEvent {
public:
    using Function = Event<>::Function;
    using Id = Event<>::Id;

    void AddPersistentListener(Function function) { persistent_.Add(std::move(function)); }
    void AddPersistentListener(const Tracked& owner, Function function)
    {
        persistent_.Add(owner, std::move(function));
    }
    Id AddRuntimeListener(Function function) { return runtime_.Add(std::move(function)); }
    // Removed with its owner.
    Id AddRuntimeListener(const Tracked& owner, Function function)
    {
        return runtime_.Add(owner, std::move(function));
    }
    void RemoveRuntimeListener(Id id) { runtime_.Remove(id); }
    void ClearRuntimeListeners() { runtime_.Clear(); }

    int GetPersistentEventCount() const { return int(persistent_.Count()); }
    int GetRuntimeEventCount() const { return int(runtime_.Count()); }
    int GetEventCount() const { return GetPersistentEventCount() + GetRuntimeEventCount(); }

    void Invoke()
    {
        persistent_();
        runtime_();
    }

private:
    Event<> persistent_, runtime_;
};
using EventoWrapped = WrappedEvent;

}  // namespace lumidor
