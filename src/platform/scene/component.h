// What an object does: the base of everything that is put on scene objects.
#pragma once

#include "platform/base/ref.h"
#include "platform/scene/routine.h"

namespace lumidor {

class SceneObject;
class Collider;
struct Contact;

class Component : public Tracked {
public:
    SceneObject& object;

    // Only SceneObject::With makes components; `object` stands from the first line of the constructor on.
    Component();
    Component(const Component&) = delete;
    ~Component() override;

    // --- hooks, each run under a catch that reports -------------------------------------------------
    // OnCreate: inside the call that makes or first activates the object, when its subtree is complete.
    virtual void OnCreate() {}
    virtual void OnActivated() {}  // switched on: the object in the tree, or this component
    virtual void OnStart() {}      // before its first frame, by priority, then tree order
    virtual void OnFrame() {}
    virtual void OnPhysicsStep() {}
    virtual void OnLateFrame() {}  // after all frame hooks, tweens and routines
    virtual void OnDeactivated() {}
    virtual void OnTeardown() {}  // at the end of the frame in which it was destroyed
    virtual void OnAppPause(bool paused) { (void)paused; }  // strictly alternating, starts with true
    virtual void OnAppQuit() {}  // after a last OnAppPause(true), before anything is switched off
    virtual void OnContactBegin(const Contact& contact) { (void)contact; }
    virtual void OnTriggerEnter(Collider& other) { (void)other; }
    virtual void OnTriggerExit(Collider& other) { (void)other; }

    // Higher starts earlier.
    virtual int StartPriority() const { return 0; }

    // --- switching ----------------------------------------------------------------------------------
    // Ends frame hooks; routines go on.
    void SetEnabled(bool enabled);
    bool IsEnabled() const { return enabled_; }
    // Enabled, and its object switched on in the tree.
    bool IsActive() const;
    void Destroy();  // this component only, at the end of the frame

    // --- routines -----------------------------------------------------------------------------------
    // Runs at once up to the first wait. On an object that is switched off nothing starts.
    RoutineHandle StartRoutine(Routine routine);
    void StopAllRoutines();

private:
    friend class SceneObject;
    friend class SceneTree;
    friend class DrawQueue;
    bool enabled_ = true;
    bool created_ = false, started_ = false, live_ = false, dead_ = false;
    unsigned hooks_ = 0;  // which hooks the type has, see SceneObject::With
};

}  // namespace lumidor
