/*
 * Moves the camera and the floor along with a ball and plays bursts of sparks from pools. Camera
 * and floor follow in the late frame and change only their x. Presses on the touch area go out
 * through the callback given to Init, with the id of the current target.
 */
#include "games/arcade/shared/hoops/scenery.h"

#include "platform/base/palette.h"
#include "platform/physics/body.h"

namespace lumidor::hoops {
namespace {

SceneObject::Builder Spray(int count, float speed, const char* picture, Tint tint)
{
    Burst burst{.count = count,
                .picture = picture,
                .size = 0.28f,
                .sizeSpread = 0.1f,
                .speed = speed,
                .speedSpread = speed / 2,
                .spread = 100,
                .gravity = 0,
                .drag = 3};
    return [burst, tint](SceneObject& effect) { effect.With<Particles>(burst, tint).order = Sparks; };
}

}  // namespace

void CameraController::Init(std::function<void(int id)> inputJump)
{
    inputJump_ = std::move(inputJump);
    // Players may rest fingers anywhere.
    TouchArea().maximumTouchesAllowed = TouchArea().maximumTouchesAllowedOnThisTouchable = 10;
    // The id is read at the press, so a later SetTarget redirects taps without a new listener.
    TouchArea().touchEvents.onPress.Add(*this, [this](WTouch&) { OnTap(); });
}

void CameraController::SetTarget(int id, SceneObject& target, float offset)
{
    id_ = id;
    SetTarget(target);
    SetOffset(offset);
    // Catches up at once, so the camera doesn't spend a frame at the old place.
    OnLateFrame();
}

void CameraController::OnLateFrame()
{
    if (target_) object.SetAt({target_->At().x + offset_, object.At().y});
}

Boundary::Boundary(SceneObject& ball) : ball_(ball)
{
    // Lowered by half its height, the box has its upper side on the object's x axis.
    object.With<BoxCollider>(size).offset = {0, -size.y / 2};
}

void Boundary::OnLateFrame()
{
    // A step is about 4.43 units: a ball at 10 is nearest to step 2, so the floor stands at 8.86
    // until the ball is past 11.08.
    float x = std::round(ball_->At().x / step) * step;
    if (x != object.At().x) object.SetAt({x, object.At().y});
}

// The order has to match Effect, whose values index the pools.
HoopFlyerParticlesManager::HoopFlyerParticlesManager()
    : particlesPool_{{*this, Spray(5, 2.5f, "", Palette::white.WithAlpha(0.6f))},
                     {*this, Spray(10, 5, "signs/dot", Palette::white)},
                     {*this, Spray(16, 7, "signs/star", Palette::white)},
                     {*this, Spray(30, 10, "signs/star", Palette::honey)}}
{}

void HoopFlyerParticlesManager::SpawnParticle(Effect effect, Vec2 position, float rotation)
{
    particlesPool_[effect].PlayEffect(
        {.at = Vec3(position), .autoDestroyAfter = 1, .rotation = Vec3{0, 0, rotation}});
}

}  // namespace lumidor::hoops
