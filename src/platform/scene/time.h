// Game time and frames. The clocks behind them are in base/clock.h.
#pragma once
#include <cstdint>

namespace lumidor {

class Time {
public:
    static float Delta();  // game seconds since the last frame: 0 while the scale is 0
    static float UnscaledDelta();
    static double Now();          // game seconds since the start
    static double UnscaledNow();  // real seconds at the start of this frame
    static std::int64_t Frame();  // counts frames
    static float Scale();         // 0 is a normal state: frames, routines and widgets go on
    static void SetScale(float scale);
    static constexpr float physicsStep = 0.02f;
    static int FrameRate();  // frames a second that the app aims at
    static void SetFrameRate(int rate);
};

}  // namespace lumidor
