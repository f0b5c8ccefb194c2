/*
 * Runs a poll about once a second that starts a load through the worker when none is running,
 * nothing blocks it and the wait since the last one is over. The owner reports the SDK's events
 * through the Notify methods, which end the load, set the next wait and feed the tracking.
 * loadingPlacement_ marks a running load; showAt_ marks an ad between its show call and its end.
 */
#include "services/ads/ads_loader.h"

#include <algorithm>

#include "foundation/application_util.h"
#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "foundation/thread_util.h"
#include "platform/base/clock.h"
#include "services/ads/ads_manager.h"

namespace lumidor {

AdsLoader::AdsLoader(std::string trackingNetwork, std::string adType, IAdsLoaderWorker& worker,
                     double initialLoadDelay, bool canLoadInBackground)
    : trackingNetwork_(std::move(trackingNetwork)),
      adType_(std::move(adType)),
      worker_(worker),
      canLoadInBackground_(canLoadInBackground)
{
    ThreadUtil::CallLater(initialLoadDelay, [this] { Poll(); });
}

bool AdsLoader::LoadingAllowed() const
{
    return !loading() && !AdsManager::instance().loadingBlocked();
}

void AdsLoader::Poll()
{
    bool isDue = false;
    Guarded("AdsLoader", [&] {
        // The name is copied, because NotifyAdFailedToLoad resets loadingPlacement_ and goes on
        // using its argument.
        if (loading() && Clock::Real() - loadingStartedAtByPlacement_[*loadingPlacement_] > LOAD_TIMEOUT)
            NotifyAdFailedToLoad(std::string(*loadingPlacement_), Clock::Real(), "timeout");
        isDue = LoadingAllowed() && Clock::Real() > loadNextAt_ && worker_.WillLoadAd();
    });
    if (!isDue) return PollLater();
    ApplicationUtil::CheckInternetConnection([this](bool connected) {
        // The answer may come later, so whether a load is allowed is asked again. The next poll is
        // set only now, which keeps a single chain of polls.
        if (connected && LoadingAllowed()) Guarded("AdsLoader", [this] { Load(); });
        PollLater();
    });
}

void AdsLoader::PollLater()
{
    ThreadUtil::CallLater(1, [this] { Poll(); });
}

void AdsLoader::Load()
{
    // Set before the worker is asked, so that a worker that throws or has nothing to load also
    // waits out the interval.
    WaitBeforeNextLoad(Clock::Real(), loadInterval_);
    loadingPlacement_ = worker_.LoadAd();
    if (!loadingPlacement_) return;
    loadingStartedAtByPlacement_[*loadingPlacement_] = Clock::Real();
    SharedTracking::TrackAdRequest(Of(*loadingPlacement_));
    Log::Info(Format("AdsLoader loading {0} {1} {2}", trackingNetwork_, adType_, *loadingPlacement_));
}

void AdsLoader::WaitBeforeNextLoad(double time, double seconds)
{
    loadInterval_ = seconds;
    loadNextAt_ = time + seconds;
}

void AdsLoader::NotifyAdLoaded(const std::string& placement, double time)
{
    WaitBeforeNextLoad(time, MIN_LOAD_INTERVAL);
    loadingPlacement_.reset();
    auto started = loadingStartedAtByPlacement_.extract(placement);
    if (!started) return Log::Warning("AdsLoader: Cannot compute load duration for placement " + placement);
    SharedTracking::TrackAdLoaded(Of(placement), float(Clock::Real()),
                                  float(Clock::Real() - started.mapped()));
}

void AdsLoader::NotifyAdFailedToLoad(const std::string& placement, double time, const std::string& error)
{
    Log::Info(Format("AdsLoader failed loading {0} {1} {2}", trackingNetwork_, adType_, placement));
    // Failures in a row give waits of 10, 20, 40, 80, 160 and then 300 seconds; a successful load
    // goes back to 5.
    WaitBeforeNextLoad(time, std::min(2 * loadInterval_, MAX_LOAD_INTERVAL));
    loadingPlacement_.reset();
    SharedTracking::TrackAdFailedToLoad(Of(placement), error);
}

void AdsLoader::NotifyAdShow()
{
    showAt_ = Clock::Real();
}

void AdsLoader::NotifyAdOpening(const std::string& placement, double time)
{
    if (!showAt_) return Log::Error("Ad opening without show! " + placement);
    SharedTracking::TrackAdOpenDelay(Of(placement), float(time - *showAt_));
}

void AdsLoader::NotifyAdImpression(const std::string& placement, double time)
{
    // Keeps the interval as it is and counts it anew from this event.
    WaitBeforeNextLoad(time, loadInterval_);
    showAt_.reset();
    SharedTracking::TrackAdImpression(Of(placement));
}

void AdsLoader::NotifyAdShowFailed(const std::string& placement, const std::string& error)
{
    showAt_.reset();
    SharedTracking::TrackAdFailedToShow(Of(placement), error);
}

}  // namespace lumidor
