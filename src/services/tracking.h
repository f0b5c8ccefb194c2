// The analytics API. Callers raise an event with one call and needn't know its subscribers. Events raised
// before the trackers have started are lost.
//
//     SharedTracking::TrackShare();
//     Tracking::TrackLevelBegin("59_SUDOKU", "Medium", 12, extraInfo);
//     SharedTracking::instance().OnRating.Add([](int stars) { Post(stars); });
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "foundation/enum_names.h"
#include "foundation/save/json.h"
#include "platform/base/event.h"
#include "platform/scene/routine.h"

namespace lumidor {

// A subscriber to the events.
class ITracking {
public:
    virtual ~ITracking() = default;
    virtual bool trackIfSandboxBroken() const = 0;
    virtual void Initialize() = 0;
};

class TrackingBase {
protected:
    using Text = const std::string&;

    // A subscriber that throws is reported, and the next one still runs.
    template<class... Args>
    static void Track(Event<Args...>& event, std::type_identity_t<Args>... args)
    {
        event(args...);
    }
};

// Events of the app as a whole.
class SharedTracking : public TrackingBase {
public:
    static SharedTracking& instance();

    // Starts the trackers, once in a run. One that throws is reported, and the others still start.
    static void Initialize(const std::vector<ITracking*>& trackers);
    static inline bool isSandboxBroken = false;  // set by a platform that can tell
    static bool initialized();
    static Routine WaitForInitializedCo(double timeout);

    static void TrackApplicationPause(bool paused);  // reports only changes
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

    // Each has the arguments of the operation that raises it.
    Event<const Ad&> OnAdRequest, OnAdNotReady, OnAdImpression;
    Event<const Ad&, Text> OnAdFailedToLoad, OnAdFailedToShow;
    Event<const Ad&, float, float> OnAdLoaded;
    Event<const Ad&, float> OnAdOpenDelay;
    Event<bool> OnAppPauseChange, OnStartConsent, OnTargetedAdsOnInstall;
    Event<> OnStartSession, OnShare;
    Event<int> OnRating;
    Event<Text> OnNotificationClick;
    Event<float> OnRemoteConfigDelay;
    Event<Text, int> OnCloudServicesInstallState;
    Event<Text, Text, int> OnToastShow;

private:
    bool initialized_ = false, paused_ = false;
};

// Events of games. `extraInfo` is an object whose members come after the event's own fields.
class Tracking : public TrackingBase {
public:
    static Tracking& instance();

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

    Event<Text, Text, int, const Json&> OnLevelBegin;
    Event<Text, Text, int, PlayTime, const Json&> OnLevelFinished, OnLevelQuit;
    Event<Text, Text, PlayTime, const Json&> OnLevelSuspend;
    Event<LevelEventType, int, Text, const Json&> OnLevelEvent;
    Event<Text, Text, float, bool, Text> OnRewardedAd;
    Event<Text> OnTokenSpend;
    Event<Text, Text, Text> OnBadWord;
    Event<const Json&> OnStartup;
};

}  // namespace lumidor
