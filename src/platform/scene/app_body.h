// What the app keeps; shared by the files that make it up.
#pragma once
#include <memory>
#include <vector>

#include "platform/draw/renderer.h"
#include "platform/input/pointer_events.h"
#include "platform/physics/world.h"
#include "platform/scene/app.h"
#include "platform/scene/scheduler.h"
#include "platform/store/preferences.h"

namespace lumidor {

struct App::Body {
    AppOptions options;
    std::unique_ptr<Preferences> preferences;
    std::unique_ptr<Renderer> renderer;
    std::unique_ptr<PhysicsWorld> physics;
    Scheduler scheduler;
    PointerEvents pointers;
    SceneObject* scene = nullptr;

    using Components = std::vector<Ref<Component>>;
    Components frameHooks, physicsHooks, lateHooks;  // by the hooks that they have
    Components toStart;
    std::vector<SceneObject*> destroyed;
    std::vector<Component*> deadComponents;
    struct Ending {
        Ref<SceneObject> object;
        double at;
    };
    std::vector<Ending> endings;  // of DestroyAfter

    bool dark = false, paused = false, quitting = false, killed = false;

    // Time, see time.h
    float delta = 0, unscaledDelta = 0, scale = 1;
    double now = 0, unscaledNow = 0, physicsDue = 0;
    double lastStir = 0;  // real seconds; see App::Stir
    std::int64_t frame = 0;
    int frameRate = 60;

    void RunStarts();
    void RunHooks(Components& hooks, const char* name, void (Component::*hook)());
    void RunPhysics();
    void RemoveDestroyed();
};

}  // namespace lumidor
