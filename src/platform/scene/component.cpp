/*
 * Ties components to their scene object and passes on what they ask for. ComponentMaking sets a
 * file-wide pointer while With constructs a component, and the Component constructor takes its
 * `object` from there. Switching and removal go through the object, routines through the tree's
 * scheduler.
 */
#include "platform/scene/component.h"

#include "platform/scene/tree.h"

namespace lumidor {
namespace {

SceneObject* objectInMaking = nullptr;

SceneObject& ObjectInMaking()
{
    if (!objectInMaking) throw std::logic_error("components are made by SceneObject::With");
    return *objectInMaking;
}

}  // namespace

// `before` brings back the outer object when a component's constructor calls With itself.
SceneObject::ComponentMaking::ComponentMaking(SceneObject& object)
    : before(std::exchange(objectInMaking, &object))
{}

SceneObject::ComponentMaking::~ComponentMaking()
{
    objectInMaking = before;
}

Component::Component() : object(ObjectInMaking()) {}

Component::~Component() = default;

void Component::SetEnabled(bool enabled)
{
    if (enabled_ == enabled) return;
    enabled_ = enabled;
    // The object compares the new state with `live_` and runs OnActivated or OnDeactivated before
    // this returns.
    object.SwitchLive();
}

bool Component::IsActive() const
{
    return enabled_ && !dead_ && object.IsActive();
}

void Component::Destroy()
{
    if (dead_) return;
    object.RemoveComponent(*this);
}

RoutineHandle Component::StartRoutine(Routine routine)
{
    if (!object.IsActive() || dead_) return {};
    return SceneTree::Current().scheduler.Start(*this, std::move(routine));
}

void Component::StopAllRoutines()
{
    if (SceneTree::Exists()) SceneTree::Current().scheduler.StopOf(*this);
}

bool RoutineHandle::IsRunning() const
{
    return id_ && SceneTree::Exists() && SceneTree::Current().scheduler.IsRunning(id_);
}

void RoutineHandle::Stop() const
{
    if (id_ && SceneTree::Exists()) SceneTree::Current().scheduler.Stop(id_);
}

}  // namespace lumidor
