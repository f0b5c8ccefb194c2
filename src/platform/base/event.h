// A list of functions that are called together.
//
// A listener that is bound to an owner is removed with it. Listeners may be added and removed while the
// event runs: new ones get the next call. One that throws is reported and the others still run.
#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "platform/base/ref.h"
#include "platform/base/report.h"

namespace lumidor {

template<class... Args>
class Event {
public:
    using Function = std::function<void(Args...)>;
    using Id = int;

    Id Add(Function function) { return Append({}, false, std::move(function)); }
    Id Add(const Tracked& owner, Function function)
    {
        return Append(owner.life(), true, std::move(function));
    }
    void Remove(Id id)
    {
        for (auto& listener : listeners_)
            if (listener && listener->id == id) listener.reset();
        if (!running_) Sweep();
    }
    void Clear()
    {
        for (auto& listener : listeners_) listener.reset();
        if (!running_) Sweep();
    }
    std::size_t Count() const
    {
        std::size_t count = 0;
        for (auto& listener : listeners_) count += listener != nullptr;
        return count;
    }
    explicit operator bool() const { return Count() > 0; }

    void operator()(Args... args)
    {
        ++running_;
        for (std::size_t i = 0, end = listeners_.size(); i < end; ++i) {
            auto listener = listeners_[i];  // keeps the function alive when it removes itself
            if (!listener) continue;
            if (listener->owned && !listener->owner.Lasts())
                listeners_[i].reset();
            else
                Guarded("event listener", [&] { listener->function(args...); });
        }
        if (--running_ == 0) Sweep();
    }

private:
    struct Listener {
        Id id;
        Tracked::Life owner;
        bool owned;
        Function function;
    };
    Id Append(Tracked::Life owner, bool owned, Function function)
    {
        listeners_.push_back(std::make_shared<Listener>(++lastId_, owner, owned, std::move(function)));
        return lastId_;
    }
    void Sweep() { std::erase(listeners_, nullptr); }

    std::vector<std::shared_ptr<Listener>> listeners_;
    Id lastId_ = 0;
    int running_ = 0;
};

}  // namespace lumidor
