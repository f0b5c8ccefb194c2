/*
 * Keeps the hoops meant for this ball in a list fed by the course's events, and in each racing
 * step shows the front one to the jump rule, whose yes becomes a hop.
 */
#include "games/arcade/hoop_race/ai_controller.h"

#include "platform/scene/time.h"

namespace lumidor::hoop_race {

void AIController::Init(ControllerHoopFlyer& controller, const AIData& aiConfigs)
{
    controller_ = controller;
    ball_ = *object.Find<BallController>();
    rule_.emplace(aiConfigs, controller.SelectByDifficulty(0, 1, 2), Random::Current());
    auto& course = *controller.hoopsManager;
    course.OnHoopSpawned.Add(*this, [this](Hoop& hoop) { AddHoop(hoop); });
    // A missed hoop is despawned later too, so RemoveHoop runs twice for it; the second time it
    // finds nothing to erase.
    for (auto* event : {&course.OnHoopDespawned, &course.OnHoopMissed})
        event->Add(*this, [this](Hoop& hoop) { RemoveHoop(hoop); });
}

void AIController::AddHoop(Hoop& hoop)
{
    if (hoop.Target().Id() == ball_->Id()) hoops_.push_back(&hoop);
}

void AIController::OnPhysicsStep()
{
    if (!controller_->IsRacing()) return;
    // The first racing step hops without asking the rule.
    if (!std::exchange(hasStarted_, true)) Jump();
    JumpRule::Sight sight{.ball = ball_->Position(), .difficulty = controller_->GetCurrentDifficulty()};
    if (!hoops_.empty()) sight.hoop = {hoops_.front()->Position(), hoops_.front()->Angle()};
    if (rule_->WantsToJump(sight, Time::physicsStep)) Jump();
}

}  // namespace lumidor::hoop_race
