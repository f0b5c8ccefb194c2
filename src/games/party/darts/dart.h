// One dart. Its tip is at its object's origin and points along z.
#pragma once
#include "platform/draw/line.h"
#include "platform/draw/particles.h"
#include "platform/motion/curve.h"
#include "platform/scene/object.h"

namespace lumidor::darts {

constexpr float dartThrowTime = 0.5f;

class Dart : public Component {
public:
    Dart();

    void SetColor(Tint color);
    void TurnTowards(Vec3 target);  // a little in each frame
    void ThrowAnimation(Vec3 target, Curve curve, std::function<void()> callback = {});
    void Hide();  // and is then destroyed
    void Reset() { StopAllRoutines(); }

private:
    Routine FlyCo(Vec3 target, Curve curve, std::function<void()> callback);

    Ref<SceneObject> graphics_;
    std::vector<Ref<Graphic>> coloredGraphics_;
    Ref<Trail> trailRenderer_;
    Ref<Particles> speedParticles_;
};

}  // namespace lumidor::darts
