// An argument that takes an object or any component on it, so that callers need not write `.object`.
#pragma once
#include "platform/scene/object.h"

namespace lumidor {

class ObjWithSceneObject {
public:
    SceneObject* sceneObject;  // null when nothing was given or the reference reads as absent

    ObjWithSceneObject(SceneObject& object) : sceneObject(&object) {}
    ObjWithSceneObject(SceneObject* object) : sceneObject(object) {}
    ObjWithSceneObject(const Component& component) : sceneObject(&component.object) {}
    ObjWithSceneObject(const Component* component) : sceneObject(component ? &component->object : nullptr) {}
    template<class T>
    ObjWithSceneObject(const Ref<T>& reference) : ObjWithSceneObject(reference.get())
    {}

    SceneObject* operator->() const { return sceneObject; }
    SceneObject& operator*() const { return *sceneObject; }
    explicit operator bool() const { return sceneObject && !sceneObject->IsDestroyed(); }
};

// A scene object is its own transform.
using ObjWithTransform = ObjWithSceneObject;

}  // namespace lumidor
