// The ball of both hoop games: a body that spins, under wings and a shade that stay upright.
#pragma once
#include <array>

#include "games/arcade/shared/hoops/parts.h"
#include "platform/draw/line.h"
#include "platform/physics/body.h"

namespace lumidor::hoops {

struct BallData {
    float Size = 1;
    std::array<Vec2, 3> Speed{{{2.5f, 7}, {3.5f, 7}, {4, 7}}};  // by difficulty
    float MinBallHeight = -7, MaxBallHeight = 6;
    bool AllowScoreFromBelow = true;
};

class BallWings : public Component {
public:
    BallWings(Tint front, Tint back);

    void Animate();                     // one flap
    void FallOff(SceneObject& parent);  // they tumble down, below that object
    void Reset();

private:
    struct Wing {
        SceneObject& object;
        Vec2 at;
        float startRotation;
    };
    Wing AddWing(const char* name, Vec2 at, float rotation, Depth depth, Tint tint);

    static void ResetWing(Wing& wing, SceneObject& parent);

    std::array<Wing, 2> wings_;
};

class WingedBall : public Component {
public:
    static constexpr float radius = 0.45f;

    WingedBall(float gravityScale, Tint skin, Tint seams);

    Body& Rigidbody() const { return rigidbody_; }
    Vec2 Position() const { return object.Position().xy(); }
    float VelocityAngle() const;  // degrees from straight down, to either side
    void Hop(Vec2 velocity);
    Tween PlaySpawnAnimation();
    void ResetBall();  // at height 0, too small to be seen, and not simulated
    // Hangs in the air, and goes on as it flew. Unlike a body that is switched off, it stays in its hoop.
    void Hold(bool holds);
    void OnLateFrame() override;

    Trail& trailDefault;

protected:
    void SetSize(float size);

    Body& rigidbody_;
    CircleCollider& collider_;
    SceneObject &look_, &upright_;
    Image &sprite_, &seams_, &shadowRenderer_;
    BallWings& wings_;

private:
    float gravityScale_, size_ = 1;
    Vec2 heldVelocity_;
    float heldSpin_ = 0;
};

}  // namespace lumidor::hoops
