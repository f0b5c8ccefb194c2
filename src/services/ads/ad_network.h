// What the app needs of an ad provider: a mediation SDK that loads and shows ads, and a bidding SDK that bids
// for its banners. A platform brings its own; the desktop has the test ads.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "foundation/enum_names.h"
#include "platform/base/color.h"
#include "platform/base/event.h"
#include "platform/base/math.h"

namespace lumidor {

LUMIDOR_ENUM(AdFormat, Banner, Interstitial, Rewarded);
LUMIDOR_ENUM(AdEvent, Loaded, LoadFailed, Displayed, Clicked, Hidden, AdFailedToDisplay, AdReceivedReward,
             AdRevenuePaid, AdReviewCreativeIdGenerated);

struct AdInfo {
    AdFormat format = AdFormat::Banner;
    std::string adUnitId, networkName, creativeId;
    std::string error;   // of a failure
    double revenue = 0;  // US dollars
    double time = 0;     // of the event, as Clock::Real tells it
};

class MediationSdk {
public:
    virtual ~MediationSdk() = default;
    Event<AdEvent, const AdInfo&> onEvent;  // on the main thread

    // The answer may come on any thread.
    virtual void Initialize(const std::vector<std::string>& adUnitIds,
                            std::function<void(bool success)> done) = 0;
    virtual void SetExtraParameter(const std::string& key, const std::string& value) = 0;
    virtual void SetHasUserConsent(bool consent) = 0;
    virtual bool IsMuted() const = 0;
    virtual void SetMuted(bool muted) = 0;
    virtual bool IsTablet() const = 0;
    virtual float ScreenDensity() const = 0;  // screen pixels in one of the SDK's points
    virtual std::string AdapterClassName(int partnerNetwork) const = 0;
    virtual void ShowMediationDebugger() = 0;  // the provider's own page for developers

    virtual std::string DefaultAdUnitId(AdFormat format) const = 0;  // where the remote settings name none

    // Full-screen ads.
    virtual void Load(AdFormat format, const std::string& adUnitId) = 0;
    virtual bool IsReady(const std::string& adUnitId) const = 0;
    virtual void Show(AdFormat format, const std::string& adUnitId) = 0;

    // Banners stand at the bottom centre, and load and refresh by themselves. Sizes are in points.
    virtual void SetBannerLocalExtraParameter(const std::string& adUnitId, const std::string& key,
                                              const std::string& value) = 0;
    virtual void CreateBanner(const std::string& adUnitId, Color background, float width) = 0;
    virtual void ShowBanner(const std::string& adUnitId) = 0;
    virtual void HideBanner(const std::string& adUnitId) = 0;
    virtual float BannerHeight(const std::string& adUnitId) const = 0;

    Vec2 BannerSize() const { return IsTablet() ? Vec2{728, 90} : Vec2{320, 50}; }

protected:
    void Raise(AdEvent event, AdInfo info);  // from any thread; events keep their order
};

class BiddingSdk {
public:
    virtual ~BiddingSdk() = default;
    virtual std::string AppId() const = 0;  // both as issued for this app
    virtual std::string DefaultSlotId() const = 0;
    virtual void Initialize(const std::string& appId) = 0;
    // `text` is the bid, or the error. The answer may come on any thread.
    virtual void RequestBannerBid(const std::string& slotId, Vec2 size,
                                  std::function<void(bool success, std::string text)> answer) = 0;
};

}  // namespace lumidor
