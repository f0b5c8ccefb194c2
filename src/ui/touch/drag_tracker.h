// Follows one finger from its press until it is lifted, cancelled or lost.
//
//     DragTracker drag(touch);
//     for (Touch now; drag.IsStillDragging(now); co_await NextFrame()) card.MoveTo(now.position);
//
// Ask it once in every frame. It keeps to the right finger when the system renumbers them because another one
// lands or lifts. Once it has answered false it is done.
#pragma once
#include <cstdint>
#include <vector>

#include "platform/input/touch.h"

namespace lumidor {

class DragTracker {
public:
    // `touch` has just begun, unless the last flag is set.
    explicit DragTracker(const Touch& touch, bool avoidSwitchingFingers = true,
                         bool allowingStartWithNonTouchDown = false);

    // This frame's touches that a drag may start from: with the flag also fingers that were already down.
    static std::vector<Touch> GetBeganTouches(bool allowStartWithNonTouchDown = false);

    // The finger as it is now. After a lift or a cancel, `touch` is the finger's end; when the finger was
    // lost or the app paused, it is an empty touch in phase Canceled.
    bool IsStillDragging(Touch& touch);
    bool WasStillDragging() const { return isStillDragging; }  // what the last check answered

    Vec2 LastPosition() const { return lastPosition; }
    const Touch& LastTouch() const { return lastTouch; }
    bool WasCanceled() const { return wasCanceled; }  // by the system or a pause, not by lifting

    void GameIsAboutToPause() { justPaused = true; }  // the next check ends the drag

private:
    bool End(bool canceled);
    bool FollowFinger(const std::vector<Touch>& touches);
    bool BelongsToOtherFinger(const Touch& touch) const;

    int fingerId;
    Vec2 lastPosition;
    Touch lastTouch;
    bool avoidSwitchingFingers;
    std::vector<Touch> prevTouches;
    bool isStillDragging = true, wasCanceled = false, justPaused = false;
    std::int64_t lastFrameCount;
};

}  // namespace lumidor
