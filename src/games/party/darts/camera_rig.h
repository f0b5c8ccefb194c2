// The camera's moves: to the thrower's place and side of the device, and after the dart.
//
// Its tweens belong to the rig's object, the game's own, so that they pause with the controller's delays.
#pragma once
#include "framework/tween/tween.h"
#include "gameframework/player.h"
#include "platform/draw/camera.h"
#include "platform/scene/object.h"

namespace lumidor::darts {

// The board hangs at the origin. While a player aims, a canvas pixel there is `pixel` world units long.
constexpr float aimingFov = 40, preThrowFOV = 43, throwFOV = 42;
constexpr float throwerDistance = 150, pixel = throwerDistance * 0.36397f / 960;  // tan(aimingFov / 2)
constexpr Vec3 throwerPosition{0, -244 * pixel, -throwerDistance};

class CameraRig : public Component {
public:
    // A designer's switches.
    bool followDart = true;
    bool focusOnDart = false;  // ends in front of the dart's column instead of the board's centre
    // Leaves room for the score, which floats in front of the board.
    static constexpr float focusDistance = 125;

    // `seat` holds the widgets that turn to the thrower with the board.
    CameraRig(Camera& camera, SceneObject& seat);

    void MoveCamera(Vec3 position, float duration, float delay, Tween::Action callback, Ease curve);
    void SetCameraFOV(float fov, float time, Ease curve, float delay = 0, Tween::Action callback = {});
    void TurnTo(Player player);
    void FollowThrow(Vec3 landing, Tween::Action onLanded);

private:
    Ref<Camera> camera_;
    Ref<SceneObject> seat_;
};

}  // namespace lumidor::darts
