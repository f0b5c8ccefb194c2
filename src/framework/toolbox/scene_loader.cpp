/*
 * Builds scenes from registered builder functions and moves them in and out of the app's tree.
 * Every load builds its scene inactive; LetIn then unloads the earlier marked scenes, unless the
 * load is additive, and marks and activates the new one. The async loader keeps the inactive scene
 * between these two steps, until AttivaScena passes it on or the loader dies with it.
 */
#include "framework/toolbox/scene_loader.h"

#include <map>

#include "foundation/log/log.h"
#include "framework/singleton.h"

namespace lumidor {
namespace {

// Marks the root of a scene that was let in.
class LoadedScene : public Component {};

auto& Builders()
{
    static std::map<std::string, SceneObject::Builder> builders;
    return builders;
}

SceneObject* BuildSwitchedOff(const std::string& name)
{
    auto builder = Builders().find(name);
    if (builder != Builders().end())
        return &App::Current().Scene().Build(name, builder->second, {.active = false});
    Log::Error("There is no scene \"" + name + "\"");
    return nullptr;
}

// Its singletons stay, each with the object around it.
void Unload(SceneObject& scene)
{
    for (auto* mark : scene.FindAll<OutlastsItsScene>()) {
        SceneObject& own = mark->object;
        if (&own == &scene) continue;
        // What moves is the mark's object if it sits directly under the scene, else that object's
        // parent with all its children.
        SceneObject& kept = own.Parent() == &scene ? own : *own.Parent();
        // Two marked siblings share one parent: the first moves it out, and the second finds it no
        // longer below the scene.
        if (kept.IsBelow(scene)) kept.SetParent(scene.Root());
    }
    scene.Destroy();
}

void LetIn(SceneObject& scene, bool additive)
{
    // Must come before the new scene gets its mark, or the search would find and unload that one
    // too.
    if (!additive)
        for (auto* loaded : App::Current().Scene().FindAll<LoadedScene>()) Unload(loaded->object);
    scene.With<LoadedScene>();
    scene.SetActive(true);
}

}  // namespace

CaricatoreSceneAsync::~CaricatoreSceneAsync()
{
    if (heldBack_) heldBack_->Destroy();
}

Routine CaricatoreSceneAsync::RoutineCaricaScenaAsync(std::shared_ptr<CaricatoreSceneAsync> loader,
                                                      std::string nomeScena, SceneLoadOptions options)
{
    // The routine holds its own shared pointer, so the loader lives until the routine ends even if
    // the caller drops it.
    co_await NextFrame();
    if (options.callbackOnUpdate) options.callbackOnUpdate(0);
    loader->heldBack_ = BuildSwitchedOff(nomeScena);
    // The loaded flag stays false here, so a later AttivaScena calls the failure callback.
    if (!loader->heldBack_) co_return;
    loader->additiva_ = options.additiva;
    loader->scenaCaricata_ = true;
    if (options.callbackOnCaricata) options.callbackOnCaricata();
    if (options.attivaScenaAlCompletamento) loader->AttivaScena();
}

void CaricatoreSceneAsync::AttivaScena(const std::function<void()>& callbackSuccesso,
                                       const std::function<void()>& callbackFallimento)
{
    // Emptied first, so that neither a second call nor the destructor touches a scene that was let
    // in. A second call still reports success.
    if (auto scene = std::exchange(heldBack_, nullptr)) LetIn(*scene, additiva_);
    if (auto& callback = scenaCaricata_ ? callbackSuccesso : callbackFallimento) callback();
}

namespace VespinFramework {

void RegisterScene(const std::string& nomeScena, SceneObject::Builder builder)
{
    Builders()[nomeScena] = std::move(builder);
}

void CaricaScena(const std::string& nomeScena, bool additiva)
{
    if (auto* scene = BuildSwitchedOff(nomeScena)) LetIn(*scene, additiva);
}

std::shared_ptr<CaricatoreSceneAsync> CaricaScenaAsync(const std::string& nomeScena, Component& caller,
                                                       SceneLoadOptions options)
{
    auto loader = std::make_shared<CaricatoreSceneAsync>();
    caller.StartRoutine(CaricatoreSceneAsync::RoutineCaricaScenaAsync(loader, nomeScena, std::move(options)));
    return loader;
}

void UnloadScena(const std::string& nomeScena)
{
    // Of several loaded scenes with this name, one call unloads only the first found.
    for (auto* loaded : App::Current().Scene().FindAll<LoadedScene>())
        if (loaded->object.name == nomeScena) return Unload(loaded->object);
    Log::Warning("SceneManager: non posso eliminare una scena non caricata!");
}

}  // namespace VespinFramework
}  // namespace lumidor
