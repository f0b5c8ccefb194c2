// The app's graphics, sound and game time, switched off while a full-screen ad shows.
#pragma once
#include <vector>

#include "platform/base/ref.h"

namespace lumidor {

class Component;
class SceneObject;

class AdPause {
public:
    // The object layer of ads: the only one that is drawn during the pause.
    static constexpr int adLayer = 31;

    static AdPause DisableGraphicsBeforeShow();
    void EnableGraphics() const;  // only what was enabled before, and still exists

private:
    std::vector<Ref<Component>> disabled_;  // cameras and canvases
    Ref<SceneObject> backdrop_;
    float timeScale_ = 1;
};

}  // namespace lumidor
