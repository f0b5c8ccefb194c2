/*
 * Asks Screen for the display's values at each call, without keeping them, and converts pixel
 * heights to canvas units.
 */
#include "foundation/screen_util.h"

#include <cmath>

#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "platform/draw/screen.h"

namespace lumidor {

int ScreenUtil::refreshRate()
{
    float rate = Screen::RefreshRate();
    if (rate <= 0) {
        // Not an error: virtual displays have no refresh rate.
        Log::Info(Format("ScreenUtil: Assuming 60 Hz due to error detecting refresh rate from {0}: {1}", rate,
                         "the display reports none"));
        return 60;
    }
    Log::Info(Format("ScreenUtil: refreshRate={0}", rate));
    // Rounds to the nearest whole rate: 59.94 gives 60, where a cast alone would give 59.
    return int(std::lrint(rate));
}

Rect ScreenUtil::safeArea()
{
    return Screen::SafeArea();
}

float GetHeightInUIUnits(float height)
{
    // The sign is dropped: -300 pixels at a scale of 1.5 give 200.
    return std::abs(height) / Screen::CanvasScale();
}

float GetScreenHeightInUIUnits()
{
    return Screen::CanvasSize().y;
}

}  // namespace lumidor
