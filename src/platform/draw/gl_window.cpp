#include "platform/draw/gl_window.h"

#include <SDL.h>

#include <cstdlib>
#include <stdexcept>
#include <string>

#include "platform/base/report.h"
#include "platform/draw/screen.h"

namespace lumidor {
namespace {

constexpr Vec2 leastSize{270, 480};  // small texts can still be read

[[noreturn]] void Fail(const std::string& what)
{
    throw std::runtime_error(what + ": " + SDL_GetError());
}

// In the middle of what panels leave free, and as large as the screen where the display has room for that.
SDL_Rect FittingPlace()
{
    constexpr float most = 0.92f;  // leaves room for the window's title
    Vec2 size = Screen::Size();
    SDL_Rect desk;
    if (SDL_GetDisplayUsableBounds(0, &desk) != 0)
        return {SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, int(size.x), int(size.y)};
    size = size * std::min({1.f, most * float(desk.w) / size.x, most * float(desk.h) / size.y});
    int width = int(size.x), height = int(size.y);
    return {desk.x + (desk.w - width) / 2, desk.y + (desk.h - height) / 2, width, height};
}

}  // namespace

GlWindow::GlWindow(bool visible)
{
    SDL_SetHint(SDL_HINT_VIDEO_X11_FORCE_EGL, "1");  // the other way tries out a window first: 50 ms
    SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");  // the desktop keeps its effects
    SDL_SetHint(SDL_HINT_QUIT_ON_LAST_WINDOW_CLOSE, "0");           // there may be a question first
    if (visible && std::getenv("WAYLAND_DISPLAY") && BeginOnWayland()) return;
    Begin(visible ? nullptr : "offscreen", visible);
}

// SDL itself would take X11, which a Wayland desktop enlarges where a display has a scale: all is blurred.
// But that is better than no window.
bool GlWindow::BeginOnWayland()
{
    try {
        Begin("wayland", true);
        return true;
    } catch (const std::exception& e) {
        WriteReport(ReportLevel::Info, std::string("Not on Wayland: ") + e.what());
        return false;
    }
}

void GlWindow::Begin(const char* driver, bool visible)
{
    // The environment may choose where a window opens, but not that pictures need a display.
    if (driver)
        SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, driver, visible ? SDL_HINT_NORMAL : SDL_HINT_OVERRIDE);
    bool begun = SDL_InitSubSystem(SDL_INIT_VIDEO) == 0;
    if (driver) SDL_ResetHint(SDL_HINT_VIDEODRIVER);
    if (!begun) Fail("no display");
    try {
        // Where no display answers, SDL takes this driver of itself, and nobody would see the window.
        if (visible && SDL_GetCurrentVideoDriver() == std::string("offscreen"))
            throw std::runtime_error("no display answers");
        Open(visible);
    } catch (...) {
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        throw;
    }
}

void GlWindow::Open(bool visible)
{
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
    // A display with 10 bits for each colour has no format that SDL knows. On others this would fail.
    SDL_DisplayMode desktop;
    if (SDL_GetDesktopDisplayMode(0, &desktop) == 0 && desktop.format == SDL_PIXELFORMAT_UNKNOWN)
        SDL_GL_SetAttribute(SDL_GL_RED_SIZE, 10);
    auto place =
        visible ? FittingPlace() : SDL_Rect{0, 0, 16, 16};  // without a display nothing is drawn into it
    window_ = SDL_CreateWindow("Lumidor", place.x, place.y, place.w, place.h,
                               SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!window_) Fail("no window");
    context_ = SDL_GL_CreateContext(window_);
    if (!context_) {
        SDL_DestroyWindow(window_);
        Fail("no OpenGL ES 3");
    }
    if (!visible) return;
    SDL_SetWindowMinimumSize(window_, std::min(place.w, int(leastSize.x)),
                             std::min(place.h, int(leastSize.y)));
    SDL_GL_SetSwapInterval(1);
    int width, height;
    SDL_GL_GetDrawableSize(window_, &width, &height);  // in pixels: more than points on a fine display
    Screen::Resize({float(width), float(height)});
    SDL_DisplayMode mode;
    if (SDL_GetWindowDisplayMode(window_, &mode) == 0) Screen::SetRefreshRate(float(mode.refresh_rate));
}

GlWindow::~GlWindow()
{
    SDL_GL_DeleteContext(context_);
    SDL_DestroyWindow(window_);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

void GlWindow::Use()
{
    SDL_GL_MakeCurrent(window_, context_);
}

void GlWindow::Show()
{
    SDL_GL_SwapWindow(window_);
}

}  // namespace lumidor
