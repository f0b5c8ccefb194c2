/*
 * Builds the aiming picture once, hidden, and adjusts it with each Show. The parent is turned so
 * that its x axis points along the shot, which lets the parts be placed by a length alone.
 */
#include "games/arcade/disc_soccer/aim_view.h"

#include "games/arcade/disc_soccer/flick.h"
#include "games/arcade/disc_soccer/pitch_view.h"
#include "platform/base/palette.h"
#include "platform/draw/image.h"

namespace lumidor::disc_soccer {
namespace {

constexpr Color weakColor = Color::Hex(0xFDF0D2, 0.9f), strongColor = Color::Hex(0xF8CB6E, 0.9f);
constexpr Color pale{1, 1, 1, 0.75f};
constexpr float maxCircleScale = 2, gripRadius = 44;

}  // namespace

// In canvas pixels, with the shot along the x axis.
AimView::AimView()
{
    arrows_ = object.Add("Arrows", {.scale = pixel, .active = false});
    arrows_->With<SortingGroup>(AimOrder);
    back_ = arrows_->Add("Back").With<Line>(pale, 26.f);
    back_->round = false;
    grip_ = AddCircle(*arrows_, "Grip", gripRadius, pale).object;
    circle_ = AddCircle(*arrows_, "Circle", discRadius / pixel, weakColor);
    front_ = arrows_->Add("Front").With<Line>(Palette::honey, 30.f);
    tip_ = arrows_->Add("Tip", {.size = {80, 108}});
    tip_->With<Image>("disc_soccer/arrow_tip", Palette::honey);
}

void AimView::Show(Vec2 disc, Vec2 pull)
{
    float length = pull.Length();
    if (length <= distanceIgnore) return DisableArrows();
    float power = std::min(1.f, length / maxDragDistance);
    Vec2 grip{-length / pixel, 0}, tip{power * maxFrontLength / pixel, 0};

    arrows_->SetActive(true);
    arrows_->SetAt(disc);
    // The shot goes against the pull: a pull straight down, (0, -1), gives 90 degrees.
    arrows_->SetTurn(std::atan2(-pull.y, -pull.x) * 180 / pi);
    // Stops just inside the grip's rim, since both are see-through and a deep overlap would show.
    back_->points = {{}, grip + Vec2{gripRadius - 1, 0}};
    grip_->SetAt(grip);
    front_->points = {{}, tip};
    tip_->SetAt(tip);
    // Half the greatest drag gives a scale of 1.5. Beyond the greatest, power stays 1 while the
    // grip still follows the pull.
    circle_->object.SetScale(Lerp(1, maxCircleScale, power));
    circle_->tint = weakColor.Mixed(strongColor, power);
}

}  // namespace lumidor::disc_soccer
