// Loads the app's scenes beside the first one, one after the other. A scene is a child of the app's root,
// made by a builder function.
#pragma once
#include <deque>
#include <map>
#include <string>
#include <vector>

#include "foundation/enum_names.h"
#include "platform/scene/object.h"

namespace lumidor {

// Marks an object that its builder leaves switched off: it is switched on once its scene is loaded.
class ActivateOnStart : public Component {};

// On the root of the first scene. It is disabled while it has nothing to load.
class SceneLoader : public Component {
public:
    using Scenes = std::map<std::string, SceneObject::Builder>;
    static inline Ref<SceneLoader> instance;
    bool autoLoad = false;

    SceneLoader(Scenes gameAllScenes, std::vector<std::string> gameInitialScenes);
    void OnCreate() override;

    void Initialize();
    void Load();
    Routine LoadCo();  // all that are queued; each takes a frame
    bool isLoading() const { return !scenesToLoad_.empty() || isLoadingOne_; }
    Routine LoadSceneCo(std::string sceneName);
    Routine UnloadSceneCo(std::string sceneName);
    void PostProcessScene(const std::string& sceneName);

    // Also on objects that are switched off.
    template<class T>
    std::vector<T*> FindComponentsInScene(const std::string& sceneName) const
    {
        auto scene = loadedScenes_.find(sceneName);
        return scene == loadedScenes_.end() ? std::vector<T*>() : scene->second->template FindAll<T>();
    }
    template<class T>
    std::vector<T*> FindComponents() const
    {
        std::vector<T*> all;
        for (auto& [name, scene] : loadedScenes_)
            for (auto* found : scene->template FindAll<T>()) all.push_back(found);
        return all;
    }

private:
    Scenes gameAllScenes_;
    std::deque<std::string> scenesToLoad_;
    std::map<std::string, Ref<SceneObject>> loadedScenes_;
    bool initialized_ = false, isLoadingOne_ = false;
};

LUMIDOR_ENUM(SceneName, Loader, Main);

// "Main" holds the host of games, the menu and the reminders.
class LumidorSceneLoader : public SceneLoader {
public:
    LumidorSceneLoader();
};

}  // namespace lumidor
