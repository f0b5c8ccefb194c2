/*
 * Builds the queued scenes one at a time from a table of builder functions and remembers them by
 * name. Load starts LoadCo, which empties the queue; LoadSceneCo puts a name into the same queue
 * and waits until nothing is left in it. isLoadingOne_ keeps a second run from starting while one
 * waits for its frame.
 */
#include "shell/loader/scene_loader.h"

#include "gameframework/host/lumidor_game_view.h"
#include "platform/app/app.h"
#include "services/reminders/notifications_view.h"
#include "shell/main_view.h"

namespace lumidor {
namespace {

void BuildMain(SceneObject& scene)
{
    LumidorGameView::Build(scene);
    MainView::Build(scene);
    scene.Add("Reminders").With<MarlowenNotificationsView>();
}

}  // namespace

SceneLoader::SceneLoader(Scenes gameAllScenes, std::vector<std::string> gameInitialScenes)
    : gameAllScenes_(std::move(gameAllScenes)),
      scenesToLoad_(gameInitialScenes.begin(), gameInitialScenes.end())
{}

void SceneLoader::OnCreate()
{
    // Only the first loader becomes the instance; a later one switches itself off and registers
    // nothing.
    if (instance) return SetEnabled(false);
    instance = this;
    // The object's own scene counts as loaded from the start, so LoadCo skips its name in the
    // queue.
    loadedScenes_[object.name] = object;
    if (autoLoad) Load();
}

void SceneLoader::Initialize()
{
    if (!std::exchange(initialized_, true)) PostProcessScene(object.name);
}

void SceneLoader::Load()
{
    Initialize();
    StartRoutine(LoadCo());
}

Routine SceneLoader::LoadCo()
{
    if (isLoadingOne_) co_return;  // the run that is under way takes the rest too
    SetEnabled(true);
    while (!scenesToLoad_.empty()) {
        std::string name = scenesToLoad_.front();
        scenesToLoad_.pop_front();
        // A name queued twice, or loaded earlier, is dropped here without costing a frame.
        if (loadedScenes_.contains(name)) continue;
        isLoadingOne_ = true;
        co_await NextFrame();  // so that the loading screen is seen before the long step
        Guarded("Loading the scene " + name, [&] {
            auto& build = gameAllScenes_.at(name);
            // Recorded before the builder runs, because PostProcessScene finds the scene by this
            // name. An unknown name makes at() throw before anything is recorded.
            loadedScenes_[name] = App::Current().Scene().Add(name);
            build(*loadedScenes_[name]);
            PostProcessScene(name);
        });
        isLoadingOne_ = false;
    }
    SetEnabled(false);
}

Routine SceneLoader::LoadSceneCo(std::string sceneName)
{
    scenesToLoad_.push_back(sceneName);
    Load();
    // Waits for the whole queue, so other scenes that were queued meanwhile prolong it.
    co_await Until([this] { return !isLoading(); });
}

Routine SceneLoader::UnloadSceneCo(std::string sceneName)
{
    // The scene that this loader sits on can't be unloaded, and an unknown name is ignored.
    if (sceneName == object.name || !loadedScenes_.contains(sceneName)) co_return;
    loadedScenes_[sceneName]->Destroy();
    loadedScenes_.erase(sceneName);
    co_await NextFrame();
}

void SceneLoader::PostProcessScene(const std::string& sceneName)
{
    for (auto* marked : FindComponentsInScene<ActivateOnStart>(sceneName)) marked->object.SetActive(true);
}

// Loader has no builder: it is meant to be the name of the object this sits on, which LoadCo then
// skips as loaded.
LumidorSceneLoader::LumidorSceneLoader()
    : SceneLoader({{EnumName(SceneName::Main), BuildMain}},
                  {EnumName(SceneName::Loader), EnumName(SceneName::Main)})
{}

}  // namespace lumidor
