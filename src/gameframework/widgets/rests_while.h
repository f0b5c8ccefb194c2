// Shows a button pale while a tap on it does nothing, as in the computer's turn.
//
//     roll.With<RestsWhile>([this] { return IsBusy() || isRolling; });
//
// Restart and the power-ups have it from the start. Restart follows CanRestartRightNow, and a power-up takes
// a condition of its own: `hint.restsWhile = [this] { return isPouring; };`
#pragma once
#include <functional>

#include "platform/scene/component.h"

namespace lumidor {

class RestsWhile : public Component {
public:
    static constexpr float pale = 0.3f;  // alpha of the picture on the button's face

    explicit RestsWhile(std::function<bool()> condition) : condition_(std::move(condition)) {}
    void OnFrame() override;

private:
    void Show(float alpha);

    std::function<bool()> condition_;
    float seconds_ = 0, alpha_ = 1;
};

}  // namespace lumidor
