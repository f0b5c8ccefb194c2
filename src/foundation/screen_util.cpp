#include "foundation/screen_util.h"

#include <cmath>

#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "platform/input/screen.h"

namespace lumidor {

int ScreenUtil::refreshRate()
{
    float rate = Screen::RefreshRate();
    if (rate <= 0) {
        Log::Info("ScreenUtil: Assuming 60 Hz, the display tells no refresh rate");
        return 60;
    }
    Log::Info(Format("ScreenUtil: refreshRate={0}", rate));
    return int(std::lround(rate));
}

Rect ScreenUtil::safeArea()
{
    return Screen::SafeArea();
}

float GetHeightInUIUnits(float height)
{
    return std::abs(height) / Screen::CanvasScale();
}

float GetScreenHeightInUIUnits()
{
    return Screen::CanvasSize().y;
}

}  // namespace lumidor
