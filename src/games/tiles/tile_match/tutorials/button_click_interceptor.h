// Lets a lesson act on a button's tap first, and pass the tap on later.
#pragma once
#include <functional>
#include <optional>

#include "framework/button.h"

namespace lumidor::tile_match {

// The button's own listeners still get the first tap: the lesson must keep them from acting on it.
class ButtonClickInterceptor : public Tracked {
public:
    ButtonClickInterceptor(WButton& button, std::function<void()> clickHandler)
        : button_(button), listener_(button.callback.onTap.AddRuntimeListener(*this, std::move(clickHandler)))
    {}

    void Reset()
    {
        if (listener_) button_.callback.onTap.RemoveRuntimeListener(*std::exchange(listener_, {}));
    }
    void Invoke() { button_.callback.onTap.Invoke(); }
    void ResetAndInvoke()
    {
        Reset();
        Invoke();
    }

private:
    WButton& button_;
    std::optional<WrappedEvent::Id> listener_;
};

}  // namespace lumidor::tile_match
