// Touch input for the discs, from the first touch to the shot, with the camera's zoom.
#pragma once
#include <functional>
#include <optional>

#include "games/arcade/disc_soccer/aim_view.h"
#include "games/arcade/disc_soccer/flick.h"
#include "games/arcade/disc_soccer/pieces.h"
#include "platform/draw/camera.h"
#include "ui/touch/drag_tracker.h"

namespace lumidor::disc_soccer {

class FlickInput : public Component {
public:
    float zoomMax = 0;
    std::function<void(bool isAiming)> onAiming;
    std::function<void(SoccerPlayer& disc, Vec2 direction, float share)> onThrow;  // of the greatest force

    FlickInput(Camera& camera, AimView& aimView) : camera_(camera), aimView_(aimView) {}

    // One of these two in every frame.
    void Follow(const std::vector<SoccerPlayer*>& playable);
    void LetGo();

    void OnFrame() override;
    void OnAppPause(bool paused) override;

private:
    struct Drag {
        Ref<SoccerPlayer> disc;
        DragTracker dragTracker;
        Vec2 touchStartPos, prevTouchPos;    // on the screen
        float distanceDraggedThisTouch = 0;  // in the world
    };
    void Pick(const std::vector<SoccerPlayer*>& playable);
    void Aim(Drag& drag);
    void Zoom(Vec2 disc, Vec2 touch, float dragLength);
    Vec2 InWorld(Vec2 screen) const { return camera_->ScreenToWorld(screen).xy(); }

    Ref<Camera> camera_;
    Ref<AimView> aimView_;
    std::optional<Drag> drag_;
    float cameraVelocity_ = 0;
};

}  // namespace lumidor::disc_soccer
