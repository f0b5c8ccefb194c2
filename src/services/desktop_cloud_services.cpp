/*
 * Loads remote settings from a file or a web address into a map of texts. Fetch chooses the
 * source, Take reads the JSON, and Fail notes why there is none. `done` is called after success
 * and failure alike, so the outcome has to be read from LastFetch.
 */
#include "services/desktop_cloud_services.h"

#include <fstream>
#include <sstream>

#include "foundation/log/log.h"
#include "foundation/save/json.h"
#include "foundation/thread_util.h"
#include "platform/os/web.h"
#include "services/service_settings.h"

namespace lumidor {

void DesktopCloudServices::Fetch(Done done)
{
    auto& source = ServiceSettings::Current().remoteConfig;
    // DownloadCo calls `done` itself once the answer is in, hence the return before the call
    // below.
    if (IsWebAddress(source)) return void(ThreadUtil::StartRoutine(DownloadCo(source, std::move(done))));
    if (!source.empty()) {
        std::ostringstream text;
        // Inserting a stream buffer fails if it yields no characters, so an empty file counts as
        // unreadable, like a missing one.
        if (text << std::ifstream(source).rdbuf())
            Take(text.str());
        else
            Fail(source + " can't be read");
    }
    done();
}

Routine DesktopCloudServices::DownloadCo(std::string address, Done done)
{
    constexpr int tooManyRequests = 429;
    WebRequest request(WebRequest::Method::Get, address);
    co_await Until([&request] { return request.Done(); });
    auto& answer = request.Answer();
    if (answer.Ok())
        Take(answer.body);
    else
        Fail(answer.error, answer.status == tooManyRequests ? FetchStatus::Throttled : FetchStatus::Error);
    done();
}

void DesktopCloudServices::Take(const std::string& text)
{
    try {
        Json settings = Json::Parse(text);
        // A text is stored without quotes, anything else as its JSON text, such as 5 or true. Keys
        // that the new settings lack keep their earlier values.
        for (auto& [key, value] : settings.AsObject())
            values_[key] = value.IsText() ? value.AsText() : value.Text();
        lastFetch_ = {FetchStatus::Success};
    } catch (const JsonError& error) {
        Fail(error.what());
    }
}

void DesktopCloudServices::Fail(const std::string& why, FetchStatus status)
{
    Log::Warning("No remote settings: " + why);
    lastFetch_ = {status};
}

std::optional<std::string> DesktopCloudServices::FetchedValue(const std::string& key)
{
    auto value = values_.find(key);
    return value == values_.end() ? std::nullopt : std::optional(value->second);
}

void DesktopCloudServices::LogEvent(const std::string& name, const Json& parameters)
{
    Log::Info("Analytics event " + name + " " + parameters.Text());
}

}  // namespace lumidor
