/*
 * Builds the texts and the cross once, then only switches them on and off. Each change of the
 * combo hides the cross and sets the swish line; the shield text fades by itself, and a failure
 * hides both.
 */
#include "games/arcade/hoop_flyer/labels.h"

#include "foundation/text/format.h"
#include "framework/tween/tween.h"
#include "platform/draw/image.h"
#include "platform/scene/object.h"

namespace lumidor::hoop_flyer {
namespace {

constexpr TextStyle style{.size = 68, .tint = Palette::white, .weight = Weight::Bold};
constexpr Vec2 lineSize{700, 90};

}  // namespace

Labels::Labels()
    : textSwishTextUI_(object.Add("Swish", {.at = {0, 590}, .size = lineSize})),
      textSwishComboUI_(
          textSwishTextUI_.Add("Combo", {.at = {0, -80}, .size = lineSize}).With<Text>("", style)),
      textShieldUI_(object.Add("Shield", {.at = {0, 410}, .size = lineSize, .active = false})
                        .With<LocalizedRichText>("Shield!", style)),
      imageFailedUI_(object.Add("Failed", {.at = {0, 330}, .size = {200, 200}}))
{
    textSwishTextUI_.With<LocalizedRichText>("Swish!", style);
    imageFailedUI_.With<Image>("signs/cross", Palette::white);
}

void Labels::ShowCombo(int multiplier)
{
    textSwishTextUI_.SetActive(multiplier > 1);
    textSwishComboUI_.Set(Format("X{0}", multiplier));
    if (multiplier > 1) GameTween::Punch(textSwishTextUI_);
}

void Labels::FlashShield()
{
    // The fade of an earlier flash may still be waiting or running and would dim the new one.
    GameTween::Cancel(textShieldUI_);
    textShieldUI_.object.SetActive(true);
    // An earlier fade has left this at 0.
    textShieldUI_.alpha = 1;
    GameTween::Alpha(textShieldUI_, 0, 0.4f).SetDelay(1);
}

void Labels::ShowFailed(bool failed)
{
    imageFailedUI_.SetActive(failed);
    if (!failed) return;
    GameTween::Punch(imageFailedUI_);
    for (auto* text : {&textSwishTextUI_, &textShieldUI_.object}) text->SetActive(false);
}

}  // namespace lumidor::hoop_flyer
