// Flies the ball on its object for the computer. It looks once in each physics step, so that it races alike
// at every frame rate.
#pragma once
#include <vector>

#include "games/arcade/hoop_race/computer_player.h"
#include "games/arcade/hoop_race/controller.h"

namespace lumidor::hoop_race {

class AIController : public Component {
public:
    // Before the first hoops are placed.
    void Init(ControllerHoopFlyer& controller, const AIData& aiConfigs);
    void OnPhysicsStep() override;

private:
    void AddHoop(Hoop& hoop);
    void RemoveHoop(Hoop& hoop) { std::erase(hoops_, &hoop); }
    void Jump() { controller_->Jump(ball_->Id()); }

    Ref<ControllerHoopFlyer> controller_;
    Ref<BallController> ball_;
    std::optional<JumpRule> rule_;
    bool hasStarted_ = false;
    std::vector<Hoop*> hoops_;  // its own that can still score, the nearest first
};

}  // namespace lumidor::hoop_race
