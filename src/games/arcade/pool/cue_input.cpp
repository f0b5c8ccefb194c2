#include "games/arcade/pool/cue_input.h"

#include "games/arcade/pool/round.h"
#include "platform/draw/camera.h"
#include "platform/scene/time.h"
#include "ui/touch/touch_extensions.h"

namespace lumidor::pool {
namespace {

constexpr float widerForEachUnit = 0.1f;  // the farther the pull, the wider the view
constexpr float zoomPerTick = 0.2f;       // share of the remaining way that the view goes in 1/60 s
constexpr float secondsToZoomBack = 0.5f;

}  // namespace

// A pull may begin anywhere, so that the hand never hides the ball and always has room. A player who touches
// the screen too early can go on when the balls have come to rest.
void CueInput::Follow(const Table& table)
{
    auto follow = [&](const Touch& touch) {
        if (!drags_.AlreadyDragging()) {
            dragStart_ = touch.position;
            return !TouchExtensions::IsOverUI(touch);
        }
        OnTouch(touch, table);
        return true;
    };
    drags_.CheckForTouch2(follow, true);
}

void CueInput::LetGo()
{
    if (!drags_.AlreadyDragging()) return;
    drags_.EndAnyDrag();
    ClearDraggingVisuals();
}

void CueInput::OnAppPause(bool paused)
{
    if (paused) LetGo();
}

void CueInput::OnTouch(const Touch& touch, const Table& table)
{
    if (touch.phase == TouchPhase::Canceled) return ClearDraggingVisuals();
    Vec2 pull = (telecamera->ScreenToWorld(dragStart_) - telecamera->ScreenToWorld(touch.position)).xy();
    if (touch.IsOver())
        OnRelease(pull);
    else
        OnKeep(pull, table);
}

void CueInput::OnKeep(Vec2 pull, const Table& table)
{
    if (pull.Length() < minimumDragDistance) return ClearDraggingVisuals();
    if (std::exchange(hasNewAimStarted_, true))
        aim_.Turn(lastPull_, pull, hittingABall_);
    else
        aim_.Start(pull);
    lastPull_ = pull;

    Vec2 white = table.billiards[Round::white].position;
    float length = std::min(pull.Length(), potenzaMassima);
    Guide guide = FirstHitPrediction(table, aim_.newAimShotDirection, guideType);
    hittingABall_ = guide.hitsABall;
    aimView->AimInputLine(white, white - aim_.newAimShotDirection * length);
    aimView->ShowGuide(white, guide);
    zoom_.Cancel();
    float share = 1 - std::pow(1.0 - zoomPerTick, Time::Delta() * 60);
    telecamera->size = std::lerp(telecamera->size, cameraSize + length * widerForEachUnit, share);
}

void CueInput::OnRelease(Vec2 pull)
{
    bool isShot = hasNewAimStarted_ && pull.Length() >= minimumDragDistance;
    ClearDraggingVisuals();
    if (isShot)
        onShot(aim_.newAimShotDirection * pull.Length());
    else
        onTooShort();
}

void CueInput::ClearDraggingVisuals()
{
    if (!std::exchange(hasNewAimStarted_, false)) return;
    hittingABall_ = false;
    aimView->ClearDraggingVisuals();
    zoom_ = VespinTween::Value(*this, telecamera->size, cameraSize, secondsToZoomBack)
                .SetCurve(Ease::OutCubic)
                .SetOnUpdate([eye = telecamera](float size) { eye->size = size; });
}

}  // namespace lumidor::pool
