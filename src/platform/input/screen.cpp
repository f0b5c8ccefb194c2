#include "platform/input/screen.h"

#include <cstdlib>

namespace lumidor {
namespace {

constexpr Vec2 canvas{1080, 1920};

Vec2 size = canvas;

}  // namespace

Vec2 Screen::Size()
{
    return size;
}

Rect Screen::SafeArea()
{
    return {{0, 0}, size};
}

float Screen::Dpi()
{
    // As on a phone whose short side is 2.8 inches long, so that distances in inches feel alike in a window.
    return std::min(size.x, size.y) / 2.8f;
}

float Screen::CanvasScale()
{
    return std::max(0.001f, std::min(size.x / canvas.x, size.y / canvas.y));
}

Vec2 Screen::CanvasSize()
{
    return size / CanvasScale();
}

void Screen::Resize(Vec2 pixels)
{
    if (pixels.x < 1 || pixels.y < 1 || pixels == size) return;  // a minimised window keeps its layout
    size = pixels;
    OnResized()();
}

Event<>& Screen::OnResized()
{
    static auto* event = new Event<>;
    return *event;
}

}  // namespace lumidor
