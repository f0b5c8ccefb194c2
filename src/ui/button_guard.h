// Drops presses that follow the last accepted one too soon, against double taps.
//
//     if (!buttonGuard.CanPressButton()) return;
#pragma once
#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "foundation/time/timers.h"

namespace lumidor {

// One timer starts over with each accepted press. Ignored presses leave it running, so someone who
// taps without a pause still gets a press through once the minimum has passed.
class ButtonGuard {
public:
    bool CanPressButton(double minTimeSinceLastPress = 0.3)
    {
        // A negative time is below any positive minimum and would block presses until it had
        // caught up. Starting over limits that to one interval.
        if (double seconds = buttonPressTimer_.GetSeconds(); seconds < 0) {
            Log::Warning(
                Format("CanPressButton() - seconds:{0} < 0, so resetting buttonPressTimer!", seconds));
            buttonPressTimer_.Reset();
            return false;
        }
        if (buttonPressTimer_.IsStartedAndTimeSinceLessThan(minTimeSinceLastPress)) {
            Log::Info(Format("CanPressButton() - ignoring press as buttonPressTimer:{0}", buttonPressTimer_));
            return false;
        }
        buttonPressTimer_.Reset();
        return true;
    }
    std::string ToString() const { return buttonPressTimer_.ToString(); }

private:
    TimerExAppPauses buttonPressTimer_;
};

}  // namespace lumidor
