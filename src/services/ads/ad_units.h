// The three kinds of ads, as the facade sees them. A placement names where in the app an ad is used.
#pragma once
#include <functional>
#include <string>

namespace lumidor {

// Success: the interstitial was shown and closed, or the reward was granted. The text may say why not.
using AdCallback = std::function<void(bool success, const std::string& text)>;

class IFullScreenAd {
public:
    virtual ~IFullScreenAd() = default;
    virtual bool blocksLoading() const = 0;
    virtual bool showing() const = 0;
    virtual void Initialize() = 0;
    virtual void Show(const std::string& placement, AdCallback callback) = 0;
    virtual bool IsReady(const std::string& placement) const = 0;
};

using IRewardedAd = IFullScreenAd;

class IInterstitial : public virtual IFullScreenAd {
public:
    virtual void TrackNotReady(const std::string& placement) = 0;
};

// Heights are screen pixels.
class IBanner {
public:
    using HeightListener = std::function<void(float height)>;
    using ListenerId = int;

    virtual ~IBanner() = default;
    virtual bool blocksLoading() const = 0;
    virtual void Initialize() = 0;
    virtual bool ReadyToShow(const std::string& placement) const = 0;
    virtual void Show(const std::string& placement) = 0;
    virtual void Hide(const std::string& placement) = 0;
    virtual bool IsActive(const std::string& placement) const = 0;
    virtual float GetHeight(const std::string& placement) const = 0;
    // The listener gets the height at once, and at every change.
    virtual ListenerId AddHeightListener(const std::string& placement, HeightListener listener) = 0;
    virtual void RemoveHeightListener(const std::string& placement, ListenerId listener) = 0;
};

}  // namespace lumidor
