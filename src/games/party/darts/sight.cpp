/*
 * Holds the two sliders and keeps the marker where they point. Show puts them in their starting
 * places but leaves them standing; the caller sets them moving. OnFrame reads both values anew, so
 * the marker needs no word from the sliders.
 */
#include "games/party/darts/sight.h"

#include "games/party/darts/board_view.h"
#include "platform/draw/image.h"

namespace lumidor::darts {

Sight::Sight()
{
    constexpr Vec2 track{2 * targetRadius, 36};
    object.With<SortingGroup>(1);
    // RED and BLUE see this layout mirrored, with the vertical slider on the right.
    sliders_ = object.Add("Sliders");
    // Turned by 180 degrees, it has -1 at the right. The mirroring for RED and BLUE brings that
    // end to the left.
    horizontalSlider =
        sliders_->Add("Horizontal", {.at = {0, -514}, .size = track, .turn = 180, .active = false})
            .With<DartsSlider>();
    verticalSlider = sliders_->Add("Vertical", {.at = {-488, 0}, .size = track, .turn = 90, .active = false})
                         .With<DartsSlider>();
    aimHelper = object.Add("AimHelper", {.active = false});
    aimHelper->With<Image>("darts/marker");
}

void Sight::Show(Player player)
{
    sliders_->SetScale({player == Player::RED || player == Player::BLUE ? -1.f : 1.f, 1, 1});
    for (auto& slider : {horizontalSlider, verticalSlider}) {
        bool isFirst = slider.get() == horizontalSlider.get();
        slider->StopMoving();
        slider->SetValue(isFirst ? -1 : 0);
        slider->SetDirection(1);
        slider->SetEnabled(isFirst);
        slider->Show();
    }
    aimHelper->SetActive(true);
}

void Sight::HideSliders()
{
    for (auto& slider : {horizontalSlider, verticalSlider}) {
        slider->StopMoving();
        slider->Hide();
    }
}

void Sight::OnFrame()
{
    // Aim units become the board's pixels: 1 is targetRadius.
    aimHelper->SetAt(Aim() * targetRadius);
}

}  // namespace lumidor::darts
