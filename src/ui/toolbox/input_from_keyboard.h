// Calls a function when a key goes down: by default the back key, which closes what is open.
//
//     popup.With<InputFromKeyboard>([&popup] { Close(popup); });
#pragma once
#include <functional>

#include "platform/input/touch.h"
#include "platform/scene/component.h"

namespace lumidor {

class InputFromKeyboard : public Component {
public:
    explicit InputFromKeyboard(std::function<void()> callback, Key tasto = Key::Back)
        : callback_(std::move(callback)), tasto_(tasto)
    {}
    void OnFrame() override
    {
        if (Input::WentDown(tasto_)) callback_();
    }

private:
    std::function<void()> callback_;
    Key tasto_;
};

}  // namespace lumidor
