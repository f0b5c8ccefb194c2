// One of the three hoops that take turns ahead of the ball. It tells how the ball passed it.
#pragma once
#include "games/arcade/hoop_flyer/course.h"
#include "games/arcade/shared/hoops/ring.h"
#include "platform/draw/line.h"
#include "platform/draw/particles.h"

namespace lumidor::hoop_flyer {

class HoopFlyerHoop;

class HoopListener {
public:
    virtual void OnHoopHit(bool hasHazards, bool isFirstHit) = 0;
    virtual void OnPointDone(HoopFlyerHoop& hoop, bool isSwish, bool addShield) = 0;
    virtual void OnHoopMiss() = 0;
    virtual void OnInvalidDirection(HoopFlyerHoop& hoop) = 0;
    virtual void OnHoopDespawned(HoopFlyerHoop& hoop) = 0;

protected:
    ~HoopListener() = default;
};

class HoopFlyerHoop : public hoops::Ring {
public:
    HoopFlyerHoop(HoopListener& listener, SceneObject& ball);

    void Spawn(const HoopPlan& plan);
    void Despawn();
    void Resolve();  // it counts as passed, and goes
    void EnableFireEffect(bool enable);
    void StopMoving() { movement_.Cancel(); }

    void OnBallHit();
    void OnBallEnter();
    void OnBallExit();
    void OnPhysicsStep() override;

private:
    void EnableShield(bool enable) { shield_.SetActive(enable); }
    void EnableHazards(bool enable) { hazards_.SetActive(enable); }
    void SetRotation(float angle) { container_.SetTurn(angle); }
    void SetInverted(bool inverted);
    void SetMoviment(const HoopPlan::Movement& movement);
    void DoMoveTo();
    void DoMoveBack();
    Tween MoveContainer(Vec2 to);
    void OnFadeComplete();
    float BallHeight() const;  // above the ring's own upper side

    HoopListener& listener_;
    Ref<SceneObject> target_;
    Line& lineRenderer_;
    SceneObject &shield_, &hazards_, &inverted_;
    Particles& fireEffect_;
    Tween movement_;
    Vec2 moveTo_;
    float speed_ = 0;  // both ways
    bool gotHit_ = false, isValid_ = false, isScored_ = false;
};

}  // namespace lumidor::hoop_flyer
