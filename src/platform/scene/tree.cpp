/*
 * Holds the current scene and runs its components' hooks for the app. Components wait in a list
 * until RunStarts has started them, and the hook loops pass over those not yet started. Destroyed
 * objects and components are collected and freed together in RemoveDestroyed, so that the hooks of
 * a frame can destroy things without pulling memory from under a running loop. Hooks run guarded,
 * so one that throws doesn't keep the others from running.
 */
#include "platform/scene/tree.h"

#include "platform/base/report.h"
#include "platform/scene/time.h"

namespace lumidor {
namespace {

SceneTree* currentTree = nullptr;

}  // namespace

SceneTree::SceneTree() : root(*new SceneObject("Scene", nullptr, {}))
{
    root.activeInTree_ = true;
    currentTree = this;
}

SceneTree::~SceneTree()
{
    // currentTree is cleared last, as hooks that run during the teardown may still ask for the
    // scene.
    root.Destroy();
    RemoveDestroyed();
    currentTree = nullptr;
}

SceneTree& SceneTree::Current()
{
    if (!currentTree) throw std::logic_error("there is no scene");
    return *currentTree;
}

bool SceneTree::Exists()
{
    return currentTree != nullptr;
}

void SceneTree::RunStarts()
{
    // Starts may add further components, which then start in the same call, after the present
    // batch.
    while (!toStart_.empty()) {
        auto due = std::exchange(toStart_, {});
        std::erase(due, nullptr);
        std::stable_sort(due.begin(), due.end(),
                         [](auto& a, auto& b) { return a->StartPriority() > b->StartPriority(); });
        for (auto& each : due) {
            // Asked again for each one, since an earlier start in the batch may have destroyed it
            // or switched it off.
            if (!each || each->started_ || !each->IsActive()) continue;
            Component& component = *each;  // stays in memory for this frame, even when it destroys itself
            // Set before the hook, so a component whose start throws isn't started a second time.
            component.started_ = true;
            if (!Guarded("OnStart", [&] { component.OnStart(); })) onBrokenStart(component);
        }
    }
}

void SceneTree::RunFrameHooks()
{
    RunHooks(frameHooks_, "OnFrame", &Component::OnFrame);
}

void SceneTree::RunPhysicsHooks()
{
    RunHooks(physicsHooks_, "OnPhysicsStep", &Component::OnPhysicsStep);
}

void SceneTree::RunLateHooks()
{
    RunHooks(lateHooks_, "OnLateFrame", &Component::OnLateFrame);
}

void SceneTree::RunHooks(const Components& hooks, const char* name, void (Component::*hook)())
{
    // New ones join with the next frame.
    for (std::size_t i = 0, end = hooks.size(); i < end; ++i) {
        auto* component = hooks[i].get();
        if (component && component->started_ && component->live_)
            Guarded(name, [&] { (component->*hook)(); });
    }
}

void SceneTree::TellOfPause(bool paused)
{
    root.Visit([paused](SceneObject& o) {
        if (!o.IsActive()) return;
        for (std::size_t i = 0; i < o.components_.size(); ++i)
            if (o.components_[i]->created_)
                Guarded("OnAppPause", [&] { o.components_[i]->OnAppPause(paused); });
    });
}

void SceneTree::TellOfQuit()
{
    // Unlike a pause, quitting is told to inactive objects too.
    root.Visit([](SceneObject& o) {
        for (std::size_t i = 0; i < o.components_.size(); ++i)
            if (o.components_[i]->created_) Guarded("OnAppQuit", [&] { o.components_[i]->OnAppQuit(); });
    });
}

void SceneTree::RemoveDestroyed()
{
    // Counted in game time, so a time scale of 0 holds these destructions back.
    for (std::size_t i = 0; i < endings_.size(); ++i)
        if (endings_[i].object && Time::Now() >= endings_[i].at) endings_[i].object->Destroy();
    std::erase_if(endings_, [](auto& ending) { return !ending.object; });

    if (destroyed_.empty() && deadComponents_.empty()) return;
    // Tearing down may destroy more. The exchanges leave fresh lists for those, and the loop goes
    // on until both stay empty.
    while (!destroyed_.empty() || !deadComponents_.empty()) {
        for (auto* component : std::exchange(deadComponents_, {}))
            component->object.FreeComponent(*component);
        for (auto* object : std::exchange(destroyed_, {})) {
            // Below another destroyed one it goes with that.
            if (object->parent_ && object->parent_->destroyed_) continue;
            // Switched off while it is still whole and in the tree; only then is it torn down,
            // detached and freed.
            object->SetActive(false);
            object->TearDown();
            object->Detach();
            delete object;
        }
    }
    // Null entries are dropped here and not in RunHooks, whose indices would shift.
    for (auto* list : {&frameHooks_, &physicsHooks_, &lateHooks_}) std::erase(*list, nullptr);
}

}  // namespace lumidor
