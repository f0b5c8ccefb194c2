#include "games/arcade/pool/cue_input.h"

#include "platform/draw/camera.h"
#include "platform/input/pointer.h"
#include "ui/touch/touch_extensions.h"

namespace lumidor::pool {
namespace {

constexpr float triggerPallaBianca = 6;  // a pull begins so near to the white ball

// The view widens with the pull, and that lengthens the pull. A mouse far outside the window would make both
// grow without end.
constexpr float widerForEachUnit = 0.5f, widestView = 2 * CueInput::cameraSize;
constexpr float secondsToZoomBack = 0.5f;

float ViewFor(Vec2 pull)
{
    return std::min(CueInput::cameraSize + pull.Length() * widerForEachUnit, widestView);
}

}  // namespace

void CueInput::Follow(const Round& round)
{
    drags_.CheckForTouch2([&](const Touch& touch) {
        if (!drags_.AlreadyDragging()) return OnTouchDown(touch, round);
        OnTouch(touch, round);
        return true;
    });
}

void CueInput::LetGo()
{
    drags_.EndAnyDrag();
    if (isDragging_) OnRelease({});
}

void CueInput::OnAppPause(bool paused)
{
    if (paused) LetGo();
}

Vec2 CueInput::PullOf(const Touch& touch, const Round& round) const
{
    Vec2 finger = aimView->object.ToLocal(telecamera->ScreenToWorld(touch.position)).xy();
    return round.billiardWhite().position - finger;
}

// The pull as it is once the view has stopped widening, so that a shot doesn't depend on the frame rate.
Vec2 CueInput::SettledPullOf(const Touch& touch, const Round& round) const
{
    constexpr int steps = 20;  // each about halves what is missing
    float shown = telecamera->size;
    Vec2 pull = PullOf(touch, round);
    for (int i = 0; i < steps; ++i) {
        telecamera->size = ViewFor(pull);
        pull = PullOf(touch, round);
    }
    telecamera->size = shown;
    return pull;
}

bool CueInput::OnTouchDown(const Touch& touch, const Round& round)
{
    touchedAt_ = touch.position;
    return PullOf(touch, round).Length() <= triggerPallaBianca && !TouchExtensions::IsOverUI(touch);
}

void CueInput::OnTouch(const Touch& touch, const Round& round)
{
    Vec2 pull = touch.phase == TouchPhase::Canceled ? Vec2{} : SettledPullOf(touch, round);
    bool hasMoved = Distance(touch.position, touchedAt_) > Pointer::DragThreshold();
    if (!isDragging_ && hasMoved) OnDrag();  // a tap shoots nothing
    if (!isDragging_) return;
    OnKeep(pull, round);  // a quick finger makes its last move in the frame in which it lifts
    if (touch.IsOver()) OnRelease(pull);
}

void CueInput::OnDrag()
{
    isDragging_ = true;
    aimView->HideInputFeedback();
}

void CueInput::OnKeep(Vec2 pull, const Round& round)
{
    float dragginDistanceFromWhite = pull.Length();
    if (dragginDistanceFromWhite < minimumDragDistance) return ClearDraggingVisuals();
    zoom_.Cancel();
    telecamera->size = ViewFor(pull);

    if (!std::exchange(hasNewAimStarted_, true)) aim_.Start(pull);
    float distance = aim_.Follow(round, pull);
    Vec2 white = round.billiardWhite().position, direction = aim_.Direction(pull);
    aimView->AimInputLine(white, white - direction * dragginDistanceFromWhite);
    aimView->AimTrajectorytLine(white, white + direction * distance, false);
    aimView->ShowGuide(FirstHitPrediction(round.table, direction, guideType));
}

void CueInput::OnRelease(Vec2 pull)
{
    isDragging_ = false;
    ClearDraggingVisuals();
    if (pull.Length() >= minimumDragDistance)
        onShot(aim_.Direction(pull) * pull.Length());
    else
        aimView->AnimateInputFeedback();
}

void CueInput::ClearDraggingVisuals()
{
    if (!std::exchange(hasNewAimStarted_, false)) return;
    aimView->ClearDraggingVisuals();
    zoom_ = VespinTween::Value(*this, telecamera->size, cameraSize, secondsToZoomBack)
                .SetCurve(Ease::OutCubic)
                .SetOnUpdate([eye = telecamera](float size) { eye->size = size; });
}

}  // namespace lumidor::pool
