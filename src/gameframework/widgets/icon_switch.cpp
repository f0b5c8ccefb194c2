/*
 * Builds a two-sided switch from a track, a knob that slides between two icons, and a word below
 * each. Taps go through `Toggle`, which calls `Choose` for the other side and then raises
 * `onChanged`; code that calls `Choose` itself raises no event. The constructor ends with
 * `Choose(0, false)`, which needs the knob, icons and labels to exist already, since it colours
 * and places them all.
 */
#include "gameframework/widgets/icon_switch.h"

#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "framework/button.h"
#include "framework/haptic.h"
#include "framework/tween/tween.h"
#include "platform/base/palette.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"
#include "ui/localized_text.h"

namespace lumidor {
namespace {

constexpr float margin = 12, slideSeconds = 0.2f, unchosenIconScale = 0.9f;
// The distance between the two resting places: 480 / 2 - 12 = 228.
constexpr float way = IconSwitch::width / 2 - margin;  // of the knob
constexpr float knobHeight = IconSwitch::height - 2 * margin;

// Side 0 gives x = -114 and side 1 gives x = 114, measured from the middle of the switch.
Vec3 PlaceOf(int side)
{
    return {(side - 0.5f) * way, 0};
}

void ShowIcon(Graphic& icon, Tint tint, bool isChosen, bool animated)
{
    float scale = isChosen ? 1 : unchosenIconScale;
    // Stops what still runs on the icon, so that an earlier slide doesn't go on changing it after
    // a new choice.
    VespinTween::Cancel(icon.object);
    if (!animated) {
        icon.tint = tint;
        return icon.object.SetScale(scale);
    }
    VespinTween::Color(icon, tint, slideSeconds);
    VespinTween::Scale(icon.object, scale, slideSeconds).SetCurve(Ease::BackOut);
}

}  // namespace

IconSwitch::IconSwitch(const Side& left, const Side& right, Tint tint, std::optional<Tint> rightTint)
    : tints_{tint, rightTint.value_or(tint)}, isPair_(rightTint)
{
    // With two tints the knob is 228 wide and the switch 228 + 228 + 24 = 480; with one the knob
    // is a circle of 136 and the switch 388 wide.
    float knobWidth = isPair_ ? way : knobHeight;
    object.SetSize({way + knobWidth + 2 * margin, height});
    object.With<Shape>(isPair_ ? Palette::card : tint, height / 2, isPair_ ? 8 : 0);
    knob_ = object.Add("Knob", {.size = {knobWidth, knobHeight}});
    knob_->With<Shape>(Palette::white, knobHeight / 2);
    for (int i : {0, 1}) {
        auto& side = i == 0 ? left : right;
        icons_[i] = object.Add("Icon", {.at = PlaceOf(i), .size = {76, 76}}).With<Image>(side.icon);
        auto& label = object.Add("Label", {.at = PlaceOf(i) - Vec3{0, height / 2 + 44}, .size = {way, 50}});
        labels_[i] = label.With<LocalizedRichText>(side.label, TextStyle{.size = 34});
        if (side.label.empty()) continue;
        label.With<WButton>([this, i] {  // a word names its side
            if (i != chosen_) Toggle();
        });
    }
    object.With<WButton>([this] { Toggle(); });
    Choose(0, false);
}

void IconSwitch::Choose(int side, bool animated)
{
    // Any other value returns before a member changes, as it would index past the two tints.
    if (side != 0 && side != 1)
        return Log::Warning(
            Format("Invalid initialization of Toggle: initialSelection must be 0 or 1 and it was {0}", side));
    chosen_ = side;
    VespinTween::Cancel(knob_);
    Shape& face = *knob_->Get<Shape>();
    Tint faceTint = isPair_ ? tints_[side] : Palette::white;
    Tint onFace = isPair_ ? Palette::white : tints_[side];
    Tint besideFace = isPair_ ? Palette::softInk : Palette::white;
    if (animated) {
        VespinTween::Move(knob_, PlaceOf(side), slideSeconds).SetLocalCoordinate().SetCurve(Ease::OutCubic);
        VespinTween::Color(face, faceTint, slideSeconds);
    } else {
        knob_->SetAt(PlaceOf(side));
        face.tint = faceTint;
    }
    for (int i : {0, 1}) {
        ShowIcon(*icons_[i], i == side ? onFace : besideFace, i == side, animated);
        labels_[i]->tint = i == side ? Palette::ink : Palette::softInk;
    }
}

void IconSwitch::Toggle()
{
    Haptic::LightFeedback();
    // 1 - 0 = 1 and 1 - 1 = 0. The side changes before the event, so a listener that asks
    // `Chosen()` gets the new one.
    Choose(1 - chosen_);
    onChanged(chosen_);
}

}  // namespace lumidor
