/*
 * Small independent helpers for views: fitting a camera to a width, sizing grid cells, counting
 * quick clicks, and sliding a scroll bar in while its content moves.
 */
#include "models/popups/view_utilities.h"

#include <algorithm>

#include "framework/tween/tween.h"
#include "platform/base/clock.h"
#include "platform/draw/camera.h"
#include "platform/widgets/layout.h"
#include "platform/widgets/scroll_view.h"

namespace lumidor {

void GameScaler::FitCamera()
{
    auto& camera = *object.Get<Camera>();
    // A target width of 10 at an aspect of 0.5 gives 10, half of the height 20.
    camera.size = CameraTargetWidth / std::clamp(camera.Aspect(), MinCameraAspect, MaxCameraAspect) / 2;
}

void GridScale::OnFrame()
{
    float cell = container->Size().x / float(cellCount);
    container->Get<Grid>()->cell = {cell, cell};
}

bool MultiClickHandler::TriggersOnClick()
{
    double now = Clock::Real();
    // The pause is measured from the previous click, not the first. After triggering, the count
    // starts again from 0.
    clickedCount_ = now > clickedAt_ + clickTimeout_ ? 1 : clickedCount_ + 1;
    clickedAt_ = now;
    if (clickedCount_ < clicksToTrigger_) return false;
    clickedCount_ = 0;
    return true;
}

void ScrollViewAutoHide::OnStart()
{
    shownAt_ = scrollBar_->At().x;
    scrollBar_->SetAt(scrollBar_->At() + Vec3{distanzaNascosto, 0, 0});
    position_ = scrollRect_->Position();
}

void ScrollViewAutoHide::OnFrame()
{
    bool moves = std::exchange(position_, scrollRect_->Position()) != position_;
    if (moves && !isShown_) {
        isShown_ = true;
        Slide(shownAt_, velocitaComparsa, 0);
    } else if (!moves && isShown_ && !VespinTween::IsTweening(*scrollBar_)) {
        // Reached only once the bar has finished sliding in, so a short scroll still shows it
        // fully.
        isShown_ = false;
        Slide(shownAt_ + distanzaNascosto, velocitaScomparsa, delayPerNascondere);
    }
}

void ScrollViewAutoHide::Slide(float x, float seconds, float delay)
{
    // Drops a delayed hiding when scrolling starts again.
    VespinTween::Cancel(*scrollBar_);
    VespinTween::MoveX(*scrollBar_, x, seconds).SetLocalCoordinate().SetDelay(delay);
}

}  // namespace lumidor
