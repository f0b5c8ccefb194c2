/*
 * Animates the camera's position, field of view and turn with separate tweens on the rig's object,
 * so these moves can overlap. Each tween starts from the value the camera has at the call.
 * FollowThrow joins a change of view to a move towards the board, and passes on the callback that
 * reports the landing.
 */
#include "games/party/darts/camera_rig.h"

#include "games/party/darts/dart.h"

namespace lumidor::darts {
namespace {

float AngleOf(Player player)
{
    return player == Player::RED || player == Player::YELLOW || player == Player::RED2 ? 0 : 180;
}

}  // namespace

CameraRig::CameraRig(Camera& camera, SceneObject& seat) : camera_(camera), seat_(seat)
{
    camera.fieldOfView = aimingFov;
    camera.object.SetAt(throwerPosition);
}

void CameraRig::MoveCamera(Vec3 position, float duration, float delay, Tween::Action callback, Ease curve)
{
    Vec3 from = camera_->object.Position();
    // A camera that is already there gets no tween: the callback runs inside this call, and
    // duration and delay are skipped.
    if (Distance(from, position) < 1e-5f) {
        if (callback) callback();
        return;
    }
    GameTween::Value(object, from, position, duration)
        .SetDelay(delay)
        .SetCurve(curve)
        .SetOnUpdate([this](Vec3 now) { camera_->object.SetPosition(now); })
        .SetOnComplete(std::move(callback));
}

void CameraRig::SetCameraFOV(float fov, float time, Ease curve, float delay, Tween::Action callback)
{
    GameTween::Value(object, camera_->fieldOfView, fov, time)
        .SetDelay(delay)
        .SetCurve(curve)
        .SetOnUpdate([this](float now) { camera_->fieldOfView = now; })
        .SetOnComplete(std::move(callback));
}

void CameraRig::TurnTo(Player player)
{
    GameTween::Value(object, camera_->object.Turn(), AngleOf(player), 0.5f)
        .SetCurve(Ease::Smooth)
        .SetOnUpdate([this](float degrees) {
            camera_->object.SetTurn(degrees);
            // The seat takes the opposite angle, so 180 for the camera is -180 here.
            seat_->SetTurn(-degrees);
        });
}

void CameraRig::FollowThrow(Vec3 landing, Tween::Action onLanded)
{
    SetCameraFOV(throwFOV, dartThrowTime, CurvaAnimazione::Logaritmica());
    Vec3 focus{focusOnDart ? landing.x : 0, 0, 0};
    // Either way onLanded waits for dartThrowTime. The move ends at z = -125, 25 units nearer than
    // the thrower's place.
    if (followDart)
        MoveCamera(focus - Vec3{0, 0, focusDistance}, dartThrowTime, 0, std::move(onLanded), Ease::Smooth);
    else
        GameTween::DelayedCall(object, std::move(onLanded), dartThrowTime);
}

}  // namespace lumidor::darts
