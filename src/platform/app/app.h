// The program: owns the scene, the clock's frames, input and everything that draws and sounds.
//
// Tests make and end apps as they like; one exists at a time. A frame runs in this order: system events and
// touches; layout and start hooks; pointer events; due physics steps; frame hooks; tweens; routines; late
// hooks; layout, end-of-frame waits, drawing, destruction.
#pragma once
#include <functional>
#include <memory>
#include <string>

#include "platform/base/event.h"
#include "platform/base/math.h"
#include "platform/scene/object.h"

namespace lumidor {

class Renderer;
class PhysicsWorld;

struct AppOptions {
    Vec2 screen{1080, 1920};  // in pixels
    bool window = false;      // otherwise the app runs without one, and only when frames are asked for
    std::string data;         // folder of the preference store; in memory only when empty
    bool dark = false;
};

class App {
public:
    explicit App(const AppOptions& options = {});
    ~App();
    static App& Current();
    static bool Exists();

    // The tree that everything hangs in. Its children are the scenes.
    SceneObject& Scene();

    void RunFrame(float seconds = 1 / 60.f);  // one frame of that length
    void RunFor(double seconds);              // frames of 1/60 s; moves a clock that is set by hand
    int Run();                                // the window's loop, until the app is asked to quit
    void Stir(double in = 0);                 // something moves in so many seconds: no slow frames then
    void Quit();                              // ends Run after this frame
    bool IsQuitting() const;
    // The player closes the window. What would be lost may be asked about first: where the function has put a
    // question on the screen it returns true, and the app stays.
    void CloseWindow();
    std::function<bool()> asksBeforeClosing;
    void Kill();  // the end comes without notices, as when the process dies

    // The window was hidden, minimised or left, or the like is played. Says so only when it changes.
    void SetPaused(bool paused);
    bool IsPaused() const;

    bool IsDark() const;
    void SetDark(bool dark);  // everything painted with a Tint follows
    Event<bool> onDarkChanged;

    // Frame steps of engines that belong to no object: the tween engines register here.
    Event<> onTweens;         // once a frame, after the frame hooks
    Event<> onPhysicsTweens;  // once a physics step, before the simulation

    const std::string& DataFolder() const;  // empty while everything is kept in memory
    Renderer& Drawing();
    PhysicsWorld& Physics();

    // Draws the scene as it stands into a PNG file. False, with a report, when it can't be written.
    bool Shoot(const std::string& file);

private:
    void RunPhysics();
    void SayGoodbye();
    struct Body;
    std::unique_ptr<Body> body_;
    double lastStir_ = 0;  // real seconds
};

}  // namespace lumidor
