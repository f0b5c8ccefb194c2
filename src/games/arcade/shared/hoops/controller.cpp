/*
 * Compares the app's hold with its own flag each frame and, only when they differ, stops or
 * releases the balls and tweens found from its object.
 */
#include "games/arcade/shared/hoops/controller.h"

#include "games/arcade/shared/hoops/winged_ball.h"

namespace lumidor::hoops {

void HoopsController::OnFrame()
{
    if (IsHeldByApp() != isHeld_) HoldStill(!isHeld_);
}

void HoopsController::HoldStill(bool holds)
{
    isHeld_ = holds;
    for (auto* ball : object.FindAll<WingedBall>()) ball->Hold(holds);
    object.Visit([holds](SceneObject& part) {
        for (auto& tween : GameTween::TweensOn(part)) tween.SetPaused(holds);
    });
}

}  // namespace lumidor::hoops
