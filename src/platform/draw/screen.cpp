#include "platform/draw/screen.h"

namespace lumidor {
namespace {

constexpr Vec2 canvas{1080, 1920};

constexpr float widest = 3 / 4.f;

Vec2 size = canvas, offset;
float refreshRate = 0;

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

float Screen::RefreshRate()
{
    return refreshRate;
}

void Screen::SetRefreshRate(float rate)
{
    refreshRate = rate;
}

float Screen::CanvasScale()
{
    return std::max(0.001f, std::min(size.x / canvas.x, size.y / canvas.y));
}

Vec2 Screen::CanvasSize()
{
    return size / CanvasScale();
}

void Screen::Resize(Vec2 window)
{
    if (window.x < 1 || window.y < 1) return;  // a minimised window keeps its layout
    Vec2 part{std::min(window.x, std::round(window.y * widest)), window.y};
    offset = {std::floor((window.x - part.x) / 2), 0};
    if (part == size) return;
    size = part;
    OnResized()();
}

Vec2 Screen::Offset()
{
    return offset;
}

Event<>& Screen::OnResized()
{
    static auto* event = new Event<>;
    return *event;
}

}  // namespace lumidor
