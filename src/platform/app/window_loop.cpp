// The app in a window: system events become input, and frames follow the display's refresh rate.
#include <SDL.h>

#include <thread>

#include "platform/app/app.h"
#include "platform/base/clock.h"
#include "platform/draw/renderer.h"
#include "platform/draw/screen.h"
#include "platform/input/focus.h"
#include "platform/input/scroll_input.h"
#include "platform/input/shortcut.h"
#include "platform/input/touch.h"
#include "platform/scene/time.h"
#include "platform/sound/mixer.h"

namespace lumidor {
namespace {

constexpr double longestFrame = 0.05;  // after a hitch the game goes on where it was

// While nothing moves, the next frame waits for an event: after a second for 50 ms, later for longer.
constexpr double stillSeconds = 1, shareOfStillness = 0.05, longestStillFrame = 0.2;
constexpr double silentSeconds = 5;  // until the sound device may rest too

std::optional<Key> KeyOf(SDL_Keycode code)
{
    switch (code) {
        case SDLK_ESCAPE:
        case SDLK_AC_BACK: return Key::Back;
        case SDLK_RETURN:
        case SDLK_KP_ENTER: return Key::Return;
        case SDLK_BACKSPACE: return Key::Backspace;
        case SDLK_SPACE: return Key::Space;
        case SDLK_LEFT: return Key::Left;
        case SDLK_RIGHT: return Key::Right;
        case SDLK_UP: return Key::Up;
        case SDLK_DOWN: return Key::Down;
        default: return {};
    }
}

std::optional<ScrollRequest> ScrollOf(SDL_Keycode code)
{
    switch (code) {
        case SDLK_PAGEUP: return {{ScrollRequest::Unit::Page, -1}};
        case SDLK_PAGEDOWN: return {{ScrollRequest::Unit::Page, 1}};
        case SDLK_HOME: return {{ScrollRequest::Unit::Whole, -1}};
        case SDLK_END: return {{ScrollRequest::Unit::Whole, 1}};
        default: return {};
    }
}

// The letter or digit of a key that is used as a finger or with Ctrl; 0 for other keys. One that the layout
// has nowhere, as a Russian one has no "z", lies where a US keyboard has it.
char LetterOf(const SDL_Keysym& key)
{
    auto isLetter = [](SDL_Keycode code) {
        return (code >= 'a' && code <= 'z') || (code >= '0' && code <= '9');
    };
    if (isLetter(key.sym)) return char(key.sym);
    auto code = SDL_GetKeyFromName(SDL_GetScancodeName(key.scancode));  // on a US keyboard
    return isLetter(code) && SDL_GetScancodeFromKey(code) == SDL_SCANCODE_UNKNOWN ? char(code) : 0;
}

// From the window's points, counted from the top left, to the app's part of the screen.
Vec2 ToScreen(Uint32 windowId, float x, float y)
{
    auto* window = SDL_GetWindowFromID(windowId);
    int width = 1, height = 1, pixelWidth = 1, pixelHeight = 1;
    if (window) {
        SDL_GetWindowSize(window, &width, &height);
        SDL_GL_GetDrawableSize(window, &pixelWidth, &pixelHeight);
    }
    float scale = float(pixelWidth) / float(std::max(1, width));
    return Vec2{x * scale, float(pixelHeight) - y * scale} - Screen::Offset();
}

// The mouse is one finger: the button that is pressed first holds it down, and the others do nothing
// meanwhile.
Uint8 holdingButton = 0;

void LiftMouse()
{
    if (std::exchange(holdingButton, 0)) Input::Lift(Input::mouse);
}

// While a button is held, a window with the focus captures the mouse and hears of everything. Without that,
// no event may tell that the button is let go over another window.
bool IsMouseLetGo()
{
    return holdingButton && !(SDL_GetWindowFlags(SDL_GetKeyboardFocus()) & SDL_WINDOW_MOUSE_CAPTURE) &&
           !(SDL_GetGlobalMouseState(nullptr, nullptr) & SDL_BUTTON(holdingButton));
}

void Handle(App& app, const SDL_WindowEvent& event)
{
    app.Drawing().Refresh();  // uncovered, resized, back again: cheaper to draw than to tell apart
    switch (event.event) {
        case SDL_WINDOWEVENT_MINIMIZED:
        case SDL_WINDOWEVENT_HIDDEN: return app.SetPaused(true);
        case SDL_WINDOWEVENT_RESTORED:
        case SDL_WINDOWEVENT_SHOWN: return app.SetPaused(false);
        case SDL_WINDOWEVENT_CLOSE: return app.CloseWindow();
        case SDL_WINDOWEVENT_FOCUS_LOST: Input::CancelTouchScreen(); return onFocusLost();
        case SDL_WINDOWEVENT_LEAVE:
            // On Wayland a held button keeps the pointer here. Where the desktop takes it nevertheless, no
            // event tells of the button's end.
            if (SDL_GetCurrentVideoDriver() == std::string("wayland") && std::exchange(holdingButton, 0))
                Input::CancelMouse();
            return;
        case SDL_WINDOWEVENT_SIZE_CHANGED: {
            int width = 0, height = 0;
            SDL_GL_GetDrawableSize(SDL_GetWindowFromID(event.windowID), &width, &height);
            return Screen::Resize({float(width), float(height)});
        }
    }
}

void Handle(const SDL_KeyboardEvent& event)
{
    auto code = event.keysym.sym;
    auto key = KeyOf(code);
    char letter = LetterOf(event.keysym);
    if (event.type == SDL_KEYDOWN) {
        if (key) Input::KeyDown(*key);
        if (letter) Input::LetterDown(letter);
        if (letter == 'z' && event.keysym.mod & KMOD_CTRL && !event.repeat) Input::Type({Shortcut::undo});
        if (auto scroll = ScrollOf(code)) RequestScroll(*scroll);
    } else {
        if (key) Input::KeyUp(*key);
        if (letter) Input::LetterUp(letter);
    }
}

// The keys that are meant for the window itself. Tells whether this was one.
bool HandleWindowKey(App& app, const SDL_KeyboardEvent& event)
{
    if (LetterOf(event.keysym) == 'q' && event.keysym.mod & KMOD_CTRL) {
        if (!event.repeat) app.CloseWindow();  // a second request quits without a question
        return true;
    }
    auto* window = SDL_GetWindowFromID(event.windowID);
    if (event.keysym.sym != SDLK_F11 || !window || event.repeat) return false;
    bool isFull = SDL_GetWindowFlags(window) & SDL_WINDOW_FULLSCREEN;
    SDL_SetWindowFullscreen(window, isFull ? 0 : SDL_WINDOW_FULLSCREEN_DESKTOP);
    return true;
}

void Handle(const SDL_MouseButtonEvent& event)
{
    bool isRight = event.button == SDL_BUTTON_RIGHT;
    if ((event.button != SDL_BUTTON_LEFT && !isRight) || event.which == SDL_TOUCH_MOUSEID) return;
    if (event.type == SDL_MOUSEBUTTONUP) {
        if (event.button == holdingButton) LiftMouse();
        return;
    }
    if (holdingButton) return;
    holdingButton = event.button;
    Input::Press(Input::mouse, ToScreen(event.windowID, float(event.x), float(event.y)),
                 isRight ? Input::Hold::Long : Input::Hold::AsItComes);
}

void Handle(const SDL_MouseWheelEvent& event)
{
    Vec2 pointer = ToScreen(event.windowID, float(event.mouseX), float(event.mouseY));
    RequestScroll({ScrollRequest::Unit::Notch, -event.preciseY, pointer});
}

void Handle(App& app, const SDL_Event& event)
{
    switch (event.type) {
        case SDL_QUIT: return app.Quit();  // a signal, as when the machine shuts down
        case SDL_WINDOWEVENT: return Handle(app, event.window);
        case SDL_KEYDOWN:
            if (HandleWindowKey(app, event.key)) return;
            return Handle(event.key);
        case SDL_KEYUP: return Handle(event.key);
        case SDL_TEXTINPUT: return Input::Type(event.text.text);
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP: return Handle(event.button);
        case SDL_MOUSEWHEEL: return Handle(event.wheel);
        case SDL_MOUSEMOTION:
            if (!holdingButton || event.motion.which == SDL_TOUCH_MOUSEID) return;
            return Input::Move(Input::mouse,
                               ToScreen(event.motion.windowID, float(event.motion.x), float(event.motion.y)));
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP: {
            int width = 1, height = 1;
            if (auto* window = SDL_GetWindowFromID(event.tfinger.windowID))
                SDL_GetWindowSize(window, &width, &height);
            Vec2 at = ToScreen(event.tfinger.windowID, event.tfinger.x * float(width),
                               event.tfinger.y * float(height));
            int finger = int(event.tfinger.fingerId & 0x7FFFFFFF);
            if (event.type == SDL_FINGERDOWN) return Input::Press(finger, at);
            if (event.type == SDL_FINGERMOTION) return Input::Move(finger, at);
            return Input::Lift(finger);
        }
    }
}

}  // namespace

void App::Stir(double in)
{
    if (in < 2 * longestStillFrame) lastStir_ = Clock::Real();
}

int App::Run()
{
    SDL_EventState(SDL_AUDIODEVICEADDED, SDL_IGNORE);  // the mixer looks for one itself
    double last = Clock::Real();
    auto runFrame = [&](double longest) {
        double now = Clock::Real();
        if (!IsPaused()) RunFrame(float(std::clamp(now - last, 0.001, longest)));
        last = now;
    };
    while (!IsQuitting()) {
        SDL_Event event;
        auto handle = [&] {
            Handle(*this, event);
            Stir();
            Mixer::Wake();
        };
        double stillness = last - lastStir_;
        bool isStill = stillness > stillSeconds;
        double wait = IsPaused() ? 0.1 : std::min(stillness * shareOfStillness, longestStillFrame);
        if (stillness > silentSeconds) Mixer::Rest();
        double longest = isStill ? 2 * longestStillFrame : longestFrame;
        if ((IsPaused() || isStill) && SDL_WaitEventTimeout(&event, int(wait * 1000))) {
            runFrame(longest);  // what the event sets in motion must not begin with the time of the wait
            handle();
        }
        while (SDL_PollEvent(&event)) handle();
        if (IsMouseLetGo()) {
            while (SDL_PollEvent(&event)) handle();  // the last of the drag may have come since
            LiftMouse();
        }
        runFrame(longest);
        // Presenting waits for the screen where it can; otherwise, or for a slower rate, wait here.
        double rest = last + 1.0 / Time::FrameRate() - Clock::Real() - 0.001;
        if (rest > 0 && !isStill) std::this_thread::sleep_for(std::chrono::duration<double>(rest));
    }
    return 0;
}

}  // namespace lumidor
