/*
 * Passes each reported event on to its subscribers. A static function fetches the shared object
 * from the container and hands its arguments to the matching Event by way of Track(), so
 * subscribers run inside the caller's call. Nothing is stored for later: whoever subscribes after
 * an event has missed it. The only state is a pair of flags, one that lets the trackers start once
 * and one that holds the last known pause.
 */
#include "services/tracking.h"

#include "foundation/log/enforce.h"
#include "models/container.h"

namespace lumidor {

// --- the app ---------------------------------------------------------------------------------------

SharedTracking& SharedTracking::instance()
{
    // Looked up at every call and not kept in a static, so that once the container has been
    // cleared the next call finds fresh flags and no old subscribers.
    return Container::GetInstance<SharedTracking>();
}

void SharedTracking::Initialize(const std::vector<ITracking*>& trackers)
{
    // The flag is set before any tracker starts, so a call from within a tracker's own start
    // returns here too. A later call's list is ignored, and a tracker that threw isn't tried
    // again.
    if (std::exchange(instance().initialized_, true)) return;
    // isSandboxBroken has to be set before this loop, since it isn't looked at again. When it is
    // true, trackers that answer false are passed over. The list must not hold null.
    for (auto* tracker : trackers)
        if (!isSandboxBroken || tracker->trackIfSandboxBroken())
            Guarded("tracker", [&] { tracker->Initialize(); });
}

bool SharedTracking::initialized()
{
    // True from the moment Initialize() begins, even if a tracker is still starting or has failed.
    return instance().initialized_;
}

Routine SharedTracking::WaitForInitializedCo(double timeout)
{
    // Hands over the function and not its result, so the flag can be read anew during the wait.
    co_await Until(initialized, timeout);
}

void SharedTracking::TrackApplicationPause(bool paused)
{
    // Stores the new state and compares it with the old one. The flag begins as false, so the
    // calls false, true, true, false raise two events, for the first true and the last false.
    if (std::exchange(instance().paused_, paused) != paused) Track(instance().OnAppPauseChange, paused);
}

void SharedTracking::TrackStartSession()
{
    Track(instance().OnStartSession);
}

void SharedTracking::TrackStartConsent(bool attAuthorized)
{
    Track(instance().OnStartConsent, attAuthorized);
}

void SharedTracking::TrackTargetedAdsOnInstall(bool targetedAds)
{
    Track(instance().OnTargetedAdsOnInstall, targetedAds);
}

void SharedTracking::TrackShare()
{
    Track(instance().OnShare);
}

void SharedTracking::TrackRating(int stars)
{
    Track(instance().OnRating, stars);
}

void SharedTracking::TrackNotificationClick(const std::string& key)
{
    Track(instance().OnNotificationClick, key);
}

void SharedTracking::TrackRemoteConfigDelay(float delay)
{
    Track(instance().OnRemoteConfigDelay, delay);
}

void SharedTracking::TrackCloudServicesInstallState(const std::string& state, int initializeCount)
{
    Track(instance().OnCloudServicesInstallState, state, initializeCount);
}

void SharedTracking::TrackToastShow(const std::string& gameId, const std::string& toastKey, int totalShows)
{
    Track(instance().OnToastShow, gameId, toastKey, totalShows);
}

void SharedTracking::TrackAdRequest(const Ad& ad)
{
    Track(instance().OnAdRequest, ad);
}

// Both numbers are floats, so swapping them still compiles: with 2 and 1 the time since startup is
// 2 and the loading took 1.
void SharedTracking::TrackAdLoaded(const Ad& ad, float timeSinceStartup, float loadDuration)
{
    Track(instance().OnAdLoaded, ad, timeSinceStartup, loadDuration);
}

void SharedTracking::TrackAdFailedToLoad(const Ad& ad, const std::string& error)
{
    Track(instance().OnAdFailedToLoad, ad, error);
}

void SharedTracking::TrackAdNotReady(const Ad& ad)
{
    Track(instance().OnAdNotReady, ad);
}

void SharedTracking::TrackAdOpenDelay(const Ad& ad, float delay)
{
    Track(instance().OnAdOpenDelay, ad, delay);
}

void SharedTracking::TrackAdImpression(const Ad& ad)
{
    Track(instance().OnAdImpression, ad);
}

void SharedTracking::TrackAdFailedToShow(const Ad& ad, const std::string& error)
{
    Track(instance().OnAdFailedToShow, ad, error);
}

// --- games -----------------------------------------------------------------------------------------

Tracking& Tracking::instance()
{
    return Container::GetInstance<Tracking>();
}

void Tracking::TrackLevelBegin(const std::string& levelName, const std::string& difficulty, int levelNumber,
                               const Json& extraInfo)
{
    Track(instance().OnLevelBegin, levelName, difficulty, levelNumber, extraInfo);
}

void Tracking::TrackLevelQuit(const std::string& levelName, const std::string& difficulty, int levelNumber,
                              PlayTime time, const Json& extraInfo)
{
    Track(instance().OnLevelQuit, levelName, difficulty, levelNumber, time, extraInfo);
}

void Tracking::TrackLevelFinished(const std::string& levelName, const std::string& difficulty,
                                  int levelNumber, PlayTime time, const Json& extraInfo)
{
    // The extra fields go on separately from the event's own; joining them is left to the
    // subscriber.
    Track(instance().OnLevelFinished, levelName, difficulty, levelNumber, time, extraInfo);
}

void Tracking::TrackLevelSuspend(const std::string& levelName, const std::string& difficulty, PlayTime time,
                                 const Json& extraInfo)
{
    Track(instance().OnLevelSuspend, levelName, difficulty, time, extraInfo);
}

void Tracking::TrackLevelEvent(LevelEventType type, int level, const std::string& difficulty,
                               const Json& extraInfo)
{
    Track(instance().OnLevelEvent, type, level, difficulty, extraInfo);
}

void Tracking::TrackRewardedAd(const std::string& levelName, const std::string& difficulty, float playTime,
                               bool showedHouseAd, const std::string& reason)
{
    Track(instance().OnRewardedAd, levelName, difficulty, playTime, showedHouseAd, reason);
}

void Tracking::TrackTokenSpend(const std::string& reason)
{
    Track(instance().OnTokenSpend, reason);
}

void Tracking::TrackBadWord(const std::string& levelName, const std::string& word, const std::string& lang)
{
    // Raised before the check, so a word without a language is still reported and the log gets the
    // complaint as well.
    Track(instance().OnBadWord, levelName, word, lang);
    Enforce::NotEmpty(lang);
}

void Tracking::TrackStartup(const Json& info)
{
    Track(instance().OnStartup, info);
}

}  // namespace lumidor
