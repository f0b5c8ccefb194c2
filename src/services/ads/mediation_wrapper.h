// Initialises the ad provider, once in a run, and holds what all ad units share: mute, consent, and the check
// that a full-screen ad really took the screen.
#pragma once
#include <map>
#include <memory>
#include <optional>

#include "foundation/state_machine.h"
#include "platform/scene/routine.h"
#include "services/ads/ad_network.h"

namespace lumidor {

using AdUnitsByPlacement = std::map<std::string, std::string>;

class MediationBiddingWrapper {
public:
    static MediationBiddingWrapper& instance();

    std::unique_ptr<BiddingSdk> sdk;  // may be absent: banners then come without a bid
    std::string appId;
    void Initialize();  // throws when it is called twice, or without an app id

private:
    bool initialized_ = false;
};

LUMIDOR_ENUM(MediationState, Blank, WaitForCloudServices, WaitForOnline, WaitForOnlineRetry, WaitForMediation,
             Ready);

class MediationWrapper {
public:
    using State = MediationState;
    static constexpr const char* TRACKING_NETWORK = "mediation";
    static MediationWrapper& instance();

    std::unique_ptr<MediationSdk> sdk;  // set at the start; absent where the app has no ad provider

    // The callback comes once the provider is ready, and never when that fails.
    void Initialize(std::function<void()> callback);
    bool ready() const { return stateMachine_.IsIn(State::Ready); }
    bool retryingInitialize() const { return stateMachine_.IsIn(State::WaitForOnlineRetry); }  // offline

    void UpdateUserConsent();
    void UpdateVolume();
    // Logs an error unless the app is paused within so many seconds.
    void StartApplicationPauseWatchdog(double duration, const std::string& reason);
    void StopApplicationPauseWatchdog();

    // The partner network, 1 or 2, whose adapter must not run on this Android API level.
    static std::optional<int> BlacklistedPartner(int apiLevel);

private:
    void InitializeOnCloudServicesReady();
    void InitializeWhenOnline(bool connected);
    void InitializeSdk();
    void InitMediationAdaptersBlacklist();
    void OnSdkInitialized(bool success);
    void TriggerReady();

    StateMachine<State> stateMachine_{"MediationWrapper", State::Blank};
    Event<> onReady_;
    std::optional<bool> targetedAds_;  // as last given to the SDK
    RoutineHandle waitForApplicationPauseRoutine_;
    bool loggedNoInternetAlready_ = false;
};

}  // namespace lumidor
