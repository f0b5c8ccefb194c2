// Remote configuration. The app starts with those of the last run; new ones arrive whenever
// a fetch succeeds.
#pragma once
#include <functional>
#include <map>

#include "foundation/state_machine.h"
#include "models/record_model.h"
#include "platform/scene/routine.h"

namespace lumidor {

class CloudServices;

LUMIDOR_ENUM(RemoteConfigState, Blank, WaitForCloudServices, SetDefaults, EnsureInit, Fetch, FetchRetry,
             CheckFetchResult, Activate, RetrieveValues, Initialized, Failed);

class LumidorRemoteConfig : public RecordModel<LumidorRemoteConfig> {
public:
    static LumidorRemoteConfig& instance();

    // --- the settings, under their remote names ---------------------------------------------------------
    int adsBannersInterval = 0, adsInterstitialsInterval = 0;  // seconds
    float adsInGameInterstitialsInitialDelay = 0, adsInGameInterstitialsInterval = 0;
    int adsMinFreeRam = 128;  // megabytes
    std::string mediationBiddingBannerId, mediationBannerId, mediationInterstitialId, mediationRewardedAdId;
    int anrWatcherTimeout = 0, anrWatcherDelayBetweenRestarts = 0;
    std::string expiredVersions;  // "<1.2.0, =1.3.1"
    std::string pingUrl;          // answers while there is a connection
    std::string testGroup;
    int trackingsHttpEventSampling = 1;  // the events of one user in so many describe that user; 0: none
    std::string abSettingsServerOverrides;
    LUMIDOR_RECORD(adsBannersInterval, adsInterstitialsInterval, adsInGameInterstitialsInitialDelay,
                   adsInGameInterstitialsInterval, adsMinFreeRam, mediationBiddingBannerId, mediationBannerId,
                   mediationInterstitialId, mediationRewardedAdId, anrWatcherTimeout,
                   anrWatcherDelayBetweenRestarts, expiredVersions, pingUrl, testGroup,
                   trackingsHttpEventSampling, abSettingsServerOverrides)

    // --- fetching ---------------------------------------------------------------------------------------
    // Once in a run. Failures are tried again for as long as it runs.
    void Initialize();
    bool initialized() const { return state_.state() == RemoteConfigState::Initialized; }
    bool retryingInitialize() const { return state_.state() == RemoteConfigState::FetchRetry; }
    bool failed() const { return state_.state() == RemoteConfigState::Failed; }  // no service is set up
    float initializationDelay() const { return initializationDelay_; }           // seconds from Initialize on
    Routine WaitForInitializedCo(double timeout);

    void SetUserProperty(const std::string& key, const std::string& value);  // each value once in a run
    // Calls back only with a value from the server. What the callback throws is logged.
    void GetConfigValue(const std::string& key,
                        const std::function<void(const std::string&)>& successCallback);
    bool isAppVersionExpired() const;

    std::string_view storageName() const override { return "LumidorRemoteConfig"; }

    // Filled at the start: starts the services and passes them on, or null when that failed.
    static inline std::function<void(std::function<void(CloudServices*)>)> cloudServices;
    static inline std::function<bool()> isTablet = [] { return false; };

private:
    using State = RemoteConfigState;
    void OnCloudServices(CloudServices* services);
    // A callback for any thread: on the main thread it makes the transition and then takes the step.
    std::function<void()> Then(State from, State to, void (LumidorRemoteConfig::*step)());
    void EnsureInit();
    void Fetch();
    void CheckFetchResult();
    void RetrieveValues();

    CloudServices* services_ = nullptr;
    StateMachine<State> state_{"RemoteConfigBase", State::Blank};
    std::map<std::string, std::string> setUserProperties_;
    double initializeStartedAt_ = 0;
    float initializationDelay_ = 0;
};
using RemoteConfigBase = LumidorRemoteConfig;

}  // namespace lumidor
