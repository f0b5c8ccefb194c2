/*
 * Turns a racer's hops and collisions into events for the race. Entering a hoop's trigger stores
 * where the ball was, and leaving it compares that with where the ball is now, to tell a pass from
 * a touch. Init must run before the first Jump, which takes its speed and height limit from there.
 */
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
    SetSize(configs.Size);
    ResetBall(speed);
    SetInteractable(true);
    // Physics starts when the animation ends; BallsAppearCo waits for this flag on both balls.
    PlaySpawnAnimation().SetDelay(spawnDelay).SetOnComplete([this] { rigidbody_.simulated = true; });
}

void BallController::ResetBall(Vec2 speed)
{
    WingedBall::ResetBall();
    speed_ = speed;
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
    if (auto* area = other.object.Find<HoopScoreArea>()) triggerCollisions_[area] = Position();
}

void BallController::OnTriggerExit(Collider& other)
{
    auto* area = other.object.Find<HoopScoreArea>();
    // Without a score area this looks up null, which is never stored, and returns below.
    auto entry = triggerCollisions_.find(area);
    if (entry == triggerCollisions_.end()) return;
    if (!configs_.AllowScoreFromBelow && rigidbody_.Velocity().y > 0) return;
    // At a radius of 0.5 the ball must leave at least 1 away from where it entered.
    bool wentThrough = Distance(entry->second, Position()) >= 2 * radius;
    triggerCollisions_.erase(entry);
    if (wentThrough && area->parent.CanScore()) onPassed(area->parent);
}

}  // namespace lumidor::hoop_race
