/*
 * Holds the one app, builds its scene root, preferences, physics and renderer, and drives the
 * frames. RunFrame sets the time first, then gives input, starts, physics, frame hooks, tweens,
 * routines and late hooks their turn, and at last lays out, draws and frees what was destroyed.
 * Hooks don't start or free things directly: they fill queues, which later steps of the frame
 * empty. `running` stays set until the end of the teardown, so hooks can still call App::Current
 * there.
 */
#include "platform/scene/app.h"

#include "platform/base/clock.h"
#include "platform/base/jobs.h"
#include "platform/base/report.h"
#include "platform/draw/canvas.h"
#include "platform/draw/screen.h"
#include "platform/input/input_frame.h"
#include "platform/scene/app_body.h"
#include "platform/scene/time.h"
#include "platform/sound/mixer.h"
#include "platform/widgets/layout.h"
#include "platform/widgets/scroll_view.h"

namespace lumidor {
namespace {

App* running = nullptr;

}  // namespace

App::App(const AppOptions& options) : body_(std::make_unique<Body>())
{
    if (running) throw std::logic_error("one app at a time");
    running = this;
    Screen::Resize(options.screen);
    body_->options = options;
    body_->dark = options.dark;
    body_->preferences = std::make_unique<Preferences>(options.data);
    Preferences::Use(body_->preferences.get());
    body_->physics = std::make_unique<PhysicsWorld>();
    body_->renderer = std::make_unique<Renderer>(options.window);
    body_->scene = new SceneObject("Scene", nullptr, {});
    // SceneObject derives this flag from a parent, and the root has none, so without this line
    // nothing in the tree could become active.
    body_->scene->activeInTree_ = true;
    body_->unscaledNow = Clock::Real();
}

App::~App()
{
    if (!body_->killed) SayGoodbye();
    Jobs::StopAll();
    // The scene goes while renderer, physics and preferences still exist, for the OnDeactivated
    // and OnTeardown hooks that RemoveDestroyed runs.
    body_->scene->Destroy();
    body_->RemoveDestroyed();
    body_->renderer.reset();
    body_->physics.reset();
    Preferences::Use(nullptr);
    body_->preferences.reset();
    ForgetInput();
    Clock::NotePause(false);
    Mixer::Close();
    running = nullptr;
}

void App::SayGoodbye()
{
    SetPaused(true);
    body_->scene->Visit([](SceneObject& o) {
        for (std::size_t i = 0; i < o.components_.size(); ++i)
            if (o.components_[i]->created_) Guarded("OnAppQuit", [&] { o.components_[i]->OnAppQuit(); });
    });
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
    return *body_->scene;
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

Scheduler& App::Routines()
{
    return body_->scheduler;
}

void App::RunFrame(float seconds)
{
    auto& app = *body_;
    if (Clock::IsSetByHand()) Clock::Advance(seconds);
    Mixer::Step(seconds);
    ++app.frame;
    app.unscaledDelta = seconds;
    app.unscaledNow = Clock::Real();
    app.delta = seconds * app.scale;
    app.now += app.delta;

    BeginInputFrame();
    Jobs::HandOver();
    Canvas::FitAll();
    LayoutGroup::ArrangeAll(*app.scene);
    app.RunStarts();
    app.pointers.Dispatch();
    DispatchShortcuts();
    ScrollView::FollowInput();
    // Starts what pointer events and shortcuts have just switched on, since RunHooks passes over
    // components that haven't started.
    app.RunStarts();
    app.RunPhysics();
    app.RunHooks(app.frameHooks, "OnFrame", &Component::OnFrame);
    onTweens();
    app.scheduler.StepAll();
    app.RunHooks(app.lateHooks, "OnLateFrame", &Component::OnLateFrame);
    Canvas::FitAll();
    LayoutGroup::ArrangeAll(*app.scene);
    app.scheduler.StepEndOfFrame();
    if (app.options.window && app.renderer->Frame()) Stir();
    app.RemoveDestroyed();
    if (Clock::IsSetByHand()) Jobs::WaitForAll();
}

void App::RunFor(double seconds)
{
    constexpr double length = 1 / 60.0;
    for (int frames = int(std::lround(seconds / length)); frames > 0; --frames) RunFrame(float(length));
}

void App::Quit()
{
    body_->quitting = true;
}

void App::CloseWindow()
{
    bool waits = false;
    // True keeps the app open. If the question throws, `waits` stays false and the app quits; a
    // paused app isn't asked.
    if (asksBeforeClosing && !IsPaused()) Guarded("closing", [&] { waits = asksBeforeClosing(); });
    if (!waits) Quit();
}

bool App::IsQuitting() const
{
    return body_->quitting;
}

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
    // The clock is told before the resume hooks but after the pause hooks, so in both directions
    // they run with no pause noted.
    if (!paused) Clock::NotePause(false);
    body_->scene->Visit([paused](SceneObject& o) {
        if (!o.IsActive()) return;
        for (std::size_t i = 0; i < o.components_.size(); ++i)
            if (o.components_[i]->created_)
                Guarded("OnAppPause", [&] { o.components_[i]->OnAppPause(paused); });
    });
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
    return body_->dark;
}

void App::SetDark(bool dark)
{
    if (body_->dark == dark) return;
    body_->dark = dark;
    onDarkChanged(dark);
}

bool App::Shoot(const std::string& file)
{
    return body_->renderer->Shoot(file);
}

// --- the parts of a frame ---------------------------------------------------------------------------

void App::Body::RunStarts()
{
    // OnStart may switch on more components, which land in the emptied `toStart` and start in the
    // next round of this same call.
    while (!toStart.empty()) {
        auto due = std::exchange(toStart, {});
        std::erase(due, nullptr);
        // The nulls had to go first, as the comparison dereferences both sides. Equal priorities
        // keep their queue order.
        std::stable_sort(due.begin(), due.end(),
                         [](auto& a, auto& b) { return a->StartPriority() > b->StartPriority(); });
        for (auto& component : due) {
            // An earlier OnStart may have ended this one or switched it off, or it may be queued
            // twice. While `started_` is false, SwitchLive queues it again when it next goes live.
            if (!component || component->started_ || !component->IsActive()) continue;
            component->started_ = true;
            if (!Guarded("OnStart", [&] { component->OnStart(); })) App::Current().onBrokenStart(*component);
        }
    }
}

void App::Body::RunHooks(Components& hooks, const char* name, void (Component::*hook)())
{
    // New ones join with the next frame.
    for (std::size_t i = 0, end = hooks.size(); i < end; ++i) {
        // Removed ones read as null but keep their slot until RemoveDestroyed, so indexes hold
        // while hooks run.
        auto* component = hooks[i].get();
        if (component && component->started_ && component->live_)
            Guarded(name, [&] { (component->*hook)(); });
    }
}

void App::Body::RunPhysics()
{
    constexpr int mostSteps = 8;  // a slow frame slows the game instead of freezing it
    // Time beyond eight steps is dropped. With a step of 0.02, a due time of 0.05 runs two steps
    // and leaves 0.01, so Interpolate gets 0.5.
    physicsDue = std::min(physicsDue + delta, double(mostSteps * Time::physicsStep));
    // The tolerance lets a step run that rounding left a hair short; the rest can then dip below
    // zero, which the max below evens out.
    while (physicsDue >= Time::physicsStep - 1e-6) {
        physicsDue -= Time::physicsStep;
        physics->BeginStep();
        RunHooks(physicsHooks, "OnPhysicsStep", &Component::OnPhysicsStep);
        Current().onPhysicsTweens();
        physics->Step();
    }
    physics->Interpolate(float(std::max(0.0, physicsDue) / Time::physicsStep));
}

void App::Body::RemoveDestroyed()
{
    for (std::size_t i = 0; i < endings.size(); ++i)
        if (endings[i].object && now >= endings[i].at) endings[i].object->Destroy();
    std::erase_if(endings, [](auto& ending) { return !ending.object; });

    if (destroyed.empty() && deadComponents.empty()) return;
    // Teardown hooks may destroy more, hence the rounds. Components go before objects, because
    // deleting an object frees its components and would leave pointers in `deadComponents`
    // dangling.
    while (!destroyed.empty() || !deadComponents.empty()) {
        for (auto* component : std::exchange(deadComponents, {})) component->object.FreeComponent(*component);
        for (auto* object : std::exchange(destroyed, {})) {
            // Below another destroyed one it goes with that.
            if (object->parent_ && object->parent_->destroyed_) continue;
            // Switching off runs OnDeactivated for the subtree before any OnTeardown, and Detach
            // takes the pointer out of the parent before the memory goes.
            object->SetActive(false);
            object->TearDown();
            object->Detach();
            delete object;
        }
    }
    for (auto* list : {&frameHooks, &physicsHooks, &lateHooks}) std::erase(*list, nullptr);
}

}  // namespace lumidor
