/*
 * Each gesture sends one touch to Input, in screen pixels, and runs frames between press, moves
 * and lift so that the app gets to see each state.
 */
#include "platform/drive/gestures.h"

#include "platform/app/app.h"
#include "platform/drive/visible.h"
#include "platform/input/touch.h"

namespace lumidor::gestures {
namespace {

void RunFrames(int count)
{
    for (int i = 0; i < count; ++i) App::Current().RunFrame();
}

void Slide(Vec2 from, Vec2 to, float seconds)
{
    // At 60 moves a second, 0.2 seconds make 12 frames; the max makes sure that a slide of 0
    // seconds still arrives.
    int frames = std::max(1, int(std::lround(seconds * 60)));
    for (int i = 1; i <= frames; ++i) {
        Input::Move(0, CanvasToScreen(Lerp(from, to, float(i) / float(frames))));
        RunFrames(1);
    }
}

}  // namespace

void Tap(Vec2 place)
{
    Input::Press(0, CanvasToScreen(place));
    RunFrames(2);
    Input::Lift(0);
    RunFrames(2);
}

void Swipe(Vec2 from, Vec2 to, float seconds)
{
    Input::Press(0, CanvasToScreen(from));
    RunFrames(1);
    Slide(from, to, seconds);
    Input::Lift(0);
    RunFrames(1);
}

void Drag(const std::vector<Vec2>& places)
{
    constexpr float secondsPerLeg = 0.2f;
    constexpr int framesAtRest = 8;  // with one leg, too long for a tap or a swipe
    // places needs at least one entry. With only one the finger rests there for 2 + 8 frames.
    Input::Press(0, CanvasToScreen(places.front()));
    RunFrames(2);
    for (std::size_t i = 1; i < places.size(); ++i) Slide(places[i - 1], places[i], secondsPerLeg);
    RunFrames(framesAtRest);
    Input::Lift(0);
    RunFrames(2);
}

}  // namespace lumidor::gestures
