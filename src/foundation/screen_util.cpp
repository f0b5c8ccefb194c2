#include "foundation/screen_util.h"

#include <cmath>

#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "platform/input/screen.h"
#include "platform/scene/object.h"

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

void KeepInSafeArea::Follow()
{
    Rect area = Screen::SafeArea();
    Vec2 screen = Screen::Size();
    if (area == lastSafeArea_ || screen.x <= 0 || screen.y <= 0) return;
    lastSafeArea_ = area;
    object.SetAnchor({area.min / screen, area.max / screen});
}

}  // namespace lumidor
