// The display's pace, and panels that stay clear of its notches and rounded corners.
#pragma once
#include "platform/base/math.h"
#include "platform/scene/component.h"

namespace lumidor {

class ScreenUtil {
public:
    // Whole frames a second; 60 when the display doesn't tell.
    static int refreshRate();
};

// Ties its object to the part of the screen that is always visible.
class KeepInSafeArea : public Component {
public:
    void OnStart() override { Follow(); }
    void OnFrame() override { Follow(); }

private:
    void Follow();
    Rect lastSafeArea_;
};

}  // namespace lumidor
