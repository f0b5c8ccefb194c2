// The tree that everything hangs in, and what its objects leave to the frames: hooks, routines, destruction.
#pragma once
#include "platform/base/event.h"
#include "platform/scene/object.h"
#include "platform/scene/scheduler.h"

namespace lumidor {

class SceneTree {
public:
    SceneTree();
    ~SceneTree();
    static SceneTree& Current();
    static bool Exists();

    SceneObject& root;
    Scheduler scheduler;
    Event<Component&> onBrokenStart;  // its creation or start hook threw: it may be half made

    // Called by the app.
    void RunStarts();
    void RunFrameHooks();
    void RunPhysicsHooks();
    void RunLateHooks();
    void RemoveDestroyed();
    void TellOfPause(bool paused);
    void TellOfQuit();

private:
    friend class SceneObject;
    using Components = std::vector<Ref<Component>>;
    static void RunHooks(const Components& hooks, const char* name, void (Component::*hook)());

    Components toStart_;
    Components frameHooks_, physicsHooks_, lateHooks_;  // by the hooks that they have
    std::vector<SceneObject*> destroyed_;
    std::vector<Component*> deadComponents_;
    struct Ending {
        Ref<SceneObject> object;
        double at;
    };
    std::vector<Ending> endings_;  // of DestroyAfter
};

}  // namespace lumidor
