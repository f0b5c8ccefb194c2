/*
 * Draws a switch that holds no value of its own. Pressed() asks the getter, hands the opposite to
 * the setter and lets AnimateTo() move the looks there; activation calls AnimateTo() too, with no
 * duration, which is what first brings the knob from the middle to its side.
 */
#include "shell/settings/toggle_button.h"

#include "framework/audio_manager.h"
#include "framework/haptic.h"
#include "framework/tween/tween.h"
#include "platform/base/palette.h"
#include "platform/input/double_click.h"

namespace lumidor {
namespace {

constexpr Vec2 trackSize{132, 76};
// With a radius of 30 the knob reaches 58 of the 66 from the middle to the track's end. That
// leaves 8 there, as much as above and below it.
constexpr float knobSize = 60, way = 28;  // of the knob, from the middle
constexpr Tint off = Palette::Pair(0xBFC1CC, 0x61647A);

}  // namespace

ToggleButton::ToggleButton(std::function<bool()> getValue, std::function<void(bool)> setValue, float margin)
    : getValue(std::move(getValue)), setValue(std::move(setValue))
{
    auto& track = object.Add(
        "Switch", {.at = {-margin - trackSize.x / 2, 0}, .size = trackSize, .anchor = Anchors::Right});
    background_ = track.With<Shape>(off, trackSize.y / 2);
    knob_ = track.Add("Knob", {.size = {knobSize, knobSize}});
    knob_->With<Shape>(Palette::white, knobSize / 2);
    checkIcon_ = knob_->Add("Tick", {.size = {44, 44}}).With<Image>("tick", Palette::leaf);
}

void ToggleButton::Pressed()
{
    EndDoubleClick();  // it would change nothing
    bool on = !getValue();
    setValue(on);
    AnimateTo(on, 0.2f);
    AudioManager::Play(on ? "switch_on" : "switch_off");
    if (playHapticOnValueChange) Haptic::LightFeedback();
}

void ToggleButton::AnimateTo(bool isOn, float duration)
{
    // A second tap within the 0.2 of the first would otherwise leave two animations pulling at the
    // same part. The new ones ignore the time scale, so the switch also moves while the game's
    // time is slowed or stopped.
    for (SceneObject* part : {&background_->object, knob_.get(), &checkIcon_->object})
        VespinTween::Cancel(*part);
    VespinTween::Color(*background_, isOn ? Palette::leaf : off, duration).SetIgnoreTimeScale();
    VespinTween::Move(*knob_, Vec2{isOn ? way : -way, 0}, duration)
        .SetLocalCoordinate()
        .SetCurve(Ease::Smooth)
        .SetIgnoreTimeScale();
    VespinTween::Alpha(*checkIcon_, isOn ? 1 : 0, duration).SetIgnoreTimeScale();
}

}  // namespace lumidor
