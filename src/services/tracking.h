// What the app tells about its use. Whoever has something to tell calls one operation and needn't know who
// listens; nobody does until trackers are started, and what was told before is lost.
//
//     SharedTracking::TrackShare();
//     Tracking::TrackLevelBegin("59_SUDOKU", "Medium", 12, extraInfo);
//     SharedTracking::OnEvent().Add([](auto& action, auto& fields) { Post(action, fields); });
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "foundation/enum_names.h"
#include "foundation/save/json.h"
#include "platform/base/event.h"
#include "platform/scene/routine.h"

namespace lumidor {

// Who listens to the events.
class ITracking {
public:
    virtual ~ITracking() = default;
    virtual bool trackIfSandboxBroken() const = 0;
    virtual void Initialize() = 0;
};

// Events of the app as a whole.
class SharedTracking {
public:
    // Each event as its action, such as "ad_loaded", and an object with its fields in their order.
    static Event<const std::string&, const Json&>& OnEvent();
    static Event<bool>& OnAppPauseChange();

    // Starts the trackers, once in a run. One that throws is reported, and the others still start.
    static void Initialize(const std::vector<ITracking*>& trackers);
    static inline bool isSandboxBroken = false;  // set by a platform that can tell
    static bool initialized();
    static Routine WaitForInitializedCo(double timeout);

    static void TrackApplicationPause(bool paused);  // tells only changes
    static void TrackStartSession();
    static void TrackStartConsent(bool attAuthorized);
    static void TrackTargetedAdsOnInstall(bool targetedAds);
    static void TrackShare();
    static void TrackRating(int stars);
    static void TrackNotificationClick(const std::string& key);
    static void TrackRemoteConfigDelay(float delay);
    static void TrackCloudServicesInstallState(const std::string& state, int initializeCount);
    static void TrackToastShow(const std::string& gameId, const std::string& toastKey, int totalShows);

    struct Ad {
        std::string network, adType, placement;
    };
    static void TrackAdRequest(const Ad& ad);
    static void TrackAdLoaded(const Ad& ad, float timeSinceStartup, float loadDuration);
    static void TrackAdFailedToLoad(const Ad& ad, const std::string& error);
    static void TrackAdNotReady(const Ad& ad);
    static void TrackAdOpenDelay(const Ad& ad, float delay);
    static void TrackAdImpression(const Ad& ad);
    static void TrackAdFailedToShow(const Ad& ad, const std::string& error);
};

// Events of games. `extraInfo` is an object whose members come after the event's own fields.
class Tracking {
public:
    LUMIDOR_ENUM(LevelEventType, LevelBegin, LevelQuit, LevelFinish, LevelResume);

    // Seconds: since the game started without pauses, and since its last report.
    struct PlayTime {
        float playTime = 0, playTime2 = 0;
    };
    static void TrackLevelBegin(const std::string& levelName, const std::string& difficulty, int levelNumber,
                                const Json& extraInfo);
    static void TrackLevelQuit(const std::string& levelName, const std::string& difficulty, int levelNumber,
                               PlayTime time, const Json& extraInfo);
    static void TrackLevelFinished(const std::string& levelName, const std::string& difficulty,
                                   int levelNumber, PlayTime time, const Json& extraInfo);
    static void TrackLevelSuspend(const std::string& levelName, const std::string& difficulty, PlayTime time,
                                  const Json& extraInfo);
    // Of games with levels.
    static void TrackLevelEvent(LevelEventType type, int level, const std::string& difficulty,
                                const Json& extraInfo);
    static void TrackRewardedAd(const std::string& levelName, const std::string& difficulty, float playTime,
                                bool showedHouseAd, const std::string& reason);
    static void TrackTokenSpend(const std::string& reason);
    static void TrackBadWord(const std::string& levelName, const std::string& word, const std::string& lang);
    static void TrackStartup(const Json& info);
};

}  // namespace lumidor
