// A test ad provider: plain cards that go through the whole life cycle of every kind of ad, offline.
//
// An id chooses a failure: an ad unit with "no-fill" in it never loads, one with "broken" loads but can't be
// shown, and a slot with "no-bid" gets no bid.
#pragma once
#include <map>
#include <set>

#include "platform/base/ref.h"
#include "services/ads/ad_network.h"

namespace lumidor {

class SceneObject;

class TestMediationSdk : public MediationSdk {
public:
    static constexpr int secondsUntilReward = 5;

    // What it was told.
    std::map<std::string, std::string> parameters;
    bool hasUserConsent = false;

    void Initialize(const std::vector<std::string>&, std::function<void(bool)> done) override { done(true); }
    void SetExtraParameter(const std::string& key, const std::string& value) override
    {
        parameters[key] = value;
    }
    void SetHasUserConsent(bool consent) override { hasUserConsent = consent; }
    void ShowMediationDebugger() override;  // logs what it was told
    bool IsMuted() const override { return muted_; }
    void SetMuted(bool muted) override { muted_ = muted; }
    bool IsTablet() const override { return false; }
    float ScreenDensity() const override;
    std::string AdapterClassName(int partnerNetwork) const override;
    std::string DefaultAdUnitId(AdFormat format) const override { return "test-" + EnumName(format); }

    void Load(AdFormat format, const std::string& adUnitId) override;
    bool IsReady(const std::string& adUnitId) const override { return loaded_.contains(adUnitId); }
    void Show(AdFormat format, const std::string& adUnitId) override;

    void SetBannerLocalExtraParameter(const std::string&, const std::string& key,
                                      const std::string& value) override
    {
        parameters[key] = value;
    }
    void CreateBanner(const std::string& adUnitId, Color background, float width) override;
    void ShowBanner(const std::string& adUnitId) override;
    void HideBanner(const std::string& adUnitId) override;
    float BannerHeight(const std::string& adUnitId) const override;

private:
    AdInfo InfoOf(AdFormat format, const std::string& adUnitId, const std::string& error = {}) const;
    void RaiseImpression(AdInfo ad);

    bool muted_ = false;
    int loads_ = 0;
    std::set<std::string> loaded_;
    std::map<std::string, Ref<SceneObject>> banners_;
};

class TestBiddingSdk : public BiddingSdk {
public:
    std::string AppId() const override { return "test-app"; }
    std::string DefaultSlotId() const override { return "test-slot"; }
    void Initialize(const std::string&) override {}
    void RequestBannerBid(const std::string& slotId, Vec2 size,
                          std::function<void(bool, std::string)> answer) override;
};

}  // namespace lumidor
