// Banners of the mediation SDK: one for each placement, created after a bid once banners are allowed, and
// measured so that games can make room for them.
#pragma once
#include "services/ads/ad_units.h"
#include "services/ads/mediation_wrapper.h"

namespace lumidor {

class MediationBiddingBanner {
public:
    static inline AdUnitsByPlacement slotIdsByPlacement;

    // Hands the bid or its error to the mediation SDK, then calls back.
    static void Load(const std::string& placement, const std::string& adUnitId,
                     std::function<void()> callback);
};

class MediationBanner : public IBanner {
public:
    static inline AdUnitsByPlacement adUnitsByPlacement;
    static inline Color backgroundColor{0, 0, 0, 0};

    bool blocksLoading() const override { return false; }
    void Initialize() override;
    bool ReadyToShow(const std::string& placement) const override;  // created; it may still be empty
    void Show(const std::string& placement) override;
    void Hide(const std::string& placement) override;
    bool IsActive(const std::string& placement) const override;
    float GetHeight(const std::string& placement) const override;
    ListenerId AddHeightListener(const std::string& placement, HeightListener listener) override;
    void RemoveHeightListener(const std::string& placement, ListenerId listener) override;

private:
    struct AdHolder {
        std::string adUnitId;
        bool active = false, shownAtLeastOnce = false;
        float height = 0;  // as last measured
        Event<float> heightListeners;
    };
    AdHolder* Find(const std::string& placement);
    Routine PollCo();
    void Poll(int pollCounter);
    void CreateBanners();

    MediationWrapper& mediation_ = MediationWrapper::instance();
    std::map<std::string, AdHolder> adHoldersByPlacement_;
    bool bannersCreated_ = false;
};

}  // namespace lumidor
