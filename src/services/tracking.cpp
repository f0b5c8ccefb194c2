#include "services/tracking.h"

#include "foundation/log/enforce.h"
#include "models/container.h"

namespace lumidor {
namespace {

struct Hub {
    Event<const std::string&, const Json&> onEvent;
    Event<bool> onAppPauseChange;
    bool initialized = false, paused = false;
};

Hub& TheHub()
{
    return Container::GetInstance<Hub>();
}

void Add(Json&) {}
template<class Value, class... More>
void Add(Json& fields, const char* name, const Value& value, const More&... more)
{
    fields.Set(name, value);
    Add(fields, more...);
}

// Names and values in turn.
template<class... Fields>
Json With(const Fields&... fields)
{
    Json object{Json::Object()};
    Add(object, fields...);
    return object;
}

void Tell(const std::string& action, Json fields, const Json& extraInfo = Json())
{
    if (!extraInfo.IsNull())
        for (auto& [name, value] : extraInfo.AsObject()) fields.Set(name, value);
    TheHub().onEvent(action, fields);
}

Json Of(const SharedTracking::Ad& ad)
{
    return With("network", ad.network, "ad_type", ad.adType, "placement", ad.placement);
}

}  // namespace

// --- the app ---------------------------------------------------------------------------------------

Event<const std::string&, const Json&>& SharedTracking::OnEvent()
{
    return TheHub().onEvent;
}

Event<bool>& SharedTracking::OnAppPauseChange()
{
    return TheHub().onAppPauseChange;
}

void SharedTracking::Initialize(const std::vector<ITracking*>& trackers)
{
    if (std::exchange(TheHub().initialized, true)) return;
    for (auto* tracker : trackers)
        if (!isSandboxBroken || tracker->trackIfSandboxBroken())
            Guarded("tracker", [&] { tracker->Initialize(); });
}

bool SharedTracking::initialized()
{
    return TheHub().initialized;
}

Routine SharedTracking::WaitForInitializedCo(double timeout)
{
    co_await Until(initialized, timeout);
}

void SharedTracking::TrackApplicationPause(bool paused)
{
    if (std::exchange(TheHub().paused, paused) != paused) TheHub().onAppPauseChange(paused);
}

void SharedTracking::TrackStartSession()
{
    Tell("start_session", With());
}

void SharedTracking::TrackStartConsent(bool attAuthorized)
{
    Tell("start_consent", With("att_authorized", int(attAuthorized)));
}

void SharedTracking::TrackTargetedAdsOnInstall(bool targetedAds)
{
    Tell("targeted_ads_on_install", With("targeted_ads", int(targetedAds)));
}

void SharedTracking::TrackShare()
{
    Tell("share", With());
}

void SharedTracking::TrackRating(int stars)
{
    Tell("rating", With("stars", stars));
}

void SharedTracking::TrackNotificationClick(const std::string& key)
{
    Tell("notification_click", With("key", key));
}

void SharedTracking::TrackRemoteConfigDelay(float delay)
{
    Tell("remote_config_delay", With("delay", delay));
}

void SharedTracking::TrackCloudServicesInstallState(const std::string& state, int initializeCount)
{
    // The receiving side knows the field by this spelling.
    Tell("cloud_services_install_state", With("state", state, "initialze_count", initializeCount));
}

void SharedTracking::TrackToastShow(const std::string& gameId, const std::string& toastKey, int totalShows)
{
    Tell("toast_show", With("level_name", gameId, "toast_key", toastKey, "total_shows", totalShows));
}

void SharedTracking::TrackAdRequest(const Ad& ad)
{
    Tell("ad_request", Of(ad));
}

void SharedTracking::TrackAdLoaded(const Ad& ad, float timeSinceStartup, float loadDuration)
{
    Tell("ad_loaded", Of(ad), With("time_since_startup", timeSinceStartup, "load_duration", loadDuration));
}

void SharedTracking::TrackAdFailedToLoad(const Ad& ad, const std::string& error)
{
    Tell("ad_failed_to_load", Of(ad), With("error", error));
}

void SharedTracking::TrackAdNotReady(const Ad& ad)
{
    Tell("ad_not_ready", Of(ad));
}

void SharedTracking::TrackAdOpenDelay(const Ad& ad, float delay)
{
    Tell("ad_open_delay", Of(ad), With("delay", delay));
}

void SharedTracking::TrackAdImpression(const Ad& ad)
{
    Tell("ad_impression", Of(ad));
}

void SharedTracking::TrackAdFailedToShow(const Ad& ad, const std::string& error)
{
    Tell("ad_failed_to_show", Of(ad), With("error", error));
}

// --- games -----------------------------------------------------------------------------------------

void Tracking::TrackLevelBegin(const std::string& levelName, const std::string& difficulty, int levelNumber,
                               const Json& extraInfo)
{
    Tell("level_begin", With("level_name", levelName, "level_number", levelNumber, "difficulty", difficulty),
         extraInfo);
}

void Tracking::TrackLevelQuit(const std::string& levelName, const std::string& difficulty, int levelNumber,
                              PlayTime time, const Json& extraInfo)
{
    Tell("level_quit",
         With("level_name", levelName, "level_number", levelNumber, "difficulty", difficulty, "play_time",
              time.playTime, "play_time2", time.playTime2),
         extraInfo);
}

void Tracking::TrackLevelFinished(const std::string& levelName, const std::string& difficulty,
                                  int levelNumber, PlayTime time, const Json& extraInfo)
{
    Tell("level_finished",
         With("level_name", levelName, "level_number", levelNumber, "difficulty", difficulty, "play_time",
              time.playTime, "play_time2", time.playTime2),
         extraInfo);
}

void Tracking::TrackLevelSuspend(const std::string& levelName, const std::string& difficulty, PlayTime time,
                                 const Json& extraInfo)
{
    Tell("level_suspend",
         With("level_name", levelName, "difficulty", difficulty, "play_time", time.playTime, "play_time2",
              time.playTime2),
         extraInfo);
}

void Tracking::TrackLevelEvent(LevelEventType type, int level, const std::string& difficulty,
                               const Json& extraInfo)
{
    Tell(EnumName(type), With("level", level, "difficulty", difficulty), extraInfo);
}

void Tracking::TrackRewardedAd(const std::string& levelName, const std::string& difficulty, float playTime,
                               bool showedHouseAd, const std::string& reason)
{
    Tell("rewarded_ad_show", With("level_name", levelName, "difficulty", difficulty, "play_time", playTime,
                                  "house_ad", showedHouseAd, "reason", reason));
}

void Tracking::TrackTokenSpend(const std::string& reason)
{
    Tell("token_spend", With("reason", reason));
}

void Tracking::TrackBadWord(const std::string& levelName, const std::string& word, const std::string& lang)
{
    Enforce::NotEmpty(lang);
    Tell("bad_word", With("level_name", levelName, "word", word, "lang_code", lang));
}

void Tracking::TrackStartup(const Json& info)
{
    Tell("startup", With(), info);
}

}  // namespace lumidor
