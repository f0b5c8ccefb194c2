/*
 * Holds the formulas behind the easing curves. They are plain functions of time and a strength,
 * which only InBack, OutBack and Swings use. Ease::At clamps the time to 0..1 before it calls
 * them, so they need not handle values outside.
 */
#include "framework/tween/ease.h"

#include "platform/base/math.h"

namespace lumidor {
namespace {

// Steep at both ends and flat on top, which no simple polynomial is.
float PulseAt(float time, float)
{
    // Built at the first call, which lets Pulse itself stay a compile-time constant.
    static const Curve curve({{0, 0, 4.2f, 4.2f, 0, 0.1f, true},
                              {0.5f, 1, 0, 0, 0.333f, 0.333f, true},
                              {1, 0, -4.2f, -4.2f, 0.1f, 0, true}});
    return curve.At(time);
}

constexpr float Square(float t)
{
    return t * t;
}

constexpr float Cube(float t)
{
    return t * t * t;
}

// All shapes are written so that they give exactly 0 and 1 at the ends.
constexpr float BackOutAt(float t)
{
    // Peaks at about 1.2 near t = 0.77 and comes down to -1.85 + 0.85 + 2 = 1 at the end.
    return ((-1.85f * t + 0.85f) * t + 2) * t;
}

constexpr float InBackAt(float t, float overshoot)
{
    // Negative until t = overshoot / (overshoot + 1). With 3 it is lowest at t = 0.5: 0.25 * (0.5
    // - 1.5) = -0.25.
    return t * t * (t + overshoot * (t - 1));
}

}  // namespace

// Being constinit, these are ready before any dynamic initialisation, so static objects elsewhere
// may copy them. This one has no shape, for which At returns the clamped time.
constinit const Ease Ease::Linear;
constinit const Ease Ease::Smooth{[](float t, float) { return t * t * (3 - 2 * t); }};
constinit const Ease Ease::InQuad{[](float t, float) { return t * t; }};
constinit const Ease Ease::OutQuad{[](float t, float) { return t * (2 - t); }};
constinit const Ease Ease::InOutQuad{
    [](float t, float) { return t < 0.5f ? 2 * t * t : 1 - 2 * Square(1 - t); }};
constinit const Ease Ease::InCubic{[](float t, float) { return Cube(t); }};
constinit const Ease Ease::OutCubic{[](float t, float) { return 1 - Cube(1 - t); }};
constinit const Ease Ease::InOutCubic{
    [](float t, float) { return t < 0.5f ? 4 * Cube(t) : 1 - 4 * Cube(1 - t); }};
constinit const Ease Ease::InSine{[](float t, float) { return 1 - std::cos(t * pi / 2); }};
constinit const Ease Ease::OutSine{[](float t, float) { return std::sin(t * pi / 2); }};
constinit const Ease Ease::InOutSine{[](float t, float) { return (1 - std::cos(t * pi)) / 2; }};
constinit const Ease Ease::BackOut{[](float t, float) { return BackOutAt(t); }};
constinit const Ease Ease::BackIn{[](float t, float) { return 1 - BackOutAt(1 - t); }};
constinit const Ease Ease::Pulse{PulseAt};
constinit const Ease Ease::FadingLinear{[](float t, float) { return 1 - t; }};
constinit const Ease Ease::FadingQuad{[](float t, float) { return 1 - t * t; }};

Ease Ease::InBack(float overshoot)
{
    return Ease(InBackAt, overshoot);
}

Ease Ease::OutBack(float overshoot)
{
    return Ease([](float t, float overshoot) { return 1 - InBackAt(1 - t, overshoot); }, overshoot);
}

Ease Ease::Swings(int count)
{
    // Starts and ends at 0: with a count of 2 it is 0.875 at t = 0.125 and -0.625 at t = 0.375.
    return Ease([](float t, float count) { return t < 1 ? (1 - t) * std::sin(t * 2 * pi * count) : 0; },
                float(count));
}

}  // namespace lumidor
