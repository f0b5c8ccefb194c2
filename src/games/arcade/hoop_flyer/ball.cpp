/*
 * Controls the ball's hops, shield, combo glow and defeat, and passes its collisions on. Losing
 * the shield starts a blink during which the faded shield is active, and IsInvincible reads that
 * same active state. Contacts and triggers go to the hoop found above the other collider; a
 * contact without a hoop goes to onWallLimitHit, and a trigger without one is ignored.
 */
#include "games/arcade/hoop_flyer/ball.h"

#include "games/arcade/hoop_flyer/hoop.h"
#include "platform/base/palette.h"

namespace lumidor::hoop_flyer {
namespace {

constexpr int invincibleBlinkAmount = 16;

constexpr Tint defaultBallColor = Palette::coral, swishBallColor1 = Color::Hex(0xF5853F),
               swishBallColor2 = Color::Hex(0xFFD447);

Trail& AddSwishTrail(SceneObject& ball, Tint tint, float seconds)
{
    auto& trail = ball.Add("SwishTrail").With<Trail>(tint, 0.6f, seconds);
    trail.order = hoops::Wake;
    return trail;
}

}  // namespace

HoopFlyerBall::HoopFlyerBall()
    : WingedBall(gravityScale, defaultBallColor, Color{0, 0, 0, 0.2f}),
      shield_(AddPicture(upright_, "shield", hoops::Ball).object),
      shieldLost_(AddPicture(upright_, "shield", hoops::Ball, Palette::white.WithAlpha(0.3f)).object),
      swishTrail1_(AddSwishTrail(object, Palette::white.WithAlpha(0.5f), 0.6f)),
      swishTrail2_(AddSwishTrail(object, Palette::honey.WithAlpha(0.85f), 0.8f))
{}

void HoopFlyerBall::Init(Vec2 speed, float size)
{
    speed_ = speed;
    SetSize(size);
}

void HoopFlyerBall::ResetBall()
{
    WingedBall::ResetBall();
    isDefeatd_ = false;
    EnableShield(false);
    EndInvincibility();
    SwishEffect(1);
    // Cleared after SwishEffect(1) has stopped both trails, so nothing drawn before the reset
    // stays behind.
    for (auto* trail : {&swishTrail1_, &swishTrail2_}) trail->Clear();
    PlaySpawnAnimation();
}

void HoopFlyerBall::Jump()
{
    // A body that was switched off starts to move with this hop.
    rigidbody_.simulated = true;
    Hop(JumpVelocity());
}

void HoopFlyerBall::LostShield()
{
    EnableShield(false);
    shieldLost_.SetActive(true);
    BlinkBallSprite();
}

void HoopFlyerBall::BlinkBallSprite()
{
    // An earlier blink would otherwise end this one too soon.
    GameTween::Cancel(shieldLost_);
    // 16 steps in 2 seconds are 0.125 seconds each; the ball is hidden on even steps and shown on
    // odd ones.
    GameTween::Value(shieldLost_, 0.f, float(invincibleBlinkAmount), invincibleTime)
        .SetCurve(Ease::Linear)
        .SetRunOnPhysicsStep()
        .SetOnUpdate([this](float step) { ShowSprite(int(step) % 2 == 1); })
        .SetOnComplete([this] { EndInvincibility(); });
}

// The blink ends on step 16, which is even and hides the ball, so it has to be shown again here.
void HoopFlyerBall::EndInvincibility()
{
    shieldLost_.SetActive(false);
    ShowSprite(true);
}

// Leaves out shieldLost_, which stays visible while the ball blinks.
void HoopFlyerBall::ShowSprite(bool shown)
{
    for (auto* part : {&look_, &shadowRenderer_.object, &wings_.object}) part->SetActive(shown);
}

// Levels above 3 look like 3. Level 1 has no trail, level 2 the first and level 3 the second.
void HoopFlyerBall::SwishEffect(int level)
{
    swishLevel_ = std::min(level, 3);
    SetSwishEffect(swishLevel_ == 1   ? defaultBallColor
                   : swishLevel_ == 2 ? swishBallColor1
                                      : swishBallColor2);
}

// Reads swishLevel_, so that must be set first.
void HoopFlyerBall::SetSwishEffect(Tint color)
{
    sprite_.tint = color;
    swishTrail1_.emitting = swishLevel_ == 2;
    swishTrail2_.emitting = swishLevel_ == 3;
}

void HoopFlyerBall::OnDefeat()
{
    // A second crash must not drop the wings again; ResetBall clears the flag.
    if (isDefeatd_) return;
    isDefeatd_ = true;
    rigidbody_.drag = 1;
    wings_.FallOff(*object.Parent());
}

void HoopFlyerBall::OnContactBegin(const Contact& contact)
{
    if (auto* hoop = contact.other->object.FindAbove<HoopFlyerHoop>())
        hoop->OnBallHit();
    else
        onWallLimitHit();
}

void HoopFlyerBall::OnTriggerEnter(Collider& other)
{
    if (auto* hoop = other.object.FindAbove<HoopFlyerHoop>()) hoop->OnBallEnter();
}

void HoopFlyerBall::OnTriggerExit(Collider& other)
{
    if (auto* hoop = other.object.FindAbove<HoopFlyerHoop>()) hoop->OnBallExit();
}

}  // namespace lumidor::hoop_flyer
