// Singleton components.
//
// The first one created is the instance; the object of any later one is destroyed. One that shall outlast
// its screen belongs directly under the app's root.
#pragma once
#include "foundation/log/log.h"
#include "platform/app/app.h"
#include "platform/base/ref.h"

namespace lumidor {

// Marks an object that stays when the scene that brought it is unloaded.
class OutlastsItsScene : public Component {};

// `class AudioManager : public Singleton<AudioManager>`: brought by a scene.
template<class T>
class Singleton : public Component {
public:
    static bool IsCreato() { return bool(instance_); }
    // Null, with a warning, when there is none.
    static T* Instance()
    {
        if (!instance_) Log::Warning("Singleton not found! I'm continuing anyway.");
        return instance_.get();
    }
    void OnCreate() override
    {
        if (instance_) return object.Destroy();
        instance_ = static_cast<T*>(this);
        object.With<OutlastsItsScene>();
    }

protected:
    static inline Ref<T> instance_;
};

// Makes itself, on an object named `T::objectName`, when first asked for.
template<class T>
class SingletonIstanziabile : public Singleton<T> {
public:
    static T& Instance()
    {
        if (!Singleton<T>::instance_) {
            auto& scene = App::Current().Scene();
            auto found = scene.template FindAll<T>(SceneObject::Inactive::Skipped);
            Singleton<T>::instance_ =
                !found.empty() ? found[0] : &scene.Add(T::objectName).template With<T>();
        }
        return *Singleton<T>::instance_;
    }
};

}  // namespace lumidor
