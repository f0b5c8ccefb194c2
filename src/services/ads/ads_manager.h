// The facade for banners, interstitials and rewarded videos. It applies no pacing: its callers decide when an
// ad is due. Without an ad provider nothing is ever ready.
//
//     auto& ads = AdsManager::instance();
//     if (ads.IsRewardedAdReady(REWARDED_AD_PLACEMENT))
//         ads.ShowRewardedAd(REWARDED_AD_PLACEMENT, [](bool rewarded, auto&) { ... });
#pragma once
#include <map>
#include <memory>

#include "foundation/enum_names.h"
#include "services/ads/ad_units.h"

namespace lumidor {

class Canvas;

constexpr const char *BANNER_PLACEMENT = "InGame", *INTERSTITIAL_PLACEMENT = "GameFinished",
                     *REWARDED_AD_PLACEMENT = "Reward";

class AdsManager {
public:
    LUMIDOR_ENUM(Provider, AdNetwork, Mediation, KelvarAds);
    static AdsManager& instance();
    static bool HasProvider();  // and the consent to use it

    bool disableBannersAndInterstitials = false, disableRewardedAds = false;  // none of them is loaded then
    float volume = 1;                                                         // ads are muted below 0.1

    // Made by Initialize.
    std::unique_ptr<IBanner> banner;
    std::unique_ptr<IInterstitial> interstitial;
    std::unique_ptr<IRewardedAd> rewardedAd;
    void Initialize(Provider provider);

    bool loadingBlocked() const;
    bool showing() const;
    bool graphicsDisabled() const { return graphicsDisabled_; }  // a full-screen ad has the screen
    bool lastANRIsFine() const;
    bool enoughFreeRam() const;

    // --- banners; heights are screen pixels ---------------------------------------------------------------
    bool ReadyToShowBanner(const std::string& placement) const;
    void ShowBanner(const std::string& placement);
    void HideBanner(const std::string& placement);
    bool IsBannerActive(const std::string& placement) const;
    IBanner::ListenerId AddBannerHeightListener(const std::string& placement,
                                                IBanner::HeightListener listener);
    void RemoveBannerHeightListener(const std::string& placement, IBanner::ListenerId listener);
    float GetBannerHeight(const std::string& placement) const;
    static float ComputeLocalBannerHeight(const Canvas* canvas, float height);  // in the canvas's pixels

    // --- full-screen ads ----------------------------------------------------------------------------------
    // Graphics, sound and game time pause around them. The callback comes exactly once, when all are back.
    bool IsInterstitialReady(const std::string& placement) const;
    void ShowInterstitial(const std::string& placement, AdCallback callback);
    void TrackInterstitialNotReady(const std::string& placement);
    bool IsRewardedAdReady(const std::string& placement);
    void ShowRewardedAd(const std::string& placement, AdCallback callback);

    void NotifyAdShow(const std::string& adType, const std::string& description);
    const std::map<std::string, std::string>& GetLastShownAds() const { return lastShownAdsByType_; }
    std::string DumpLastShownAds() const;

private:
    void ShowFullScreen(IFullScreenAd& unit, const std::string& placement, const std::string& kind,
                        AdCallback callback);

    bool graphicsDisabled_ = false;
    std::map<std::string, std::string> lastShownAdsByType_;
};

}  // namespace lumidor
