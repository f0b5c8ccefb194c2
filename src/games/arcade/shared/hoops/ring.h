// What the hoops of both games are: two solid rim ends with a trigger between them, and a net.
#pragma once
#include "games/arcade/shared/hoops/parts.h"
#include "platform/draw/particles.h"
#include "platform/physics/body.h"

namespace lumidor::hoops {

class Ring : public Component {
public:
    static constexpr float halfWidth = 150 * pixel;

    Ring();

    Vec2 Position() const { return container_.Position().xy(); }
    float Angle() const { return container_.Turn(); }
    bool CanScore() const { return scoreArea_.IsActive(); }
    void Paint(Tint tint);
    void EnableCollision(bool enabled);

protected:
    void Appear(float scale);
    Tween Vanish();

    SceneObject& container_;  // carries turn, scale and movement
    SceneObject& scoreArea_;

private:
    SceneObject &leftCollider_, &rightCollider_;  // the ends of the rim
    Image &spriteBack_, &spriteFront_;
    Particles& particle_;  // a glitter while it waits for the ball
};

}  // namespace lumidor::hoops
