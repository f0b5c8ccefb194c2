// Drops presses that follow the last accepted one too soon, against double taps.
//
//     if (!buttonGuard.CanPressButton()) return;
#pragma once
#include "foundation/time/timers.h"

namespace lumidor {

class ButtonGuard {
public:
    bool CanPressButton(double minTimeSinceLastPress = 0.3)
    {
        if (buttonPressTimer_.IsStartedAndTimeSinceLessThan(minTimeSinceLastPress)) return false;
        buttonPressTimer_.Reset();
        return true;
    }

private:
    TimerExAppPauses buttonPressTimer_;
};

}  // namespace lumidor
