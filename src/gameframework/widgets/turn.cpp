/*
 * Builds a sign with a player's face and a text, and shows it for a moment each time the object is
 * switched on. Activation hides what the sign stands in for and starts a routine. That routine
 * ends by switching the object off, and only this deactivation brings the hidden object back.
 */
#include "gameframework/widgets/turn.h"

#include "framework/transition.h"
#include "gameframework/widgets/ground_ink.h"
#include "platform/draw/canvas.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"
#include "platform/input/pointer.h"
#include "platform/widgets/layout.h"
#include "ui/localized_text.h"

namespace lumidor {
namespace {

constexpr double secondsShown = 0.9;

}  // namespace

Turn::Turn(const Look& look) : inPlaceOf_(look.inPlaceOf)
{
    canvasGroup = object.With<Group>();
    // The sign starts switched off, since GoCo brings it in through its transition.
    Place place{.size = {620, 150}, .active = false};
    if (look.isSmall) place = {.at = {0, -192}, .size = {620, 52}, .anchor = Anchors::Top, .active = false};
    sign_ = object.Add("Sign", place);
    if (!look.isSmall) sign_->With<Shape>(Palette::card, 75.f, 8.f).shadow = 24;
    sign_->With<TouchBlocker>();
    sign_->With<WTransition>(Looks::Pop());

    float face = look.isSmall ? 46 : 93;
    sign_->With<Row>(look.isSmall ? 12.f : 24.f);
    sign_->Add("Face", {.size = {face, face * 1.05f}})
        .With<Image>(look.player == Player::RED ? "players/red" : "players/blue");
    text_ = sign_->Add("Text").With<LocalizedRichText>(
        look.text, TextStyle{.size = look.isSmall ? 40.f : 60.f, .weight = Weight::Bold});
    if (look.isSmall) text_->object.With<GroundInk>(*text_);
}

// As wide as the text in the language of the moment, so that the face stands beside it.
void Turn::OnFrame()
{
    text_->object.SetSize({text_->Preferred().x + 2, sign_->Size().y});
}

void Turn::OnActivated()
{
    // Gives the text its width before the sign begins to appear, without waiting for the next
    // frame.
    OnFrame();
    if (inPlaceOf_) inPlaceOf_->SetActive(false);
    StartRoutine(GoCo());
}

void Turn::OnDeactivated()
{
    if (inPlaceOf_) inPlaceOf_->SetActive(true);
}

Routine Turn::GoCo()
{
    sign_->Get<WTransition>()->Appear();
    co_await Seconds(secondsShown);
    // The object goes off only in the callback, so the sign can finish its way out before
    // inPlaceOf_ returns.
    sign_->Get<WTransition>()->Disappear([this] { object.SetActive(false); });
}

}  // namespace lumidor
