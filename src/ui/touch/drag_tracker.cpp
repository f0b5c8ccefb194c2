/*
 * Follows one touch from frame to frame by its finger id, and goes by position to find the id
 * again when the number of touches has changed. Each check compares the touches of this frame with
 * those kept by the check before, then stores the touch, its position and the flags that the next
 * one builds on. That is why it has to run once per frame and not again after a false answer.
 */
#include "ui/touch/drag_tracker.h"

#include <algorithm>
#include <limits>

#include "foundation/log/enforce.h"
#include "foundation/log/timed_log.h"
#include "platform/scene/time.h"
#include "ui/touch/touch_extensions.h"

namespace lumidor {

namespace {

// The list must not be empty, since the result of the search is dereferenced; FollowFinger deals
// with that case first.
const Touch& Nearest(const std::vector<Touch>& touches, Vec2 position)
{
    return *std::min_element(touches.begin(), touches.end(), [&](auto& a, auto& b) {
        return Distance(a.position, position) < Distance(b.position, position);
    });
}

}  // namespace

DragTracker::DragTracker(const Touch& touch, bool avoidSwitchingFingers, bool allowingStartWithNonTouchDown)
    : fingerId(touch.finger),
      lastPosition(touch.position),
      lastTouch(touch),
      avoidSwitchingFingers(avoidSwitchingFingers),
      lastFrameCount(Time::Frame())
{
    if (!allowingStartWithNonTouchDown) Enforce::Equal(TouchExtensions::AsString(touch.phase), "Began");
}

std::vector<Touch> DragTracker::GetBeganTouches(bool allowStartWithNonTouchDown)
{
    std::vector<Touch> began;
    for (auto& touch : Input::Touches())
        if (touch.phase == TouchPhase::Began || (allowStartWithNonTouchDown && !touch.IsOver()))
            began.push_back(touch);
    return began;
}

bool DragTracker::IsStillDragging(Touch& touch)
{
    auto& touches = Input::Touches();
    // Set before any return, so that each early end leaves the caller an empty touch and not the
    // one of an earlier frame.
    touch = {.phase = TouchPhase::Canceled};
    // Comes before the frame check, so that frames skipped during a pause end the drag without
    // tripping it.
    if (std::exchange(justPaused, false)) return End(true);

    Enforce::True(isStillDragging,
                  "IsStillDragging shouldn't be being called after it returned false previously!");
    // After a check in frame 10, one in frame 11 passes (10 <= 10) and one in frame 12 fails (11
    // <= 10).
    Enforce::LessThanOrEqual(Time::Frame() - 1, lastFrameCount,
                             "Missed a frame - can't guarantee correct behaviour if not called every frame!");
    lastFrameCount = Time::Frame();

    // In the first check prevTouches is still empty, so the id from the constructor is used as it
    // is.
    if (avoidSwitchingFingers && !prevTouches.empty() && !FollowFinger(touches)) return false;

    auto isFollowed = [this](auto& each) { return each.finger == fingerId; };
    if (!Enforce::Equal(std::ranges::count_if(touches, isFollowed), 1, [&] {
            return Format(
                "No matching touches - fingerId:{0}, isStillDragging:{1}, matchingTouches: [], "
                "touches: [{2}], InputUtil.Touches:[{2}]",
                fingerId, isStillDragging, TouchExtensions::AsString(touches));
        }))
        return End(false);

    // Written only once the finger is found, so after a loss LastTouch and LastPosition still tell
    // where it was last seen.
    touch = lastTouch = *std::ranges::find_if(touches, isFollowed);
    lastPosition = touch.position;
    prevTouches = touches;
    wasCanceled |= touch.phase == TouchPhase::Canceled;
    return isStillDragging = !touch.IsOver();
}

bool DragTracker::End(bool canceled)
{
    wasCanceled |= canceled;
    return isStillDragging = false;
}

// When a finger has landed or lifted, the touch nearest to the last position is the one to follow. False when
// the drag is over.
bool DragTracker::FollowFinger(const std::vector<Touch>& touches)
{
    if (touches.size() == prevTouches.size()) return true;
    if (touches.empty()) {
        PrefixedLog("DragTracker.IsStillDragging()")
            .Error("#TOUCH_RED - No touches now, but didn't finish on previous frame?");
        return End(true);
    }
    auto& nearest = Nearest(touches, lastPosition);
    // Only with fewer touches can the followed finger be the one that went, leaving another as the
    // nearest.
    if (touches.size() < prevTouches.size() && BelongsToOtherFinger(nearest)) return End(false);
    fingerId = nearest.finger;
    return true;
}

// Whether the touch lies clearly nearer to where another finger was.
bool DragTracker::BelongsToOtherFinger(const Touch& touch) const
{
    // A touch 100 from the own finger and 70 from another belongs to the other, as 100 > 87.5; at
    // 80 from the own finger it would still be kept.
    constexpr float margin = 1.25f;
    float own = std::numeric_limits<float>::infinity(), other = own;
    for (auto& before : prevTouches) {
        auto& least = before.finger == fingerId ? own : other;
        least = std::min(least, Distance(before.position, touch.position));
    }
    return own > margin * other;
}

}  // namespace lumidor
