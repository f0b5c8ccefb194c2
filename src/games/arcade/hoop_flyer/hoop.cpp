/*
 * Shows a planned hoop, moves it and judges how the ball passes it. A pass counts when the ball
 * enters above the ring and leaves below it, both seen from the ring's own side. A hoop that is
 * passed or lost fades, and its listener may then Spawn the same object again. The true place of a
 * moving hoop changes in physics steps; frames only draw it between the last two.
 */
#include "games/arcade/hoop_flyer/hoop.h"

#include "platform/base/palette.h"
#include "platform/scene/time.h"

namespace lumidor::hoop_flyer {
namespace {

constexpr float hoopGameOverOffset = 2.2f;  // so far behind the ball a hoop is lost
constexpr Tint defaultColor = Palette::honey, colorInverted = Color::Hex(0xF7A8D8);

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
      lineRenderer_(object.Add("Path").With<Line>(Palette::white.WithAlpha(0.45f), 0.07f)),
      shield_(AddPicture(container_, "shield", hoops::Wake, {}, {0, 0.3f}).object),
      hazards_(container_.Add("Hazards")),
      inverted_(AddPicture(container_, "arrow", hoops::Wake, {}, {0, 0.9f}).object),
      fireEffect_(container_.Add("Fire").With<Particles>(Flames(), Palette::honey))
{
    fireEffect_.order = hoops::RingBack;
    for (float side : {-1.f, 1.f}) AddPicture(hazards_, "spikes", hoops::Sparks, {}, {side * halfWidth, 0});
}

void HoopFlyerHoop::Spawn(const HoopPlan& plan)
{
    using enum HoopPlan::Kind;
    gotHit_ = isValid_ = isScored_ = false;
    object.SetAt(plan.at);
    SetRotation(plan.angle);
    Appear(plan.scale);
    place_ = placeBefore_ = {};
    EnableShield(plan.kind == Shield);
    EnableHazards(plan.kind == Hazard);
    SetInverted(plan.kind == Inverted);
    lineRenderer_.object.SetActive(plan.movement.has_value());
    if (plan.movement) SetMoviment(*plan.movement);
}

void HoopFlyerHoop::SetInverted(bool inverted)
{
    Paint(inverted ? colorInverted : defaultColor);
    inverted_.SetActive(inverted);
}

void HoopFlyerHoop::SetMoviment(const HoopPlan::Movement& movement)
{
    moveTo_ = movement.to;
    speed_ = movement.speed;
    // The path belongs to object and not to container_, so it stays put while the ring runs along
    // it.
    lineRenderer_.points = {{}, moveTo_};
    lineRenderer_.order = movement.isHorizontal ? hoops::PathBehindRing : hoops::PathThroughRing;
    // Sets both places, so that no frame blends from an old one, and before DoMoveTo, whose tween
    // begins at place_. A start of 0.5 on a path to (0, 2) puts the ring at (0, 1).
    PutContainer(placeBefore_ = moveTo_ * movement.start);
    DoMoveTo();
}

void HoopFlyerHoop::DoMoveTo()
{
    // The two legs start each other, so the ring swings until StopMoving cancels the current one.
    MoveContainer(moveTo_).SetOnComplete([this] { DoMoveBack(); });
}

void HoopFlyerHoop::DoMoveBack()
{
    MoveContainer({}).SetOnComplete([this] { DoMoveTo(); });
}

Tween HoopFlyerHoop::MoveContainer(Vec2 to)
{
    // The time follows from the way left: on a path of 2 at speed 1, a ring that starts halfway
    // needs 1 second for its first leg and 2 for each later one. The speed must be above 0.
    movement_ = GameTween::Value(container_, place_, to, Distance(place_, to) / speed_);
    return movement_.SetCurve(Ease::InOutSine).SetRunOnPhysicsStep().SetOnUpdate([this](Vec2 place) {
        PutContainer(place);
    });
}

void HoopFlyerHoop::PutContainer(Vec2 place)
{
    place_ = place;
    container_.SetAt(place);
}

void HoopFlyerHoop::Resolve()
{
    isScored_ = true;
    Despawn();
}

void HoopFlyerHoop::Despawn()
{
    // The fade counts in physics steps too, since its end decides when the next hoop is planned.
    Vanish().SetRunOnPhysicsStep().SetOnComplete([this] { OnFadeComplete(); });
}

void HoopFlyerHoop::OnFadeComplete()
{
    // Switched off before the call, because the listener may place the hoop anew within it.
    object.SetActive(false);
    listener_.OnHoopDespawned(*this);
}

void HoopFlyerHoop::EnableFireEffect(bool enable)
{
    // A scored hoop keeps the fire it had while it fades.
    if (!isScored_) fireEffect_.object.SetActive(enable);
}

float HoopFlyerHoop::BallHeight() const
{
    // In the ring's own space, so an inverted hoop has to be entered from below.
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
    // A ball that slips back out at the top has not passed, and may enter again.
    if (!CanScore() || !isValid_ || BallHeight() >= 0) return;
    // Before the report, which sets the fire of all hoops anew. The shield is put out only after
    // it, since the report reads it.
    Resolve();
    listener_.OnPointDone(*this, !gotHit_, shield_.IsActiveSelf());
    EnableShield(false);
}

void HoopFlyerHoop::OnFrame()
{
    // A step takes its whole length off, which may leave less than 0; the clamp keeps the share
    // below between 0 and 1.
    sinceStep_ = std::clamp(sinceStep_ + Time::Delta(), 0.f, Time::physicsStep);
    if (place_ != placeBefore_) container_.SetAt(Lerp(placeBefore_, place_, sinceStep_ / Time::physicsStep));
}

void HoopFlyerHoop::OnPhysicsStep()
{
    sinceStep_ -= Time::physicsStep;
    // Frames have left the container between two places, so it is put back on the true one.
    // Otherwise what the ball touches would depend on the frame rate.
    if (std::exchange(placeBefore_, place_) != place_) PutContainer(place_);
    // With the ball at 10, a hoop at 7.8 still waits and one at 7.7 is lost.
    if (!CanScore() || Position().x >= target_->Position().x - hoopGameOverOffset) return;
    Despawn();
    listener_.OnHoopMiss();
}

}  // namespace lumidor::hoop_flyer
