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
    std::function<void()> onTooShort;  // a tap, or a pull that was taken back

    void Follow(const Table& table);  // in every frame in which the player may shoot
    void LetGo();
    void OnAppPause(bool paused) override;

private:
    void OnTouch(const Touch& touch, const Table& table);
    void OnKeep(Vec2 pull, const Table& table);
    void OnRelease(Vec2 pull);
    void ClearDraggingVisuals();

    DragManager drags_;
    Vec2 dragStart_, lastPull_;  // in screen pixels; in table units
    Aim aim_;
    bool hasNewAimStarted_ = false, hittingABall_ = false;
    Tween zoom_;
};

}  // namespace lumidor::pool
