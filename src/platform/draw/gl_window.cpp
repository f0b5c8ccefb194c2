#include "platform/draw/gl_window.h"

#include <SDL.h>

#include <stdexcept>
#include <string>

#include "platform/input/screen.h"

namespace lumidor {
namespace {

constexpr Vec2 leastSize{270, 480};  // small texts can still be read

[[noreturn]] void Fail(const std::string& what)
{
    throw std::runtime_error(what + ": " + SDL_GetError());
}

// The screen's size, made smaller where the display has no room for it.
Vec2 FittingSize()
{
    constexpr float most = 0.92f;  // leaves room for the window's title
    Vec2 size = Screen::Size();
    SDL_Rect desk;
    if (SDL_GetDisplayUsableBounds(0, &desk) != 0) return size;
    return size * std::min({1.f, most * float(desk.w) / size.x, most * float(desk.h) / size.y});
}

}  // namespace

GlWindow::GlWindow(bool visible)
{
    if (!visible) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    SDL_SetHint(SDL_HINT_VIDEO_X11_FORCE_EGL, "1");  // the other way tries out a window first: 50 ms
    SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");  // the desktop keeps its effects
    bool begun = SDL_InitSubSystem(SDL_INIT_VIDEO) == 0;
    if (!visible) SDL_ResetHint(SDL_HINT_VIDEODRIVER);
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
    Vec2 size = visible ? FittingSize() : Vec2{16, 16};  // without a display nothing is drawn into it
    window_ = SDL_CreateWindow("Lumidor", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, int(size.x),
                               int(size.y), SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE);
    if (!window_) Fail("no window");
    context_ = SDL_GL_CreateContext(window_);
    if (!context_) {
        SDL_DestroyWindow(window_);
        Fail("no OpenGL ES 3");
    }
    if (!visible) return;
    SDL_SetWindowMinimumSize(window_, int(std::min(size.x, leastSize.x)), int(std::min(size.y, leastSize.y)));
    SDL_GL_SetSwapInterval(1);
    int width, height;
    SDL_GetWindowSize(window_, &width, &height);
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
