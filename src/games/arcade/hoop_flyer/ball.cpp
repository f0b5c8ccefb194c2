#include "games/arcade/hoop_flyer/ball.h"

#include "games/arcade/hoop_flyer/hoop.h"
#include "platform/base/palette.h"

namespace lumidor::hoop_flyer {
namespace {

constexpr int invincibleBlinkAmount = 16;

struct SwishLook {
    Tint ball, trail;
    float trailSeconds;
};
constexpr SwishLook swishLooks[] = {
    {Palette::coral, Palette::white.WithAlpha(0.3f), 0.45f},
    {Color::Hex(0xF5853F), Palette::white.WithAlpha(0.65f), 0.6f},
    {Color::Hex(0xFFD447), Palette::honey.WithAlpha(0.85f), 0.8f},
};

}  // namespace

HoopFlyerBall::HoopFlyerBall()
    : WingedBall(gravityScale, Palette::coral, Color{0, 0, 0, 0.2f}),
      shield_(AddPicture(upright_, "shield", hoops::Ball).object),
      shieldLost_(AddPicture(upright_, "shield", hoops::Ball, Palette::white.WithAlpha(0.3f)).object)
{}

void HoopFlyerBall::Init(Vec2 speed, float size)
{
    speed_ = speed;
    SetSize(size);
}

void HoopFlyerBall::ResetBall()
{
    WingedBall::ResetBall();
    isDefeated_ = false;
    EnableShield(false);
    EndInvincibility();
    SwishEffect(1);
    PlaySpawnAnimation();
}

void HoopFlyerBall::Jump()
{
    rigidbody_.simulated = true;
    Hop(JumpVelocity());
}

void HoopFlyerBall::LostShield()
{
    EnableShield(false);
    shieldLost_.SetActive(true);
    GameTween::Cancel(shieldLost_);
    GameTween::Value(shieldLost_, 0.f, float(invincibleBlinkAmount), invincibleTime)
        .SetCurve(Ease::Linear)
        .SetOnUpdate([this](float step) { ShowSprite(int(step) % 2 == 1); })
        .SetOnComplete([this] { EndInvincibility(); });
}

void HoopFlyerBall::EndInvincibility()
{
    shieldLost_.SetActive(false);
    ShowSprite(true);
}

void HoopFlyerBall::ShowSprite(bool shown)
{
    for (auto* part : {&look_, &shade_.object, &wings_.object}) part->SetActive(shown);
}

void HoopFlyerBall::SwishEffect(int level)
{
    auto& look = swishLooks[std::min(level, 3) - 1];
    sprite_.tint = look.ball;
    trail.tint = look.trail;
    trail.seconds = look.trailSeconds;
}

void HoopFlyerBall::OnDefeat()
{
    if (isDefeated_) return;
    isDefeated_ = true;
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
