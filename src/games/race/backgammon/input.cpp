/*
 * Passes on the first touch of a frame, as a world position, when it ends outside the UI; further
 * fingers are ignored.
 */
#include "games/race/backgammon/input.h"

#include "platform/draw/camera.h"
#include "ui/touch/touch_extensions.h"

namespace lumidor::backgammon {

void BackgammonInput::OnFrame()
{
    if (Input::Touches().empty()) return;
    auto& touch = Input::Touches().front();
    if (touch.phase == TouchPhase::Ended && !TouchExtensions::IsOverUI(touch))
        onTap_(object.Find<Camera>()->ScreenToWorld(touch.position));
}

}  // namespace lumidor::backgammon
