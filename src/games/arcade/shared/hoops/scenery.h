// What travels with a ball: the camera, the landscape behind it, floor and roof, and its sparks.
#pragma once
#include <vector>

#include "framework/effect_pool.h"
#include "games/arcade/shared/hoops/parts.h"

namespace lumidor::hoops {

// Keeps its object, which carries a camera, level with the target. The height never changes.
class CameraController : public Component {
public:
    void SetTarget(SceneObject& target, float offset);
    void OnLateFrame() override;

private:
    Ref<SceneObject> target_;
    float offset_ = 0;
};

// Clouds and hills below a CameraController. The farther away they are, the slower they pass.
class HoopFlyerParallax : public Component {
public:
    HoopFlyerParallax(Tint sky, float groundY, float cloudsY);

    void FadeTo(Tint sky, float seconds);
    void OnLateFrame() override;

private:
    struct Level {
        Ref<SceneObject> object;
        float factor, period;
        float shade;  // of the sky's colour
    };
    void AddClouds(float y);
    void AddHills(float y, float width, float factor, float shade);

    std::vector<Level> parallaxLevels_;
};

// A solid floor without end, whose surface is its object's x axis; turned over, a roof. It keeps up with the
// ball in whole steps, so that a pattern of that length seems to stand still.
class Boundary : public Component {
public:
    static constexpr float step = 576 * pixel;
    static constexpr Vec2 size{7 * step, 8};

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
    ParticleSystemPool pools_[4];
};

}  // namespace lumidor::hoops
