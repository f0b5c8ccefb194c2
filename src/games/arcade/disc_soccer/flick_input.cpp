/*
 * Follows one drag at a time, from the touch that picks a disc to the release that throws it.
 * While drag_ is empty, Follow looks for a new touch; once it is set, Follow only aims, and other
 * touches are ignored. The drag ends in LetGo, whether by release, cancellation or pause, and only
 * a release can go on to onThrow.
 */
#include "games/arcade/disc_soccer/flick_input.h"

#include "platform/draw/screen.h"
#include "platform/scene/time.h"

namespace lumidor::disc_soccer {

void FlickInput::Follow(const std::vector<SoccerPlayer*>& playable)
{
    if (drag_)
        Aim(*drag_);
    else
        Pick(playable);
}

void FlickInput::LetGo()
{
    if (!drag_) return;
    drag_.reset();
    aimView_->DisableArrows();
    onAiming(false);
}

void FlickInput::OnAppPause(bool paused)
{
    if (paused) LetGo();
}

void FlickInput::Pick(const std::vector<SoccerPlayer*>& playable)
{
    for (auto& touch : DragTracker::GetBeganTouches()) {
        auto picked = PickDisc(PositionsOf(playable), InWorld(touch.position));
        if (!picked) continue;
        drag_ = Drag{*playable[*picked], DragTracker(touch), touch.position, touch.position};
        return onAiming(true);
    }
}

void FlickInput::Aim(Drag& drag)
{
    Touch touch;
    bool isHeld = drag.dragTracker.IsStillDragging(touch);
    if (touch.phase == TouchPhase::Canceled) return LetGo();

    auto& disc = *drag.disc;
    Vec2 finger = InWorld(touch.position), centre = disc.position();
    // Both screen points are converted with the current camera, so a zoom under a still finger
    // adds no distance.
    drag.distanceDraggedThisTouch +=
        Distance(finger, InWorld(std::exchange(drag.prevTouchPos, touch.position)));
    Vec2 pull =
        DragPoint(finger, InWorld(drag.touchStartPos), centre, drag.distanceDraggedThisTouch) - centre;
    if (isHeld) {
        Zoom(centre, touch.position, pull.Length());
        return aimView_->Show(centre, pull);
    }
    // LetGo destroys the Drag that the parameter refers to, so disc and pull have to be read
    // before it.
    LetGo();
    if (float share = ThrowShare(pull.Length()); share > 0) onThrow(disc, -pull, share);
}

void FlickInput::Zoom(Vec2 disc, Vec2 touch, float dragLength)
{
    constexpr float touchWeight = 1.1f;
    Vec2 between = (camera_->WorldToScreen(disc) + touch * touchWeight) / (1 + touchWeight);
    camera_->size = CameraSize(dragLength, CalculateDistanceToScreenEdge(between, Screen::Size()), zoomMax);
    cameraVelocity_ = 0;
}

// While nobody aims, a critically damped spring brings the view back.
void FlickInput::OnFrame()
{
    if (drag_) return;
    constexpr float smoothTime = 0.2f, rate = 2 / smoothTime;
    float away = camera_->size - originalCameraSize, decay = std::exp(-rate * Time::Delta());
    // This is the exact solution for one time step, not an approximation, so the return looks the
    // same at any frame rate.
    float drift = (cameraVelocity_ + rate * away) * Time::Delta();
    cameraVelocity_ = (cameraVelocity_ - rate * drift) * decay;
    camera_->size = originalCameraSize + (away + drift) * decay;
}

}  // namespace lumidor::disc_soccer
