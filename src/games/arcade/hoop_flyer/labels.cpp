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
    : swish_(object.Add("Swish", {.at = {0, 590}, .size = lineSize})),
      combo_(swish_.Add("Combo", {.at = {0, -80}, .size = lineSize}).With<Text>("", style)),
      shield_(object.Add("Shield", {.at = {0, 410}, .size = lineSize, .active = false})
                  .With<LocalizedRichText>("Shield!", style)),
      failed_(object.Add("Failed", {.at = {0, 330}, .size = {200, 200}}))
{
    swish_.With<LocalizedRichText>("Swish!", style);
    failed_.With<Image>("signs/cross", Palette::white);
}

void Labels::ShowCombo(int multiplier)
{
    swish_.SetActive(multiplier > 1);
    combo_.Set(Format("X{0}", multiplier));
    if (multiplier > 1) GameTween::Punch(swish_);
}

void Labels::FlashShield()
{
    GameTween::Cancel(shield_);
    shield_.object.SetActive(true);
    shield_.alpha = 1;
    GameTween::Alpha(shield_, 0, 0.4f).SetDelay(1);
}

void Labels::ShowFailed(bool failed)
{
    failed_.SetActive(failed);
    if (failed) GameTween::Punch(failed_);
}

}  // namespace lumidor::hoop_flyer
