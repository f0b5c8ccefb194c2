/*
 * Builds a cannon and animates its aiming and its shot. LookAt and Shoot do not call each other:
 * the caller chains them through the callbacks, so that the barrel points at the target before the
 * ball leaves. There is a single ball, so one shot must land before the next begins.
 */
#include "games/party/naval_battle/view/canon.h"

#include "games/party/naval_battle/view/effects.h"
#include "platform/base/palette.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"

namespace lumidor::naval_battle {
namespace {

constexpr float canonballAirTime = 0.15f, canonballSize = 36;
constexpr int canonballOrder = 30;

// The ball is largest at the top of its arc.
float CanonballSizeCurve(float progress)
{
    return 1 + 0.8f * Ease::Pulse.At(progress);
}

}  // namespace

BattleshipCanon::BattleshipCanon(Player player)
{
    transition_ = object.With<WTransition>(Looks::Pop());
    carriage_ = object.Add("Carriage", {.turn = player == Player::RED ? 0.f : 180.f});
    carriage_->Add("Wheels").With<Image>("naval_battle/wheels", Palette::Pair(0x2B2D42, 0x8893B5));

    auto& barrel = carriage_->Add("Barrel");
    barrel.With<Image>(player == Player::RED ? "naval_battle/red_barrel" : "naval_battle/blue_barrel");
    squash_ = barrel.With<SquashStretch>();
    squash_->isPlaying = false;
    squash_->modificatore = 1.3f;
    squash_->velocita = 4;

    mouthRenderer_ = carriage_->Add("Mouth", {.at = {0, 68}});
    shootParticle_ = AddEffect(*mouthRenderer_, Effect::Shoot);
    // Set before the effect becomes active, or it would go off as soon as the cannon appears.
    shootParticle_->playsAtOnce = false;
    shootParticle_->object.SetActive(true);

    canonball_ = object.Add("Canonball", {.size = {canonballSize, canonballSize}, .active = false});
    canonball_->With<Shape>(Palette::ink, canonballSize / 2).order = canonballOrder;
}

void BattleshipCanon::LookAt(Vec3 target, Tween::Action callback)
{
    Vec3 way = target - object.Position();
    // Measures from straight up, with left positive: a target to the right gives -90, one to the
    // left 90.
    float angle = std::atan2(-way.x, way.y) * 180 / pi;
    GameTween::RotateZ(*carriage_, angle, lookAtAnimationTime)
        .SetCurve(Ease::Smooth)
        .SetOnComplete(std::move(callback));
}

void BattleshipCanon::Shoot(Vec3 target, Tween::Action callback, float animationTimeMultiplier)
{
    squash_->PlayOneShot();
    shootParticle_->Play();
    canonball_->SetActive(true);
    // The mouth turns with the carriage, so its position is read at the moment of the shot.
    Vec3 from = mouthRenderer_->Position();
    auto fly = [this, from, target](float progress) {
        canonball_->SetPosition(Lerp(from, target, progress));
        canonball_->SetScale(CanonballSizeCurve(progress));
    };
    // Puts the ball at the mouth at once. Otherwise it could show for a moment where the last shot
    // ended.
    fly(0);
    GameTween::Value(*canonball_, 0.f, 1.f, canonballAirTime * animationTimeMultiplier)
        .SetOnUpdate(fly)
        .SetOnComplete([this, callback = std::move(callback)] {
            // Hidden before the callback, so that a callback which shoots again keeps its ball
            // visible.
            canonball_->SetActive(false);
            callback();
        });
}

}  // namespace lumidor::naval_battle
