// One of the three hoops that take turns ahead of the ball. It tells how the ball passed it.
//
// It moves and retires in physics steps, so that a flight is the same at every frame rate. Between two steps
// it is drawn on its way, as the ball is.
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
    void OnFrame() override;

private:
    void EnableShield(bool enable) { shield_.SetActive(enable); }
    void EnableHazards(bool enable) { hazards_.SetActive(enable); }
    void SetRotation(float angle) { container_.SetTurn(angle); }
    void SetInverted(bool inverted);
    void SetMoviment(const HoopPlan::Movement& movement);
    void DoMoveTo();
    void DoMoveBack();
    Tween MoveContainer(Vec2 to);
    void PutContainer(Vec2 place);
    void OnFadeComplete();
    float BallHeight() const;  // above the ring's own upper side

    HoopListener& listener_;
    Ref<SceneObject> target_;
    Line& lineRenderer_;
    SceneObject &shield_, &hazards_, &inverted_;
    Particles& fireEffect_;
    Tween movement_;
    Vec2 moveTo_;
    float speed_ = 0;           // both ways
    Vec2 place_, placeBefore_;  // of the container, after the last physics step and before it
    float sinceStep_ = 0;       // seconds
    bool gotHit_ = false, isValid_ = false, isScored_ = false;
};

}  // namespace lumidor::hoop_flyer
