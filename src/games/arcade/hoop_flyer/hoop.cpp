#include "games/arcade/hoop_flyer/hoop.h"

#include "platform/base/palette.h"

namespace lumidor::hoop_flyer {
namespace {

constexpr float missOffset = 2.2f;  // so far behind the ball a hoop is lost
constexpr Tint colorInverted = Color::Hex(0xF7A8D8);

Burst Flames()
{
    return {.size = 0.3f,
            .sizeSpread = 0.1f,
            .speed = 1.2f,
            .speedSpread = 0.5f,
            .spread = 30,
            .gravity = 1,
            .area = {2 * hoops::Ring::halfWidth, 0.3f},
            .rate = 30};
}

}  // namespace

HoopFlyerHoop::HoopFlyerHoop(HoopListener& listener, SceneObject& ball)
    : listener_(listener),
      target_(ball),
      path_(object.Add("Path").With<Line>(Palette::white.WithAlpha(0.45f), 0.07f)),
      shield_(AddPicture(container_, "shield", hoops::Wake, {}, {0, 0.3f}).object),
      hazards_(container_.Add("Hazards")),
      inverted_(AddPicture(container_, "arrow", hoops::Wake, {}, {0, 0.9f}).object),
      fireEffect_(container_.Add("Fire").With<Particles>(Flames(), Palette::honey))
{
    path_.order = hoops::Path;
    fireEffect_.order = hoops::RingBack;
    for (float side : {-1.f, 1.f}) AddPicture(hazards_, "spikes", hoops::Sparks, {}, {side * halfWidth, 0});
}

void HoopFlyerHoop::Spawn(const HoopPlan& plan)
{
    using enum HoopPlan::Kind;
    gotHit_ = isValid_ = false;
    object.SetAt(plan.at);
    container_.SetTurn(plan.angle);
    Appear(plan.scale);
    Paint(plan.kind == Inverted ? colorInverted : Palette::honey);
    shield_.SetActive(plan.kind == Shield);
    hazards_.SetActive(plan.kind == Hazard);
    inverted_.SetActive(plan.kind == Inverted);
    path_.object.SetActive(plan.movement.has_value());
    if (plan.movement) SetMovement(*plan.movement);
}

void HoopFlyerHoop::SetMovement(const HoopPlan::Movement& movement)
{
    path_.points = {{}, movement.to};
    container_.SetAt(movement.to * movement.start);
    MoveBetween(movement.to, {}, movement.speed);
}

void HoopFlyerHoop::MoveBetween(Vec2 to, Vec2 back, float speed)
{
    movement_ = GameTween::Move(container_, to, Distance(container_.At().xy(), to) / speed)
                    .SetLocalCoordinate()
                    .SetCurve(Ease::InOutSine)
                    .SetOnComplete([=, this] { MoveBetween(back, to, speed); });
}

void HoopFlyerHoop::Despawn()
{
    Vanish().SetOnComplete([this] { listener_.OnHoopDespawned(*this); });
}

void HoopFlyerHoop::EnableFireEffect(bool enable)
{
    if (CanScore()) fireEffect_.object.SetActive(enable);
}

float HoopFlyerHoop::BallHeight() const
{
    return container_.ToLocal(target_->Position()).y;
}

void HoopFlyerHoop::OnBallHit()
{
    bool isFirstHit = !gotHit_;
    gotHit_ = true;
    listener_.OnHoopHit(hazards_.IsActiveSelf(), isFirstHit);
}

void HoopFlyerHoop::OnBallEnter()
{
    if (!CanScore()) return;
    isValid_ = BallHeight() > 0;
    if (!isValid_) listener_.OnInvalidDirection(*this);
}

void HoopFlyerHoop::OnBallExit()
{
    if (!CanScore() || !isValid_ || BallHeight() >= 0) return;
    Despawn();
    listener_.OnPointDone(*this, !gotHit_, shield_.IsActiveSelf());
    shield_.SetActive(false);
}

void HoopFlyerHoop::OnLateFrame()
{
    if (!CanScore() || Position().x >= target_->Position().x - missOffset) return;
    Despawn();
    listener_.OnHoopMiss();
}

}  // namespace lumidor::hoop_flyer
