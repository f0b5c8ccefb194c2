// A window with a context of OpenGL ES 3, or only the context, on a machine without a display too.
#pragma once

struct SDL_Window;

namespace lumidor {

class GlWindow {
public:
    // Throws when the machine can't do it. A visible window is as large as the display allows, and `Screen`
    // is told its size.
    explicit GlWindow(bool visible);
    GlWindow(const GlWindow&) = delete;
    ~GlWindow();
    void Use();   // for what is drawn from now on; needed where there are several
    void Show();  // what was drawn into it

private:
    bool BeginOnWayland();
    void Begin(const char* driver, bool visible);  // without one SDL chooses
    void Open(bool visible);
    SDL_Window* window_ = nullptr;
    void* context_ = nullptr;
};

}  // namespace lumidor
