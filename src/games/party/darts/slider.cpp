/*
 * Sweeps a knob along a track. StartMoving only sets a flag; from then on each physics step moves
 * the value, turns it at the ends and lets it tick, until StopMoving leaves it where it is. Value
 * and knob change together in SetValue, so they agree. SetEnabled, Show and Hide touch only the
 * look.
 */
#include "games/party/darts/slider.h"

#include "framework/audio_manager.h"
#include "framework/transition.h"
#include "framework/tween/tween.h"
#include "games/party/darts/sounds.h"
#include "platform/base/palette.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"
#include "platform/scene/time.h"

namespace lumidor::darts {
namespace {

constexpr Tint enabledColor = Palette::ink.WithAlpha(0.5f), disabledColor = Palette::ink.WithAlpha(0.14f);
constexpr float knobSize = 76;

}  // namespace

DartsSlider::DartsSlider()
{
    object.With<Rivezuruvov>(Looks::Fade());
    Vec2 size = object.Size();
    // Longer than the object by its own height, half of it at each end, so the rounded ends lie
    // beyond -1 and 1.
    background_ =
        object.Add("Track", {.size = size + Vec2{size.y, 0}}).With<Shape>(disabledColor, size.y / 2);

    hitPlace_ = object.Add("HitPlace", {.size = {32, 32}, .active = false});
    hitPlace_->With<Shape>(Palette::ink, 16.f);
    pressEffect_ = object.Add("PressEffect", {.size = {knobSize, knobSize}, .active = false});
    pressEffect_->With<Shape>(Palette::white, knobSize / 2);

    knob_ = object.Add("Knob", {.size = {knobSize, knobSize}});
    knob_->With<Image>("darts/knob");
    knobScaleAnimation_ = knob_->With<Scala>(1.3f);
    knobScaleAnimation_->SetIsPlaying(false);
}

void DartsSlider::SetValue(float value)
{
    value_ = value;
    knob_->SetAt({value * object.Size().x / 2, 0});
}

// At an end it always heads inwards: merely reversing could leave it flipping there for ever.
void DartsSlider::OnPhysicsStep()
{
    if (!isPlaying_) return;
    // The value isn't cut off at an end, so it can pass 1 by a part of a step.
    SetValue(value_ + Time::physicsStep * speed_ * float(direction_));
    if (std::abs(value_) >= 1) direction_ = value_ > 0 ? -1 : 1;
    Tick();
}

// The timer starts at 0, so the first step of the first sweep is heard at once.
void DartsSlider::Tick()
{
    if (soundTimer_ > 0) {
        soundTimer_ -= Time::physicsStep;
        return;
    }
    soundTimer_ = DartsSounds::ReticleAimingDelay;
    AudioManager::Play(DartsSounds::ReticleAiming,
                       {.pitch = DartsSounds::ReticleAimingPitch, .volume = 0.3f});
}

void DartsSlider::SetEnabled(bool on)
{
    GameTween::Color(*background_, on ? enabledColor : disabledColor, 0.2f).SetReplacesSimilar();
    knob_->SetActive(on);
}

// The mark of the last stop stays on the track until here.
void DartsSlider::Show()
{
    pressEffect_->SetActive(false);
    hitPlace_->SetActive(false);
    Appear(object);
    knobScaleAnimation_->SetIsPlaying(false);
    knob_->SetScale(1);
}

void DartsSlider::Hide()
{
    Disappear(object);
}

// Does nothing while SetEnabled has the knob hidden. One mark spreads and fades, the other stays
// to show where the knob was stopped.
void DartsSlider::PlayPressEffect()
{
    constexpr float seconds = 0.3f;
    if (!knob_->IsActiveSelf()) return;
    for (auto& mark : {pressEffect_, hitPlace_}) {
        mark->SetAt(knob_->At());
        mark->SetActive(true);
    }
    GameTween::Scale(*pressEffect_, 2.2f, seconds).SetFrom(Vec3{1, 1, 1}).SetCurve(Ease::OutCubic);
    GameTween::Alpha(*pressEffect_, 0, seconds).SetFrom(0.8f);
    knobScaleAnimation_->PlayOneShot();
}

}  // namespace lumidor::darts
