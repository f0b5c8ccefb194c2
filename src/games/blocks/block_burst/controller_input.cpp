// Touch input: dragging a block, or aiming the armed hammer.
#include "games/blocks/block_burst/controller.h"
#include "games/blocks/block_burst/sounds.h"
#include "games/blocks/block_burst/view/look.h"
#include "games/blocks/shared/drag_hint.h"

namespace lumidor::block_burst {

void BlockBurstController::OnFrame()
{
    // Can run on every frame, since ForceCancelDrag returns at once when nothing is dragged.
    if (!canTap()) return ForceCancelDrag();
    dragManager_.CheckForTouch([this](const Touch& touch) { return HandleTouch(touch); });
}

void BlockBurstController::GameIsAboutToPause()
{
    ForceCancelDrag();
}

bool BlockBurstController::HandleTouch(const Touch& touch)
{
    Vec2 finger = table->FromScreen(touch.position);
    if (!IsDragging()) return TryBeginDrag(finger);
    // The drag follows the finger before the release is handled, because TryDrop gets no position
    // and relies on the last one dragged to.
    TryDrag(finger);
    if (touch.IsOver()) TryReleaseDrag(finger);
    return true;
}

bool BlockBurstController::TryBeginDrag(Vec2 finger)
{
    // A touch on the top bar is no drag, or it would keep its own button from working.
    if (isInHammerMode_) return table->object.ToWorld(finger * pitch).y < CloseButtonWorldPosBottomY();

    auto slot = table->IsPositionOverBlockOption(finger);
    if (!slot) return false;
    drag_.emplace(*table, *slot, finger, variants_.BottomOfBoardLeniencyThreshold());
    PlayAudio(grabPieceSound);
    return true;
}

void BlockBurstController::TryDrag(Vec2 finger)
{
    if (drag_)
        drag_->PerformRegulardModeDrag(finger);
    else
        hammerView->PerformHammerModeDrag(finger);
}

void BlockBurstController::TryReleaseDrag(Vec2 finger)
{
    // Without a block in drag_ the drag was the hammer's, so the square under the finger is hit.
    if (!drag_) return TryPerformHammering(GridController::GetGridPositionForWorldPosition(finger));
    if (drag_->TryDrop(*model_)) {
        needToDragToast_.OnCorrectEvent();
        Save();
    } else {
        blocks::OnConfusedInputEnd(needToDragToast_);
        drag_->Cancel();
    }
    // Cleared after a drop and a miss alike, or the next hammer drag would be taken for a block.
    drag_.reset();
}

void BlockBurstController::ForceCancelDrag()
{
    if (!IsDragging()) return;
    dragManager_.EndAnyDrag();
    hammerView->HideMarker();
    if (drag_) drag_->Cancel();
    drag_.reset();
}

// After a miss the hammer stays armed.
void BlockBurstController::TryPerformHammering(Vec2i square)
{
    hammerView->HideMarker();
    // The hammer's mode decides whether one square goes or all of its color, so hit may hold
    // several cells. Empty means nothing was hit.
    Cells hit = model_->TryHammerAt(square, variants_.HammerModeAB());
    if (hit.empty()) return;
    for (auto& cell : hit) table->gridController.PlayFXForCell(cell);
    PlayAudio(hammeringAudioClip);
    // Disarmed before Save, or the saved game would still have an armed hammer and give it back on
    // loading.
    DisarmHammer();
    Save();
}

}  // namespace lumidor::block_burst
