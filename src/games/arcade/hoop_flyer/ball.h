// The flyer's ball: it may carry a shield, glows with a combo, and loses its wings in a crash.
#pragma once
#include "games/arcade/shared/hoops/winged_ball.h"

namespace lumidor::hoop_flyer {

// Shield and invincibility have no flags of their own: the active state of the two shield pictures
// holds them. Init must come before Jump, which takes its velocity from speed_.
class HoopFlyerBall : public hoops::WingedBall {
public:
    static constexpr float gravityScale = 1.2f, invincibleTime = 2;

    HoopFlyerBall();

    void Init(Vec2 speed, float size);
    void ResetBall();
    void Jump();
    Vec2 JumpSize() const { return speed_; }
    // For example, a speed of {2, 8} gives a hop of {1.5, 6}.
    Vec2 JumpVelocity() const { return JumpSize() * 0.75f; }
    void EnableShield(bool enable) { shield_.SetActive(enable); }
    bool HasShiled() const { return shield_.IsActiveSelf(); }
    void LostShield();
    bool IsInvincible() const { return shieldLost_.IsActiveSelf(); }
    void SwishEffect(int level);
    void OnDefeat();

    void OnContactBegin(const Contact& contact) override;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

    // Must be set before the first contact with a wall: calling an empty std::function throws.
    std::function<void()> onWallLimitHit;

private:
    void SetSwishEffect(Tint color);
    void BlinkBallSprite();
    void ShowSprite(bool shown);
    void EndInvincibility();

    SceneObject &shield_, &shieldLost_;
    Trail &swishTrail1_, &swishTrail2_;
    // SwishEffect keeps it at 3 or below.
    int swishLevel_ = 1;
    Vec2 speed_;
    bool isDefeatd_ = false;
};

}  // namespace lumidor::hoop_flyer
