// Whether the player is busy with the screen: an ad only comes when they are not.
//
// It sees only the touches of the frames in which it is asked, so ask in every frame.
#pragma once
#include "foundation/time/timers.h"

namespace lumidor {

class UserActiveChecker {
public:
    explicit UserActiveChecker(int threshold = 2000) : activityThresholdMs_(threshold) {}

    // Until so long after the last finger was lifted. A player who has never touched the screen counts as
    // active.
    bool IsActive();

private:
    TimerExcludingAppPauses timeSinceLastTouch_;
    bool lastTouchWasTouchEnded_ = false, hadAnyTouch_ = false;
    int activityThresholdMs_;
};

}  // namespace lumidor
