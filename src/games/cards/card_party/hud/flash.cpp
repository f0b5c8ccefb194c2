/*
 * Builds a disc on a white rim and, on each call of Flash, tints it, brings it up and starts the
 * routine that takes it away again.
 */
#include "games/cards/card_party/hud/flash.h"

#include "platform/base/palette.h"
#include "platform/draw/shape.h"

namespace lumidor::card_party {
namespace {

Routine DisappearCo(WTransition* transition, float delay)
{
    co_await Seconds(delay);
    transition->Disappear();
}

}  // namespace

CardPartyFlash::CardPartyFlash(const char* sound) : transition_(object.With<WTransition>(Looks::Pop(0.3f)))
{
    object.With<SortingGroup>(overlayOrder);
    object.Add("Rim", {.size = object.Size()}).With<Shape>(Palette::white, object.Size().x).shadow = 24;
    auto& disc = object.Add("Disc", {.size = object.Size() * 0.9f});
    ActiveColorImages.push_back(disc.With<Shape>(Palette::white, object.Size().x));
    if (sound) transition_.entryAnimation.sound = WTransition::SoundParameters{.sound = {sound}};
}

float CardPartyFlash::Flash(Tint color)
{
    for (auto& image : ActiveColorImages) image->tint = color;
    // The sign is optional, and its ink is chosen to go with the disc's colour.
    if (sign) sign->tint = Palette::InkOn(color);
    transition_.Appear();
    // ShowTime counts from the end of the entry: with an entry of 0.3 s the exit starts at 0.55 s.
    float shown = transition_.entryAnimation.TotalAnimationTime() + ShowTime;
    // A routine left from an earlier flash would take this one away too soon.
    hiding_.Stop();
    hiding_ = StartRoutine(DisappearCo(&transition_, shown));
    return shown + transition_.exitAnimation.TotalAnimationTime();
}

}  // namespace lumidor::card_party
