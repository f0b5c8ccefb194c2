// Decides when one kind of full-screen ad loads the next, and tracks each step of an ad's life cycle. One
// load at a time, never without a connection, and with a growing delay after failures.
#pragma once
#include <map>
#include <optional>
#include <string>

#include "services/tracking.h"

namespace lumidor {

class IAdsLoaderWorker {
public:
    virtual ~IAdsLoaderWorker() = default;
    virtual bool WillLoadAd() = 0;
    virtual std::optional<std::string> LoadAd() = 0;  // the placement for which a load has started
};

// Polls for as long as the app runs, and must live as long.
class AdsLoader {
public:
    static constexpr double MIN_LOAD_INTERVAL = 5, MAX_LOAD_INTERVAL = 300;  // seconds
    static constexpr double LOAD_TIMEOUT = 60;                               // then it counts as failed

    AdsLoader(std::string trackingNetwork, std::string adType, IAdsLoaderWorker& worker,
              double initialLoadDelay, bool canLoadInBackground);
    AdsLoader(const AdsLoader&) = delete;

    bool loading() const { return loadingPlacement_.has_value(); }
    bool blocksLoading() const { return !canLoadInBackground_ && loading(); }

    // `time` is that of the SDK's event.
    void NotifyAdLoaded(const std::string& placement, double time);
    void NotifyAdFailedToLoad(const std::string& placement, double time, const std::string& error);
    void NotifyAdShow();
    void NotifyAdOpening(const std::string& placement, double time);
    void NotifyAdImpression(const std::string& placement, double time);
    void NotifyAdShowFailed(const std::string& placement, const std::string& error);

private:
    bool LoadingAllowed() const;
    void Poll();
    void PollLater();
    void Load();
    void WaitBeforeNextLoad(double time, double seconds);
    SharedTracking::Ad Of(const std::string& placement) const
    {
        return {trackingNetwork_, adType_, placement};
    }

    std::string trackingNetwork_, adType_;
    IAdsLoaderWorker& worker_;
    bool canLoadInBackground_;
    // Times are real seconds since the start of the app.
    double loadNextAt_ = 0, loadInterval_ = MIN_LOAD_INTERVAL;
    std::optional<double> showAt_;
    std::optional<std::string> loadingPlacement_;
    std::map<std::string, double> loadingStartedAtByPlacement_;
};

}  // namespace lumidor
