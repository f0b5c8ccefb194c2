/*
 * Implements helpers that share no state: two fit a camera or a grid to the space there is, one
 * counts quick clicks, and one hides a scroll bar. The fitting ones compute their result from
 * current sizes. The scroll bar is a small state machine, in which OnFrame picks the next move and
 * Slide carries it out and records the state.
 */
#include "models/toolbox/view_utilities.h"

#include <algorithm>

#include "framework/tween/tween.h"
#include "platform/base/clock.h"
#include "platform/draw/camera.h"
#include "platform/draw/screen.h"
#include "platform/widgets/layout.h"
#include "platform/widgets/scroll_view.h"

namespace lumidor {

float GameScaler::CameraHeigth() const
{
    return 2 * object.Get<Camera>()->size;
}

float GameScaler::CameraWidth() const
{
    return CameraHeigth() * object.Get<Camera>()->Aspect();
}

// Stores the new size as it compares. The stored size begins at -1, -1, so the first call reports
// a change and OnFrame fits the camera right away.
bool GameScaler::IsCameraChanged()
{
    return std::exchange(screen_, Screen::Size()) != Screen::Size();
}

void GameScaler::FitCamera()
{
    auto& camera = *object.Get<Camera>();
    // The camera's size is half its height, hence the 2. With the default limits an aspect of 2
    // counts as 1: the size is 2.5 and the view 10 units wide instead of 5.
    camera.size = CameraTargetWidth / std::clamp(camera.Aspect(), MinCameraAspect, MaxCameraAspect) / 2;
}

// Divides the full width without taking off any spacing: 900 across with 3 cells gives 300 by 300.
// cellCount must not be 0.
void GridScale::OnFrame()
{
    float cell = container->Size().x / float(cellCount);
    container->Get<Grid>()->cell = {cell, cell};
}

bool MultiClickHandler::TriggersOnClick()
{
    double now = Clock::Real();
    // A click exactly at the timeout still belongs to the run. After a trigger the count is 0, so
    // the next one needs a full run again.
    clickedCount_ = now > clickedAt_ + clickTimeout_ ? 1 : clickedCount_ + 1;
    clickedAt_ = now;
    if (clickedCount_ < clicksToTrigger_) return false;
    clickedCount_ = 0;
    return true;
}

void ScrollViewAutoHide::OnStart()
{
    // Read before the bar is moved aside, as both slides take their target from it.
    shownAt_ = scrollBar_->At().x;
    scrollBar_->SetAt(scrollBar_->At() + Vec3{distanzaNascosto, 0, 0});
    position_ = scrollRect_->Position();
}

void ScrollViewAutoHide::OnFrame()
{
    bool moves = std::exchange(position_, scrollRect_->Position()) != position_;
    // A bar on its way in is left alone until it has arrived. One that is leaving, or still waits
    // out its delay, is called back by any movement.
    if (moves && stato != Stato::StoComparendo)
        Slide(shownAt_, velocitaComparsa, 0, Stato::StoComparendo, Stato::Visibile);
    else if (!moves && stato == Stato::Visibile)
        Slide(shownAt_ + distanzaNascosto, velocitaScomparsa, delayPerNascondere, Stato::StoScomparendo,
              Stato::Nascosto);
}

void ScrollViewAutoHide::Slide(float x, float seconds, float delay, Stato during, Stato after)
{
    stato = during;
    VespinTween::Cancel(*scrollBar_);
    VespinTween::MoveX(*scrollBar_, x, seconds)
        .SetLocalCoordinate()
        .SetDelay(delay)
        .SetOnComplete([self = Ref(*this), after] {
            // The component may be gone by the time the slide ends.
            if (self) self->stato = after;
        });
}

}  // namespace lumidor
