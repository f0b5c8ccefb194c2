// A racer's ball. It tells what it bumps into, and when it has gone all the way through a hoop.
#pragma once
#include <map>

#include "games/arcade/shared/hoops/winged_ball.h"
#include "platform/base/event.h"

namespace lumidor::hoop_race {

class Hoop;
class HoopScoreArea;

class BallController : public hoops::WingedBall {
public:
    BallController(int id, Tint color);

    void Init(const hoops::BallData& configs, Vec2 speed);
    void ResetBall(Vec2 speed);
    int Id() const { return id_; }
    bool Jump();  // false where it flies too high, or is not interactable
    void SetInteractable(bool interactable);

    void OnContactBegin(const Contact& contact) override;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

    Event<bool> onBump;  // whether against a hoop
    Event<Hoop&> onPassed;

private:
    int id_;
    hoops::BallData configs_;
    Vec2 speed_;
    bool interactable_ = true;
    std::map<const HoopScoreArea*, Vec2> triggerCollisions_;  // where the ball entered
};

}  // namespace lumidor::hoop_race
