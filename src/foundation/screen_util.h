// The display's refresh rate, safe area and size in canvas units.
#pragma once
#include "platform/widgets/layout.h"

namespace lumidor {

class ScreenUtil {
public:
    // Whole frames a second; 60 when the display doesn't tell.
    static int refreshRate();
    static Rect safeArea();  // in screen pixels
};

// Screen pixels as canvas pixels.
float GetHeightInUIUnits(float height);
float GetScreenHeightInUIUnits();

using KeepInSafeArea = SafeArea;
using KeepInSafeAreaTight = SafeArea;

}  // namespace lumidor
