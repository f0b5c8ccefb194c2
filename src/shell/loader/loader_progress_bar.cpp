/*
 * Moves a loading bar, its percentage and its step text towards a target value. SetProgress stores
 * the target; RiseCo then brings the shown value closer frame by frame while DotsCo animates the
 * dots, and both draw through UpdateVisuals. SetCompleteProgress stops the rising routine and runs
 * the last stretch itself.
 */
#include "shell/loader/loader_progress_bar.h"

#include <algorithm>
#include <cmath>

#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "platform/draw/text.h"
#include "platform/scene/object.h"

namespace lumidor {

void LoaderProgressBar::SetProgress(float value, const std::string& stepDescription)
{
    if (value < currentValue_)
        return Log::Warning(
            Format("Trying to set progress to {0} but is lower than current: {1} - StepText: "
                   "{2} - IGNORING",
                   value, currentValue_, stepDescription));
    if (value > 1) {
        Log::Warning(
            Format("Trying to set progress to {0} - StepText: {1} - CLAMPING ", value, stepDescription));
        value = 1;
    }
    stepDescription_ = stepDescription;
    currentTargetValue_ = value;
    if (!interpolateValues) currentValue_ = value;
    Follow();
    UpdateVisuals();
}

void LoaderProgressBar::Follow()
{
    // Never two at once, or the bar would rise at double speed.
    if (!rising_.IsRunning()) rising_ = StartRoutine(RiseCo(true));
    if (useDots && !dots_.IsRunning()) dots_ = StartRoutine(DotsCo());
}

Routine LoaderProgressBar::RiseCo(bool slowingDown)
{
    while (currentValue_ < currentTargetValue_) {
        float left = currentTargetValue_ - currentValue_;
        // By default a slowing step is 1.5 % of what is left: 0.5 left gives 0.0075. Such steps
        // keep shrinking, so completing uses the constant maxSpeed, which takes about 40 frames
        // from 0 to 1.
        float step = slowingDown ? std::min(left * inscreaseTowardsTargetSpeed, maxSpeed) : maxSpeed;
        currentValue_ = std::min(currentValue_ + step, 1.f);
        UpdateVisuals();
        co_await NextFrame();
    }
}

Routine LoaderProgressBar::DotsCo()
{
    while (currentValue_ > 0 || currentTargetValue_ > 0) {
        // Runs 1, 2, 3, 0, so at most three dots show.
        dotIndex_ = (dotIndex_ + 1) % 4;
        UpdateVisuals();
        co_await Seconds(dotUpdateInterval);
    }
}

Routine LoaderProgressBar::SetCompleteProgress()
{
    rising_.Stop();
    currentTargetValue_ = 1;
    if (!interpolateValues) currentValue_ = 1;
    co_await RiseCo(false);
    UpdateVisuals();
    // The values go back to zero without a redraw, so the full bar stays on the screen.
    if (interpolateValues) ResetProgress(false);
}

void LoaderProgressBar::ResetProgress(bool updateVisuals)
{
    StopAllRoutines();
    currentTargetValue_ = currentValue_ = 0;
    stepDescription_.clear();
    dotIndex_ = 0;
    if (updateVisuals) UpdateVisuals();
}

void LoaderProgressBar::UpdateVisuals()
{
    if (bar) bar->SetSize({width_ * currentValue_, bar->Size().y});
    if (progressLabel) progressLabel->Set(Format("{0}%", std::lround(currentValue_ * 100)));
    if (stepDescriptionLabel) stepDescriptionLabel->Set(stepDescription_ + std::string(dotIndex_, '.'));
}

}  // namespace lumidor
