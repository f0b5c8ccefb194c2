/*
 * Turns the events of both tracking hubs into records: an action and a JSON object, handed to
 * `post`. With builds the object from names and values, and Joined lays an event's extra fields
 * over it. Each handler keeps its own copy of `post`, because the caller may pass a temporary, as
 * SharedHttpEventTracking does with Poster(). Nothing here removes the handlers again, so `post`
 * must stay callable as long as the hubs raise events.
 */
#include "services/events/event_records.h"

#include "services/tracking.h"

namespace lumidor {
namespace {

using Ad = SharedTracking::Ad;

// Ends the recursion below when no pairs are left.
void Add(Json&) {}
// Takes one pair and calls itself with the rest: "stars", 4, "key", "x" sets stars, then key. A
// name without a value doesn't compile.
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
    // Starts as an object rather than null, so an event without fields is posted as {}.
    Json object{Json::Object()};
    Add(object, fields...);
    return object;
}

// More specialised than the general With, so it is chosen when an Ad comes first. With(ad,
// "delay", 2) gives network, ad_type, placement and delay.
template<class... Fields>
Json With(const Ad& ad, const Fields&... more)
{
    return With("network", ad.network, "ad_type", ad.adType, "placement", ad.placement, more...);
}

void RecordAdEvents(SharedTracking& hub, const PostRecord& post)
{
    hub.OnAdRequest.Add([post](const Ad& ad) { post("ad_request", With(ad)); });
    hub.OnAdNotReady.Add([post](const Ad& ad) { post("ad_not_ready", With(ad)); });
    hub.OnAdImpression.Add([post](const Ad& ad) { post("ad_impression", With(ad)); });
    hub.OnAdLoaded.Add([post](const Ad& ad, float sinceStartup, float duration) {
        post("ad_loaded", With(ad, "time_since_startup", sinceStartup, "load_duration", duration));
    });
    hub.OnAdOpenDelay.Add(
        [post](const Ad& ad, float delay) { post("ad_open_delay", With(ad, "delay", delay)); });
    hub.OnAdFailedToLoad.Add(
        [post](const Ad& ad, auto& error) { post("ad_failed_to_load", With(ad, "error", error)); });
    hub.OnAdFailedToShow.Add(
        [post](const Ad& ad, auto& error) { post("ad_failed_to_show", With(ad, "error", error)); });
}

// Not a template, so it is preferred to the general With for a PlayTime, which is no name to begin
// a pair.
Json With(Tracking::PlayTime time)
{
    return With("play_time", time.playTime, "play_time2", time.playTime2);
}

// The number comes last among the parameters, as in the events, but second in the record.
Json LevelFields(auto& name, auto& difficulty, int number)
{
    return With("level_name", name, "level_number", number, "difficulty", difficulty);
}

// Finishing and quitting a level have the same fields and differ in the action. Only the pointer
// to `action` is kept, so pass a literal.
auto LevelEnd(const PostRecord& post, const char* action)
{
    return
        [post, action](auto& name, auto& difficulty, int number, Tracking::PlayTime time, const Json& extra) {
            // Later fields win: `extra` can replace the play times, and both can replace the
            // level's fields.
            post(action, Joined(Joined(LevelFields(name, difficulty, number), With(time)), extra));
        };
}

}  // namespace

// `fields` is a copy, so the caller's object changes only if it is moved in. {a: 1, b: 2} joined
// with {b: 3, c: 4} gives {a: 1, b: 3, c: 4}.
Json Joined(Json fields, const Json& more)
{
    if (!more.IsNull())
        for (auto& [name, value] : more.AsObject()) fields.Set(name, value);
    return fields;
}

void RecordSharedEvents(const PostRecord& post)
{
    auto& hub = SharedTracking::instance();
    RecordAdEvents(hub, post);
    hub.OnStartSession.Add([post] { post("start_session", With()); });
    hub.OnShare.Add([post] { post("share", With()); });
    hub.OnRating.Add([post](int stars) { post("rating", With("stars", stars)); });
    hub.OnNotificationClick.Add([post](auto& key) { post("notification_click", With("key", key)); });
    hub.OnRemoteConfigDelay.Add([post](float delay) { post("remote_config_delay", With("delay", delay)); });
    // Sent as 1 or 0, as is targeted_ads below, while house_ad in RecordGameEvents is passed on as
    // a bool.
    hub.OnStartConsent.Add(
        [post](bool authorized) { post("start_consent", With("att_authorized", int(authorized))); });
    hub.OnTargetedAdsOnInstall.Add(
        [post](bool on) { post("targeted_ads_on_install", With("targeted_ads", int(on))); });
    hub.OnCloudServicesInstallState.Add([post](auto& state, int count) {
        // The server expects this spelling.
        post("cloud_services_install_state", With("state", state, "initialze_count", count));
    });
    hub.OnToastShow.Add([post](auto& gameId, auto& key, int shows) {
        post("toast_show", With("level_name", gameId, "toast_key", key, "total_shows", shows));
    });
}

void RecordGameEvents(const PostRecord& post)
{
    auto& hub = Tracking::instance();
    hub.OnLevelBegin.Add([post](auto& name, auto& difficulty, int number, const Json& extra) {
        post("level_begin", Joined(LevelFields(name, difficulty, number), extra));
    });
    hub.OnLevelFinished.Add(LevelEnd(post, "level_finished"));
    hub.OnLevelQuit.Add(LevelEnd(post, "level_quit"));
    // This event brings no level number, so neither LevelEnd nor LevelFields fits.
    hub.OnLevelSuspend.Add([post](auto& name, auto& difficulty, Tracking::PlayTime time, const Json& extra) {
        post("level_suspend",
             Joined(Joined(With("level_name", name, "difficulty", difficulty), With(time)), extra));
    });
    hub.OnLevelEvent.Add(
        [post](Tracking::LevelEventType type, int level, auto& difficulty, const Json& extra) {
            // The action is the enumerator's own name, so renaming a LevelEventType renames the
            // recorded action.
            post(EnumName(type), Joined(With("level", level, "difficulty", difficulty), extra));
        });
    hub.OnRewardedAd.Add([post](auto& name, auto& difficulty, float playTime, bool houseAd, auto& reason) {
        post("rewarded_ad_show", With("level_name", name, "difficulty", difficulty, "play_time", playTime,
                                      "house_ad", houseAd, "reason", reason));
    });
    hub.OnTokenSpend.Add([post](auto& reason) { post("token_spend", With("reason", reason)); });
    hub.OnBadWord.Add([post](auto& name, auto& word, auto& lang) {
        post("bad_word", With("level_name", name, "word", word, "lang_code", lang));
    });
    // Joining with an empty object gives {} even if `info` is null.
    hub.OnStartup.Add([post](const Json& info) { post("startup", Joined(With(), info)); });
}

}  // namespace lumidor
