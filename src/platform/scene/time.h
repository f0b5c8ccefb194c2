// Game time and frames. The clocks behind them are in base/clock.h.
#pragma once
#include <algorithm>
#include <cstdint>

namespace lumidor {

// Without an app time stands at its start, so that rules can be tested alone.
struct TimeState {
    float delta = 1 / 60.f, unscaledDelta = delta, scale = 1;
    double now = 0, unscaledNow = 0;
    std::int64_t frame = 0;
    int frameRate = 60;
};

class Time {
public:
    // Game seconds since the last frame: 0 while the scale is 0.
    static float Delta() { return state_.delta; }
    static float UnscaledDelta() { return state_.unscaledDelta; }
    static double Now() { return state_.now; }                  // game seconds since the start
    static double UnscaledNow() { return state_.unscaledNow; }  // real seconds at the start of this frame
    static std::int64_t Frame() { return state_.frame; }        // counts frames; 0 without an app
    // 0 is a normal state: frames, routines and widgets go on.
    static float Scale() { return state_.scale; }
    static void SetScale(float scale) { state_.scale = std::max(0.f, scale); }
    static constexpr float physicsStep = 0.02f;
    // Frames a second that the app aims at.
    static int FrameRate() { return state_.frameRate; }
    static void SetFrameRate(int rate) { state_.frameRate = std::clamp(rate, 10, 240); }

    // Called by the app.
    static void Advance(float seconds);  // begins a frame of that length
    static void Reset() { state_ = {}; }

private:
    static inline TimeState state_;
};

}  // namespace lumidor
