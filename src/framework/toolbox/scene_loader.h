// Loads scenes by name, at once or held back until the caller activates them.
//
//     VespinFramework::RegisterScene("Credits", BuildCredits);
//     auto loader = VespinFramework::CaricaScenaAsync("Credits", *this);
//     loader->AttivaScena();   // once it is loaded
//
// A scene is a builder function whose tree is a child of the app's root. A load that is not additive
// replaces the scenes that were loaded here, and leaves the rest of the app alone. Singletons of a scene
// outlast it, but for those on the scene's own object.
#pragma once
#include <functional>
#include <memory>
#include <string>

#include "platform/scene/object.h"

namespace lumidor {

struct SceneLoadOptions {
    bool attivaScenaAlCompletamento = false;  // otherwise it waits for AttivaScena
    bool additiva = false;
    std::function<void()> callbackOnCaricata;
    std::function<void(float progress)> callbackOnUpdate;  // in each frame of the load
};

class CaricatoreSceneAsync {
public:
    CaricatoreSceneAsync() = default;
    CaricatoreSceneAsync(const CaricatoreSceneAsync&) = delete;
    ~CaricatoreSceneAsync();  // drops a scene that is still held back

    static Routine RoutineCaricaScenaAsync(std::shared_ptr<CaricatoreSceneAsync> loader,
                                           std::string nomeScena, SceneLoadOptions options);
    bool ScenaCaricata() const { return scenaCaricata_; }
    // Before the scene is loaded it only calls the second callback.
    void AttivaScena(const std::function<void()>& callbackSuccesso = {},
                     const std::function<void()>& callbackFallimento = {});

private:
    Ref<SceneObject> heldBack_;
    bool scenaCaricata_ = false, additiva_ = false;
};

namespace VespinFramework {

void RegisterScene(const std::string& nomeScena, SceneObject::Builder builder);
// An unknown name is logged, and nothing changes.
void CaricaScena(const std::string& nomeScena, bool additiva = false);
std::shared_ptr<CaricatoreSceneAsync> CaricaScenaAsync(const std::string& nomeScena, Component& caller,
                                                       SceneLoadOptions options = {});
void UnloadScena(const std::string& nomeScena);

}  // namespace VespinFramework
}  // namespace lumidor
