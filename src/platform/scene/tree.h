// The tree that everything hangs in, and what its objects leave to the frames: hooks, routines, destruction.
#pragma once
#include "platform/base/event.h"
#include "platform/scene/object.h"
#include "platform/scene/scheduler.h"

namespace lumidor {

struct SceneTree {
    SceneTree();
    ~SceneTree();
    static SceneTree& Current();
    static bool Exists();

    SceneObject& root;
    Scheduler scheduler;
    Event<Component&> onBrokenStart;  // its creation or start hook threw: it may be half made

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

    // Called by the app.
    void RunStarts();
    void RunHooks(Components& hooks, const char* name, void (Component::*hook)());
    void RemoveDestroyed();
    void TellOfPause(bool paused);
    void TellOfQuit();
};

}  // namespace lumidor
