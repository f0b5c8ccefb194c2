// The screen that the app draws on, in pixels from its lower left corner.
#pragma once
#include "platform/base/event.h"
#include "platform/base/math.h"

namespace lumidor {

class Screen {
public:
    static Vec2 Size();  // of the app's own part: a window wider than 3:4 shows it centred
    static Rect SafeArea();
    static float Dpi();
    static float RefreshRate();  // of the display; 0 when it doesn't tell
    // Canvas pixels: 1080 x 1920 at 9:16, more in one direction on any other screen, never less.
    static Vec2 CanvasSize();
    static float CanvasScale();  // screen pixels in a canvas pixel
    // Called by the window: its size, of which the app takes the middle where it is wider than 3:4.
    static void Resize(Vec2 window);
    static void SetRefreshRate(float rate);
    static Vec2 Offset();  // from the window's lower left corner to the app's
    static Event<>& OnResized();
};

}  // namespace lumidor
