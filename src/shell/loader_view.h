// The start: brings the app from the command to its menu. Later on it keeps the cover that hides the screen
// while games come and go, and the camera that shows the menu.
#pragma once
#include <functional>

#include "platform/scene/component.h"
#include "shell/startup_timer.h"

namespace lumidor {

class Camera;
class Group;
class LoaderProgressBar;
class Rivezuruvov;
class RoutineQueueComponent;

class LoaderView : public Component {
public:
    struct Plan {
        StartupTimer timer;               // of what has been done already
        std::function<void()> buildMain;  // makes the menu and the host
        std::function<void()> whenReady;  // shows what comes first
        bool asksForConsent = true;       // at the first start
    };
    static LoaderView& Build(SceneObject& scene, Plan plan);
    static LoaderView* Instance() { return instance_.get(); }

    Ref<Camera> baseCamera;

    Routine FadeInCoverCo();
    Routine FadeOutCoverCo();
    // The same, after the fades that were asked for before.
    void FadeInCover();
    void FadeOutCover();

    void OnCreate() override;
    void OnStart() override;

private:
    void BuildScene();
    Routine LoadCo();
    Routine ShowLoadingScreenIfSlowCo();
    Routine AskForConsentCo();
    void TellAboutStart();

    static inline Ref<LoaderView> instance_;
    Plan plan_;
    Ref<SceneObject> loadingScreen_;  // logo and bar, only while the start takes long
    Ref<LoaderProgressBar> progressBar_;
    RoutineHandle slowness_;
    bool isCovered_ = true;
    Ref<Group> coverGroup_;
    Ref<Rivezuruvov> cover_;
    Ref<RoutineQueueComponent> fades_;
};

}  // namespace lumidor
