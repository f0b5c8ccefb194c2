// Scene utilities: delayed calls, the right number of children, fades, effects.
#pragma once
#include <functional>
#include <vector>

#include "foundation/log/enforce.h"
#include "platform/scene/object.h"

namespace lumidor {

// Calls back after so many seconds of game time, unless the component's object is switched off or destroyed
// before. Even a delay of 0 ends in a later frame, except with `doInstantlyIfNoDelay`.
void DoAfterDelay(Component& owner, double delayInSeconds, std::function<void()> callback,
                  bool doInstantlyIfNoDelay = false);

// Switches the first `amount` of the objects on and the others off. What is missing is copied from the first
// one, which must have been made with Build, to the end of `parent`; the copies are not added to the list.
void MatchAmount(int amount, const std::vector<SceneObject*>& objects, SceneObject& parent);

template<class T>
std::vector<SceneObject*> ObjectsOf(const std::vector<T*>& components)
{
    std::vector<SceneObject*> objects;
    for (auto* component : components) objects.push_back(&component->object);
    return objects;
}

// On and below `parent`, one for each object. Without `includeInactive` only those whose own object is
// active, whatever its parents are.
template<class T>
std::vector<T*> GetChildrenOfType(const SceneObject& parent, bool includeInactive)
{
    std::vector<T*> all;
    parent.Visit([&](const SceneObject& object) {
        auto* component = object.Get<T>();
        if (component && (includeInactive || object.IsActiveSelf())) all.push_back(component);
    });
    return all;
}

// Makes `parent` show exactly so many children with a T, and returns these. The first must come from Build.
template<class T>
std::vector<T*> SetNumChildren(SceneObject& parent, int amount)
{
    MatchAmount(amount, ObjectsOf(GetChildrenOfType<T>(parent, true)), parent);
    auto active = GetChildrenOfType<T>(parent, false);
    Enforce::Equal(active.size(), amount);
    return active;
}

// Switches the first object on and the second off, or the other way round.
void ActivateIfElse(bool active, SceneObject& activeObject, SceneObject& inactiveObject);

// Shifts everything in the sorting layer Popups so that the nearest canvas above gets this order. Returns the
// highest order that was set; -1 when there was none.
int UpdateLayerOrder(SceneObject& root, int topmostLayerOrder);

// Draws everything on and below the object so many steps higher than before.
void AdjustSortingOrder(SceneObject& root, int adjustment);

// The opacity of everything on and below the object, through a Group. Below 0.8 its live particles are
// removed.
void SetAlpha(SceneObject& root, float alpha);
// Over so many real seconds.
Routine CrossFadeAlphaCo(Ref<SceneObject> root, float from, float to, float duration);
// Of one graphic, over so many seconds of game time.
void CrossFadeAlpha(Graphic& graphic, float from, float to, float duration);

// Plays a copy of an effect, which goes when its particles have ended. No effect is logged and gives null.
SceneObject* PlayTemplate(SceneObject* effect, SceneObject& parent);
float GetTemplateDuration(const SceneObject& effect);  // in seconds

}  // namespace lumidor
