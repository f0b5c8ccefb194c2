#include "games/arcade/hoop_race/ball.h"

#include "games/arcade/hoop_race/hoops_manager.h"
#include "platform/base/palette.h"

namespace lumidor::hoop_race {
namespace {

constexpr float gravityScale = 1.8f, spawnDelay = 0.75f;

}  // namespace

BallController::BallController(int id, Tint color) : WingedBall(gravityScale, Palette::white, color), id_(id)
{}

void BallController::Init(const hoops::BallData& configs, Vec2 speed)
{
    configs_ = configs;
    speed_ = speed;
    SetSize(configs.Size);
    ResetBall();
    PlaySpawnAnimation().SetDelay(spawnDelay).SetOnComplete([this] { rigidbody_.simulated = true; });
}

bool BallController::Jump()
{
    if (!interactable_ || Position().y > configs_.MaxBallHeight) return false;
    Hop(speed_);
    return true;
}

void BallController::SetInteractable(bool interactable)
{
    interactable_ = interactable;
    GameTween::Alpha(look_, interactable ? 1 : 0.5f, 0.3f);
}

void BallController::OnContactBegin(const Contact& contact)
{
    onBump(contact.other->object.FindAbove<Hoop>() != nullptr);
}

void BallController::OnTriggerEnter(Collider& other)
{
    if (auto* hoop = other.object.FindAbove<Hoop>()) triggerCollisions_[hoop] = Position();
}

void BallController::OnTriggerExit(Collider& other)
{
    auto* hoop = other.object.FindAbove<Hoop>();
    auto entry = triggerCollisions_.find(hoop);
    if (entry == triggerCollisions_.end()) return;
    if (!configs_.AllowScoreFromBelow && rigidbody_.Velocity().y > 0) return;
    bool wentThrough = Distance(entry->second, Position()) >= 2 * radius;
    triggerCollisions_.erase(entry);
    if (wentThrough && hoop->CanScore()) onPassed(*hoop);
}

}  // namespace lumidor::hoop_race
