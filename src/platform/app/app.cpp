/*
 * Sets up the systems of the one running app, steps them frame by frame and takes them down again.
 * RunFrame fixes the order in which input, layout, hooks, physics, tweens and drawing see each
 * other's results. RunFor repeats it with a fixed length. Pausing and quitting tell the scene
 * first and then write the preferences, so that what the hooks save is kept.
 */
#include "platform/app/app.h"

#include "platform/base/clock.h"
#include "platform/base/jobs.h"
#include "platform/base/report.h"
#include "platform/draw/canvas.h"
#include "platform/draw/graphic.h"
#include "platform/draw/renderer.h"
#include "platform/draw/screen.h"
#include "platform/input/input_frame.h"
#include "platform/input/pointer_events.h"
#include "platform/physics/world.h"
#include "platform/scene/time.h"
#include "platform/scene/tree.h"
#include "platform/sound/mixer.h"
#include "platform/store/preferences.h"
#include "platform/widgets/layout.h"
#include "platform/widgets/scroll_view.h"

namespace lumidor {
namespace {

App* running = nullptr;

}  // namespace

struct App::Body {
    AppOptions options;
    std::unique_ptr<Preferences> preferences;
    std::unique_ptr<PhysicsWorld> physics;
    std::unique_ptr<Renderer> renderer;
    std::unique_ptr<SceneTree> scene;
    PointerEvents pointers;
    // Game time not yet simulated, carried from frame to frame.
    double physicsDue = 0;
    bool paused = false, quitting = false, killed = false;
};

App::App(const AppOptions& options) : body_(std::make_unique<Body>())
{
    if (running) throw std::logic_error("one app at a time");
    running = this;
    Screen::Resize(options.screen);
    Graphic::darkMode = options.dark;
    Time::Advance(0);
    body_->options = options;
    body_->preferences = std::make_unique<Preferences>(options.data);
    Preferences::Use(body_->preferences.get());
    body_->physics = std::make_unique<PhysicsWorld>();
    body_->renderer = std::make_unique<Renderer>(options.window);
    body_->scene = std::make_unique<SceneTree>();
}

// The scene goes first, while the renderer, physics and preferences that its components may use
// still exist. running is cleared last, so App::Current works throughout the teardown.
App::~App()
{
    if (!body_->killed) SayGoodbye();
    Jobs::StopAll();
    body_->scene.reset();
    body_->renderer.reset();
    body_->physics.reset();
    Preferences::Use(nullptr);
    body_->preferences.reset();
    ForgetInput();
    Time::Reset();
    Clock::NotePause(false);
    Mixer::Close();
    running = nullptr;
}

void App::SayGoodbye()
{
    SetPaused(true);
    body_->scene->TellOfQuit();
    // SetPaused flushes too, but not when the app was already paused, and what the quit hooks save
    // comes after it.
    body_->preferences->Flush();
}

App& App::Current()
{
    if (!running) throw std::logic_error("there is no app");
    return *running;
}

bool App::Exists()
{
    return running != nullptr;
}

SceneObject& App::Scene()
{
    return SceneTree::Current().root;
}

const std::string& App::DataFolder() const
{
    return body_->options.data;
}

Renderer& App::Drawing()
{
    return *body_->renderer;
}

PhysicsWorld& App::Physics()
{
    return *body_->physics;
}

// Jobs hand over their results and the layout is arranged before pointer events are sent, so these
// meet objects where they now belong. Objects destroyed during the frame stay in the tree until
// its end.
void App::RunFrame(float seconds)
{
    auto& scene = *body_->scene;
    if (Clock::IsSetByHand()) Clock::Advance(seconds);
    Mixer::Step(seconds);
    Time::Advance(seconds);

    BeginInputFrame();
    Jobs::HandOver();
    Canvas::FitAll();
    LayoutGroup::ArrangeAll(scene.root);
    scene.RunStarts();
    body_->pointers.Dispatch();
    DispatchShortcuts();
    ScrollView::FollowInput();
    // Input handlers may have created objects, whose start hooks have to run before physics and
    // frame hooks reach them.
    scene.RunStarts();
    RunPhysics();
    scene.RunFrameHooks();
    onTweens();
    if (scene.scheduler.StepAll()) Stir();
    scene.RunLateHooks();
    // Arranged a second time, so that what the hooks, tweens and routines changed is in place for
    // the end-of-frame waits and the drawing.
    Canvas::FitAll();
    LayoutGroup::ArrangeAll(scene.root);
    scene.scheduler.StepEndOfFrame();
    if (body_->options.window && body_->renderer->Frame()) Stir();
    scene.RemoveDestroyed();
    // With a clock set by hand the frame waits for the jobs, so their results reach the next frame
    // however long they really take.
    if (Clock::IsSetByHand()) Jobs::WaitForAll();
}

void App::RunPhysics()
{
    constexpr int mostSteps = 8;  // a slow frame slows the game instead of freezing it
    auto& scene = *body_->scene;
    auto& physics = *body_->physics;
    auto& due = body_->physicsDue;
    // Time beyond eight steps is dropped, not caught up later.
    due = std::min(due + Time::Delta(), double(mostSteps * Time::physicsStep));
    // The tolerance lets a step run when rounding leaves the sum a hair short. The rest can then
    // fall just below 0, hence the max further down.
    while (due >= Time::physicsStep - 1e-6) {
        due -= Time::physicsStep;
        physics.BeginStep();
        scene.RunPhysicsHooks();
        onPhysicsTweens();
        physics.Step();
    }
    // Hands over the share of a step that is left: with steps of 0.02 s and 0.05 s due, two steps
    // run and 0.5 remains.
    physics.Interpolate(float(std::max(0.0, due) / Time::physicsStep));
}

void App::RunFor(double seconds)
{
    constexpr double length = 1 / 60.0;
    // Rounds to whole frames: 0.1 s gives 6, and less than half a frame gives none.
    for (int frames = int(std::lround(seconds / length)); frames > 0; --frames) RunFrame(float(length));
}

// Only sets a flag; RunFrame and RunFor carry on regardless of it.
void App::Quit()
{
    body_->quitting = true;
}

void App::CloseWindow()
{
    bool waits = false;
    // A paused app doesn't ask and quits at once.
    if (asksBeforeClosing && !IsPaused()) Guarded("closing", [&] { waits = asksBeforeClosing(); });
    if (!waits) Quit();
}

bool App::IsQuitting() const
{
    return body_->quitting;
}

// The flag makes the destructor leave out the pause, the quit notice and the flush. The app object
// still has to be destroyed.
void App::Kill()
{
    body_->killed = true;
    Preferences::Use(nullptr);  // what the teardown saves, a dead process would not have saved
}

void App::SetPaused(bool paused)
{
    if (body_->paused == paused) return;
    body_->paused = paused;
    Mixer::SetAppPaused(paused);
    // On return the clock learns of it before the scene's hooks run; when pausing, only after
    // them.
    if (!paused) Clock::NotePause(false);
    body_->scene->TellOfPause(paused);
    if (!paused) return;
    Input::CancelAll();
    Clock::NotePause(true);
    body_->preferences->Flush();
}

bool App::IsPaused() const
{
    return body_->paused;
}

bool App::IsDark() const
{
    return Graphic::darkMode;
}

void App::SetDark(bool dark)
{
    if (Graphic::darkMode == dark) return;
    // Set before the event, so that listeners who ask IsDark get the new value.
    Graphic::darkMode = dark;
    onDarkChanged(dark);
}

bool App::Shoot(const std::string& file)
{
    return body_->renderer->Shoot(file);
}

}  // namespace lumidor
