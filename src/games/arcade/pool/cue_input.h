// Touch input for the cue, from the first touch to the shot.
#pragma once
#include <functional>

#include "framework/tween/tween.h"
#include "games/arcade/pool/aim_view.h"
#include "ui/touch/drag_manager.h"

namespace lumidor {
class Camera;
}  // namespace lumidor

namespace lumidor::pool {

class CueInput : public Component {
public:
    static constexpr float cameraSize = 22;  // while nobody aims

    // Set by the scene.
    Ref<Camera> telecamera;
    Ref<AimView> aimView;

    GuideType guideType = GuideType::None;
    std::function<void(Vec2 pull)> onShot;

    void Follow(const Round& round);  // in every frame in which the player may shoot
    void LetGo();                     // without a shot
    void OnAppPause(bool paused) override;

private:
    Vec2 PullOf(const Touch& touch, const Round& round) const;
    Vec2 SettledPullOf(const Touch& touch, const Round& round) const;
    bool OnTouchDown(const Touch& touch, const Round& round);
    void OnTouch(const Touch& touch, const Round& round);
    void OnDrag();
    void OnKeep(Vec2 pull, const Round& round);
    void OnRelease(Vec2 pull);
    void ClearDraggingVisuals();

    DragManager drags_;
    Vec2 touchedAt_;  // in screen pixels
    Aim aim_;
    bool isDragging_ = false, hasNewAimStarted_ = false;
    Tween zoom_;
};

}  // namespace lumidor::pool
