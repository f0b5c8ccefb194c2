// The ball with its trail, and the shadow that tells how high it flies.
#pragma once
#include "platform/draw/line.h"
#include "platform/scene/object.h"

namespace lumidor::table_tennis {

constexpr float pixel = 1 / 48.f;  // a canvas pixel on the table, in units

class BallView : public Component {
public:
    BallView();

    void Show(Vec3 position);  // in the axes of the rules
    void Appear();             // for a serve
    void Vanish();             // after a point

private:
    Routine PulisciTrail();  // clears the trail once the ball has jumped

    Ref<Graphic> spriteBordo_, spriteInterno_;  // rim and body
    Ref<Trail> trailRenderer_;
};

// The ball's shadow.
class OmbraPallina : public Component {
public:
    explicit OmbraPallina(SceneObject& target);

    void OnLateFrame() override;

private:
    Ref<SceneObject> target_;
};

}  // namespace lumidor::table_tennis
