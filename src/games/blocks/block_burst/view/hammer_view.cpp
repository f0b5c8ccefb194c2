/*
 * Show puts up the instruction for the given mode and remembers that mode, which
 * PerformHammerModeDrag then reads on each move of the finger to choose the margin for the marker.
 * The marker starts inactive and appears only through a drag. Hide takes away the label and the
 * marker, while HideMarker leaves the label standing.
 */
#include "games/blocks/block_burst/view/hammer_view.h"

#include "games/blocks/block_burst/view/block_option_controller.h"
#include "games/blocks/block_burst/view/grid_controller.h"
#include "games/blocks/block_burst/view/look.h"
#include "ui/localized_text.h"

namespace lumidor::block_burst {

HammerView::HammerView()
    : marker_(object.Add("HammerMarker", {.size = {pitch + 12, pitch + 12}, .active = false}))
{
    object.With<SortingGroup>(wordsOrder);
    marker_.With<Shape>(Palette::darkInk.WithAlpha(0.75f), 30.f);
    marker_.Add("Hammer", {.size = {84, 84}}).With<Image>("hammer", Palette::white);

    // On the board's lower border, where it covers neither squares nor the hand.
    auto& label = object.Add("HammerModeLabel", {.at = {0, -505}, .size = {940, 64}});
    label.With<Shape>(Palette::coral, 32.f).shadow = 12;
    hammerModeLabel_ = label.Add("Text", {.size = {-60, 0}, .anchor = Anchors::Fill})
                           .With<LocalizedRichText>(
                               "", TextStyle{.size = 40, .tint = Palette::white, .weight = Weight::Bold});
    // The label is added active, unlike the marker, so it has to be put away here until Show.
    Hide();
}

void HammerView::Show(HammerMode mode)
{
    mode_ = mode;
    hammerModeLabel_->Set(mode == HammerMode::color ? "Destroy all squares of the same color"
                                                    : "Select the Square you want to remove");
    // The member refers to the text, but the panel around it must appear and scale too, hence the
    // parent.
    auto& label = *hammerModeLabel_->object.Parent();
    label.SetActive(true);
    GameTween::Scale(label, 1, 0.25f).SetFrom(0.5f).SetCurve(Ease::BackOut);
}

void HammerView::Hide()
{
    hammerModeLabel_->object.Parent()->SetActive(false);
    HideMarker();
}

void HammerView::PerformHammerModeDrag(Vec2 finger)
{
    Vec2i square = GridController::GetGridPositionForWorldPosition(finger);
    int margin = mode_ == HammerMode::color ? 1 : 0;
    marker_.SetActive(BlockBurstGrid::PositionIsOnGrid(square, margin));
    // CenterOf counts in squares, so pitch turns its result into canvas pixels.
    marker_.SetAt(GridController::CenterOf(square) * pitch);
}

void HammerView::HideMarker()
{
    marker_.SetActive(false);
}

}  // namespace lumidor::block_burst
