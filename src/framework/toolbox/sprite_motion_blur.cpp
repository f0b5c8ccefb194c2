/*
 * Draws a trail of image copies between the object's last sampled pose and its present one.
 * OnStart makes the copies in a container beside the object; OnFrame passes on changes of order
 * and colour and calls Sample whenever enough real time has gone by. Without an Image no container
 * is made, and the other methods then do nothing.
 */
#include "framework/toolbox/sprite_motion_blur.h"

#include "foundation/log/enforce.h"
#include "framework/elemento_grafico.h"
#include "framework/rotation.h"
#include "platform/draw/image.h"
#include "platform/scene/time.h"

namespace lumidor {

void SpriteMotionBlur::OnStart()
{
    image_ = object.Get<Image>();
    if (!Enforce::NotNullKelvar(image_)) return;
    tint_ = image_->tint;
    alpha_ = image_->alpha;
    container_ = object.Parent()->Add(object.name + "_MotionBlur");
    for (int i = 0; i < numeroSamples; ++i) {
        auto& copy = container_->Add("Sample", {.size = object.Size(), .pivot = object.Pivot()})
                         .With<Image>(image_->picture, tint_);
        copy.layer = image_->layer;
        copies_.push_back(copy);
    }
    ApplyOrderAndAlphas();
    // An activation before the container existed did nothing, so the trail is started here.
    OnActivated();
}

void SpriteMotionBlur::ApplyOrderAndAlphas()
{
    wasAbove_ = disegnaSopra;
    int n = int(copies_.size());
    float alpha = ElementoGrafico(*image_).GetAlpha();
    for (int i = 0; i < n; ++i) {
        ElementoGrafico(*copies_[i]).SetAlpha((alpha + (disegnaSopra ? 0 : float(i))) / float(n));
        // With 5 copies and an image at order 10, the copies get 15 down to 11 above it, or 9 down
        // to 5 below it.
        copies_[i]->order = disegnaSopra ? image_->order + n - i : image_->order - 1 - i;
    }
}

void SpriteMotionBlur::FollowColor()
{
    if (tint_ == image_->tint && alpha_ == image_->alpha) return;
    tint_ = image_->tint;
    alpha_ = image_->alpha;
    for (auto& copy : copies_) copy->tint = tint_, copy->alpha = alpha_;
}

void SpriteMotionBlur::OnFrame()
{
    if (!container_ || !image_) return;
    if (wasAbove_ != disegnaSopra) ApplyOrderAndAlphas();
    FollowColor();
    timer_ += Time::UnscaledDelta();
    if (timer_ < frequenzaSampling) return;
    // The remainder is dropped: with frames of 0.016 s and an interval of 0.025 s, every second
    // frame takes a sample.
    timer_ = 0;
    Sample();
}

// The object's pose, but for the parts that the copies don't follow.
SpriteMotionBlur::Pose SpriteMotionBlur::Followed() const
{
    // A part that isn't followed repeats its previous value, so it neither moves the copies nor
    // counts as a change.
    return {posizione ? object.Position() : previous_.position, scala ? object.Scale() : previous_.scale,
            rotazione ? object.Euler() : previous_.angles};
}

void SpriteMotionBlur::Sample()
{
    Pose now = Followed();
    float placed = 0;
    for (auto& copy : copies_) {
        // The shares run from 1/n to 1: with 5 copies and a move from x = 0 to 10, they stand at
        // 2, 4, 6, 8 and 10.
        float share = ++placed / float(copies_.size());
        copy->object.SetPosition(pendingPosition_.value_or(Lerp(previous_.position, now.position, share)));
        copy->object.SetScale(pendingScale_.value_or(Lerp(previous_.scale, now.scale, share)));
        copy->object.SetEuler(pendingAngles_.value_or(TurnBetween(previous_.angles, now.angles, share)));
        // At rest the copies are hidden.
        copy->SetEnabled(now != previous_);
    }
    previous_ = now;
    // What the copies don't follow stays as it was given.
    if (!posizione) previous_.position = pendingPosition_.value_or(now.position);
    if (!scala) previous_.scale = pendingScale_.value_or(now.scale);
    if (!rotazione) previous_.angles = pendingAngles_.value_or(now.angles);
    pendingPosition_ = pendingScale_ = pendingAngles_ = std::nullopt;
}

void SpriteMotionBlur::DisattivaSamples()
{
    for (auto& copy : copies_)
        if (copy) copy->SetEnabled(false);
}

void SpriteMotionBlur::DistruggiSamples()
{
    if (container_) container_->Destroy();
}

void SpriteMotionBlur::OnActivated()
{
    if (!container_) return;
    // Starting from the present pose avoids a streak from where the object was when it was
    // switched off.
    previous_ = {object.Position(), object.Scale(), object.Euler()};
    Sample();
    container_->SetActive(true);
}

void SpriteMotionBlur::OnDeactivated()
{
    if (container_) container_->SetActive(false);
}

}  // namespace lumidor
