/*
 * Sends tracked events and logged errors to a server as JSON, one PUT request at a time. Poster
 * and the report listener begin a record with GetFields and pass it to Track, which moves to the
 * main thread, adds the user's and session's fields and gives it to the Sender. The Sender lives
 * in the scene and owns the queue, so Initialize has to run first, and records that come after the
 * Sender's end are dropped.
 */
#include "services/events/http_event_tracking.h"

#include "foundation/application_util.h"
#include "foundation/log/enforce.h"
#include "foundation/thread_util.h"
#include "models/global_ab_settings.h"
#include "models/remote_config.h"
#include "models/user.h"
#include "platform/app/app.h"
#include "platform/os/system.h"
#include "services/service_settings.h"
#include "services/session_tracking.h"

namespace lumidor {
namespace {

constexpr double requestTimeout = 30;

// Adds a slash only where there is none: "a" and "a/" both become "a/lumidor".
std::string WithPath(const std::string& endpoint)
{
    return endpoint + (endpoint.ends_with('/') ? "lumidor" : "/lumidor");
}

}  // namespace

// Characters at even and odd positions feed two separate hashes, which are combined at the end.
// The arithmetic is unsigned so that overflow wraps. For "a" the even hash is 5381 * 33 ^ 97 =
// 177604, the odd one stays 5381, and the result is 372029373. It decides which users are sampled,
// so a change here would pick others.
std::int32_t StringHash(std::string_view asciiText)
{
    std::uint32_t even = 5381, odd = 5381;
    for (std::size_t i = 0; i < asciiText.size() && asciiText[i] != 0; ++i) {
        auto& hash = i % 2 == 0 ? even : odd;
        hash = (hash * 33) ^ std::uint8_t(asciiText[i]);
    }
    return std::int32_t(even + odd * 1566083941);
}

void SharedHttpEventTracking::Initialize()
{
    RecordSharedEvents(Poster());
    auto endListening = ListenToReports([this](const Report& report) {
        if (report.level < ReportLevel::Error) return;
        Json fields = GetFields(report.level == ReportLevel::Error ? "Error" : "Exception");
        fields.Set("stack", report.text + "\n" + report.trace);
        Track(std::move(fields));
    });
    // The Sender gets the function that ends the listening, so that both end together.
    sender_ = App::Current().Scene().Add("_HttpEventTrackingSender").With<Sender>(std::move(endListening));
}

PostRecord SharedHttpEventTracking::Poster()
{
    return [this](const std::string& action, const Json& own) { Track(Joined(GetFields(action), own)); };
}

// The server files the app's events under this "os"; "os_v" tells the real one.
Json SharedHttpEventTracking::GetFields(const std::string& action)
{
    Json fields;
    fields.Set("action", action).Set("env", "live").Set("os", "Android");
    return fields;
}

void SharedHttpEventTracking::Track(Json fields)
{
    // `mutable` because PopulateFields changes the captured record.
    ThreadUtil::RunOnMainThread([this, fields = std::move(fields)]() mutable {
        if (!sender_) return;
        PopulateFields(fields);
        sender_->Send(targetUrl_, fields.Text());
    });
}

void SharedHttpEventTracking::PopulateFields(Json& fields)
{
    auto& remote = LumidorRemoteConfig::instance();
    std::string user = User::instance().id();
    int sampling = remote.trackingsHttpEventSampling;
    // Zero is tested first, as a remainder by zero is undefined. With a sampling of 10, a hash of
    // 372029373 leaves 3 and isn't picked. The hash depends on the id alone, so a user's result
    // holds until the sampling changes.
    if (sampling == 0 || std::int64_t(StringHash(user)) % sampling != 0) return;

    fields.Set("sampling", sampling);
    if (!remote.testGroup.empty()) fields.Set("test_group", remote.testGroup);
    fields.Set("os_v", System().os).Set("user", user).Set("v", std::string(ApplicationUtil::version));
    fields.Set("sessions_count", SessionTracking::instance().sessionsCount());
    fields.Set("session_time", float(SessionTracking::activeSecondsSinceStartup()));
}

void SharedHttpEventTracking::Sender::Send(std::string url, std::string json)
{
    if (queue_.size() > MAX_QUEUE_SIZE) queue_.pop_front();
    queue_.emplace_back(std::move(url), std::move(json));
    // A routine that is still running also takes what was just added, so requests never overlap
    // and keep their order.
    if (!sending_.IsRunning()) sending_ = StartRoutine(SendQueuedCo());
}

// The end of a game that is quit with the app is told last of all, and gets a moment to leave.
SharedHttpEventTracking::Sender::~Sender()
{
    // Ended first, so that no further report reaches this object while it empties the queue.
    endListening_();
    // One second for all that is left, not for each request. The loop waits for the current
    // request before the next replaces it, and for the last one too.
    auto end = std::chrono::steady_clock::now() + std::chrono::seconds(1);
    while (request_.WaitUntil(end) && !queue_.empty()) SendNext();
}

Routine SharedHttpEventTracking::Sender::SendQueuedCo()
{
    while (!queue_.empty()) {
        SendNext();
        co_await Until([this] { return request_.Done(); });
    }
}

// Needs a queue that isn't empty. The entry is removed before the answer is known, so a failed
// request isn't repeated.
void SharedHttpEventTracking::Sender::SendNext()
{
    WebRequest::Options options;
    options.timeout = requestTimeout;
    options.headers.emplace_back("Content-Type: application/json");
    options.body = std::move(queue_.front().second);
    request_ = WebRequest(WebRequest::Method::Put, queue_.front().first, std::move(options));
    queue_.pop_front();
}

// --- this app's -------------------------------------------------------------------------------------

LumidorHttpEventTracking::LumidorHttpEventTracking()
    : SharedHttpEventTracking(WithPath(ServiceSettings::Current().endpoint))
{}

void LumidorHttpEventTracking::Initialize()
{
    SharedHttpEventTracking::Initialize();
    RecordGameEvents(Poster());
}

void LumidorHttpEventTracking::PopulateFields(Json& fields)
{
    SharedHttpEventTracking::PopulateFields(fields);
    // Find can be dereferenced because each record that reaches Track began in GetFields, which
    // sets the action.
    std::string action = fields.Find("action")->AsText();
    // These three are recorded without a level, so the last game played supplies its name and
    // extra fields.
    if (action != "ad_impression" && action != "ad_open_delay" && action != "token_spend") return;

    auto game = lastGame ? lastGame() : std::nullopt;
    if (!Enforce::True(game.has_value(), action + " before any game was played") ||
        !Enforce::True(!fields.Find("level_name"), action + " has a level_name already"))
        return;
    fields.Set("level_name", game->gameId);
    fields = Joined(std::move(fields), game->extraTrackingInf);
    GlobalAbSettings::Instance().AddGlobalAbSettings(fields);
}

}  // namespace lumidor
