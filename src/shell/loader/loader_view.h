// The order of the start-up, from the command to the menu; what the app puts into each step is in
// LumidorLoaderView. Later on it keeps the cover that hides the screen while games come and go.
#pragma once
#include <optional>
#include <string>

#include "platform/scene/component.h"
#include "shell/loader/startup_timer.h"

namespace lumidor {

class Group;
class LoaderProgressBar;
class RoutineQueueComponent;

class LoaderView : public Component {
public:
    static LoaderView* Instance() { return instance_.get(); }

    bool asksForStartConsent = true;  // at the first start
    void Begin();                     // the steps before the first frame; throws for wrong service settings
    void OnCreate() override { instance_ = this; }
    void OnStart() override;

    // --- the cover ----------------------------------------------------------------------------------------
    float fadeDuration = 1;  // seconds
    virtual Routine FadeInCoverCo();
    virtual Routine FadeOutCoverCo();
    // The same, after the fades that were asked for before.
    void FadeInCover();
    void FadeOutCover();
    void ShowCover(bool visible);  // at once

protected:
    // --- the app's steps, in their order ------------------------------------------------------------------
    virtual void RegisterSingletons() = 0;
    virtual void ApplyLanguage() = 0;
    virtual Routine InitializeBeforeConsentCo() = 0;
    virtual Routine OpenAndWaitForConsentPopupCo() = 0;
    virtual void InitializeTracking() = 0;
    virtual Routine OpenAndWaitForTargetedAdsPopupCo() = 0;  // stores the answer in `User::targetedAds`
    virtual bool InitializeAdsInParallel() = 0;
    virtual float GetInitialAdsVolume() = 0;
    virtual void InitializeAdPlacements() = 0;
    virtual int GetMinimumRAMToLoadAds() = 0;  // megabytes; -1 for no limit
    virtual Routine WaitForMainViewCo() = 0;
    virtual void OnLoadCoComplete() = 0;

    const StartupTimer::Times& GetStartupTimes() const { return timer_.StoredTimes(); }

    bool shouldUseProgressBar_ = true;
    std::string adNoInitReason_;  // "vivo", "ram" or "fail"

    // Set by the scene.
    Ref<SceneObject> loadingScreen_;  // logo and bar, only while the start takes long
    Ref<LoaderProgressBar> progressBar_;
    Ref<SceneObject> loaderCover_;
    Ref<Group> loaderCoverCanvasGroup_;
    Ref<RoutineQueueComponent> fades_;

private:
    Routine LoadCo();
    Routine ShowLoadingScreenIfSlowCo();
    Routine AskForStartConsentCo();
    void DetectCountry();
    Routine InitializeCloudServicesCo();
    Routine ShowCMPIfRequiredCo();
    Routine RequestTrackingAuthorizationCo();
    Routine AskForTargetedAdsCo();
    Routine StartAdsCo();
    Routine InitializeAdsCo();
    Routine LoadScenesCo();
    void NoteTime(const char* key, bool storeTime = true) { timer_.NoteTime(key, true, storeTime); }
    void LogTime(const std::string& checkpoint) const;
    void UpdateProgressBar(float progress);

    static inline Ref<LoaderView> instance_;
    StartupTimer timer_;
    RoutineHandle slowness_;
    std::optional<std::string> countryCode_;  // empty when the lookup failed
    double countryLookupStartedAt_ = 0;
    bool canRequestAds_ = false, trackingAuthorized_ = false, adsInitialized_ = false;
};

}  // namespace lumidor
