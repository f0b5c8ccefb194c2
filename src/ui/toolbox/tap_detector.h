// Short, still taps of the first finger, for games that otherwise read no touches.
#pragma once
#include <optional>

#include "foundation/time/timers.h"
#include "platform/input/touch.h"

namespace lumidor {

class TapDetector {
public:
    // Once in every frame: where a tap has just ended, in screen pixels, if one has.
    std::optional<Vec2> CheckForTap(bool ignoreIfOnUIElement = true, float maxMove = 30,
                                    float maxTime = 0.5f);

private:
    TimerExcludingAppPauses timeSinceTapStart;
    bool ignoringThisTap = true;
    Vec2 tapStartPos;
};

}  // namespace lumidor
