#include "ui/toolbox/tap_detector.h"

#include "ui/touch/touch_extensions.h"

namespace lumidor {

std::optional<Vec2> TapDetector::CheckForTap(bool ignoreIfOnUIElement, float maxMove, float maxTime)
{
    auto* touch = Input::Find(0);
    if (!touch || touch->phase == TouchPhase::Stationary) return {};
    if (touch->phase == TouchPhase::Began) {
        timeSinceTapStart.Reset();
        ignoringThisTap = false;
        tapStartPos = touch->position;
        return {};
    }
    if (ignoringThisTap) return {};
    ignoringThisTap =
        touch->phase == TouchPhase::Canceled || Distance(touch->position, tapStartPos) > maxMove ||
        timeSinceTapStart.Seconds() > maxTime || (ignoreIfOnUIElement && TouchExtensions::IsOverUI(*touch));
    if (ignoringThisTap || touch->phase != TouchPhase::Ended) return {};
    ignoringThisTap = true;
    return touch->position;
}

}  // namespace lumidor
