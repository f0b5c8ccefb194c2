// Interstitials and rewarded videos of the mediation SDK: each kind keeps one ad loaded for each placement.
#pragma once
#include "services/ads/ad_units.h"
#include "services/ads/ads_loader.h"
#include "services/ads/mediation_wrapper.h"

namespace lumidor {

class MediationAdBase : public virtual IFullScreenAd, public IAdsLoaderWorker {
public:
    bool blocksLoading() const override { return adsLoader_ && adsLoader_->blocksLoading(); }
    bool showing() const override { return false; }
    void Initialize() override;
    // Both throw for a placement that is not in the table.
    void Show(const std::string& placement, AdCallback callback) override;
    bool IsReady(const std::string& placement) const override;

    bool WillLoadAd() override;
    std::optional<std::string> LoadAd() override;

protected:
    struct Kind {
        AdFormat format;
        const char *adType, *logName, *shownAs;  // in events, in the log, among the facade's last ads
        const AdUnitsByPlacement& adUnitsByPlacement;
        const bool& isDisabled;
    };
    explicit MediationAdBase(const Kind& kind);

private:
    std::optional<std::string> GetPlacement(const std::string& adUnitId) const;
    std::optional<std::string> PlacementToLoad() const;
    void HandleEvent(AdEvent event, const AdInfo& ad);
    void FireCallback(bool success);

    Kind kind_;
    MediationWrapper& mediation_ = MediationWrapper::instance();
    std::optional<AdsLoader> adsLoader_;  // once the SDK is ready
    AdCallback callback_;                 // of the ad that shows
    double showAt_ = 0;
    bool rewardReceived_ = false;
    std::map<std::string, std::string> loadedAdInfosByPlacement_;
};

class MediationInterstitial : public MediationAdBase, public IInterstitial {
public:
    static inline AdUnitsByPlacement adUnitsByPlacement;

    MediationInterstitial();
    void TrackNotReady(const std::string& placement) override;
};

class MediationRewardedAd : public MediationAdBase {
public:
    static inline AdUnitsByPlacement adUnitsByPlacement;

    MediationRewardedAd();
};

}  // namespace lumidor
