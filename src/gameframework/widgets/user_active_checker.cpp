/*
 * Judges from the touches present at each call, and from the time since the last one, whether the
 * player is active.
 */
#include "gameframework/widgets/user_active_checker.h"

#include "foundation/log/log.h"
#include "platform/input/touch.h"

namespace lumidor {

bool UserActiveChecker::IsActive()
{
    if (auto& touches = Input::Touches(); !touches.empty()) {
        hadAnyTouch_ = true;
        lastTouchWasTouchEnded_ = touches.back().IsOver();
        timeSinceLastTouch_.Reset();
        return true;
    }
    // A touch not seen to end counts as active however much time has passed.
    bool isActive = !lastTouchWasTouchEnded_ || timeSinceLastTouch_.Ms() <= activityThresholdMs_;
    // Its end was never seen.
    if (hadAnyTouch_ && !lastTouchWasTouchEnded_ && timeSinceLastTouch_.Seconds() > 40) {
        Log::Warning(
            "UserActiveChecker #INTERSTITIAL- >40s since last touch, but lastTouchWasTouchEnded false - "
            "setting it to true...");
        // isActive was worked out before this, so only later calls are affected.
        lastTouchWasTouchEnded_ = true;
    }
    return isActive;
}

}  // namespace lumidor
