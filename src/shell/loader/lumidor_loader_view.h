// What this app does in each step of the start-up, and the first scene: cover, loading screen, and the camera
// that shows the menu.
#pragma once
#include <functional>

#include "platform/drive/options.h"
#include "shell/loader/marlowen_loader_view.h"

namespace lumidor {

class Camera;

class LumidorLoaderView : public MarlowenLoaderView {
public:
    static LumidorLoaderView* Instance() { return static_cast<LumidorLoaderView*>(LoaderView::Instance()); }

    Ref<Camera> baseCamera;

    // `showFirstScreen` runs when the menu is ready.
    LumidorLoaderView(Options options, std::function<void()> showFirstScreen);
    void ToggleFPS() {}  // this build has no frame counter

    Routine FadeInCoverCo() override;
    Routine FadeOutCoverCo() override;
    bool HasCover() const;                                    // also while it fades in
    int fadingDirection() const { return fadingDirection_; }  // 1 in, -1 out, 0 at rest

private:
    void BuildScene();

    void RegisterSingletons() override;
    void ApplyLanguage() override;
    Routine InitializeBeforeConsentCo() override;
    Routine OpenAndWaitForConsentPopupCo() override;
    void InitializeTracking() override;
    Routine OpenAndWaitForTargetedAdsPopupCo() override;
    bool InitializeAdsInParallel() override;
    float GetInitialAdsVolume() override;
    void InitializeAdPlacements() override;
    int GetMinimumRAMToLoadAds() override;
    Routine WaitForMainViewCo() override;
    void OnLoadCoComplete() override;

    int fadingDirection_ = 0;
    Options options_;
    std::function<void()> showFirstScreen_;
};

}  // namespace lumidor
