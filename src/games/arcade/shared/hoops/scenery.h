// What travels with a ball: the camera, floor and roof, and its sparks.
#pragma once
#include <functional>

#include "framework/effect_pool.h"
#include "games/arcade/shared/hoops/parts.h"
#include "ui/touch/key_finger.h"

namespace lumidor::hoops {

// For touch areas: on the canvas, and as far beside it as a wide window can go.
constexpr Anchors AcrossWindow(float bottom = 0, float top = 1)
{
    return {{-2, bottom}, {3, top}};
}

// Keeps its object, which carries a camera, level with the target. The height never changes.
class CameraController : public Component {
public:
    explicit CameraController(WTouchable& touchArea) : touchArea_(touchArea) {}

    void Init(std::function<void(int id)> inputJump);  // hears of each press on the touch area
    void SetTarget(int id, SceneObject& target, float offset);
    void SetTarget(SceneObject& target) { target_ = target; }
    void SetOffset(float offset) { offset_ = offset; }
    WTouchable& TouchArea() const { return *touchArea_; }
    void OnLateFrame() override;

private:
    void OnTap() { inputJump_(id_); }

    Ref<WTouchable> touchArea_;
    std::function<void(int id)> inputJump_;
    int id_ = 0;
    Ref<SceneObject> target_;
    float offset_ = 0;
};

// A solid floor without end, whose surface is its object's x axis; turned over, a roof. It keeps up with the
// ball in whole steps, so that a pattern of that length seems to stand still.
class Boundary : public Component {
public:
    static constexpr float step = 576 * pixel;
    static constexpr int stepsAside = 7;  // enough for a window of 32:9
    static constexpr Vec2 size{(2 * stepsAside + 1) * step, 8};

    explicit Boundary(SceneObject& ball);
    void OnLateFrame() override;

private:
    Ref<SceneObject> ball_;
};

class HoopFlyerParticlesManager : public Component {
public:
    enum Effect { JumpParticle, ScoreParticle, SwishParticle, PowerSwishParticle };

    HoopFlyerParticlesManager();
    void SpawnParticle(Effect effect, Vec2 position, float rotation);

private:
    ParticleSystemPool particlesPool_[4];  // by effect
};

}  // namespace lumidor::hoops
