/*
 * Answers questions about the connection and the country, and gives the build number and links.
 * Callbacks gather in Services, one list for each question; the first starts a routine, later ones
 * join it, and all are answered together. Services has no locks, so it belongs to the main thread:
 * CheckInternetConnection moves there by itself, while DetectCountryCode must be called there.
 */
#include "foundation/application_util.h"

#include <cctype>
#include <vector>

#include "foundation/delegate_util.h"
#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "foundation/text/texts.h"
#include "foundation/thread_util.h"
#include "platform/app/app.h"
#include "platform/base/clock.h"
#include "platform/os/system.h"
#include "platform/os/web.h"
#include "platform/store/resources.h"

namespace lumidor {
namespace {

// In seconds, from the end of one request to the start of the next.
constexpr double INTERNET_CONNECTION_CHECK_INTERVAL = 10;

// The first word, if it has two letters. This rejects the login page of a captive portal.
std::string CountryIn(const std::string& body)
{
    // "DE" and "DE, Berlin" give "DE"; "<html>" fails at its first character and "Sign in" at its
    // third, a letter.
    std::string text = Trimmed(body);
    auto isLetter = [&](std::size_t i) {
        // The cast matters: std::isalpha is undefined for negative values, which a plain char can
        // have.
        return i < text.size() && std::isalpha(static_cast<unsigned char>(text[i]));
    };
    return isLetter(0) && isLetter(1) && !isLetter(2) ? text.substr(0, 2) : "";
}

// The requests in progress. It and its routines last as long as the app.
class Services : public Component {
public:
    static Services& Get()
    {
        static Ref<Services> services;
        if (!services) services = App::Current().Scene().Add("ApplicationUtil").With<Services>();
        return *services;
    }

    void CheckConnection(std::function<void(bool)> callback)
    {
        // Queued before the routine starts, so that the routine finds it however soon it ends. The
        // flag also stays set while the routine waits for its turn.
        connectionCallbacks_.push_back(std::move(callback));
        if (!std::exchange(isChecking_, true)) StartRoutine(CheckConnectionCo());
    }

    void DetectCountry(std::function<void(const std::string&)> callback)
    {
        // Once the answer is known the callback runs within this call, otherwise in a later one.
        if (isCountryKnown_) return callback(countryCode_);
        countryCallbacks_.push_back(std::move(callback));
        // The list is emptied only when the country is known, so a length of 1 means that no
        // look-up is running yet.
        if (countryCallbacks_.size() == 1) StartRoutine(DetectCountryCo());
    }

private:
    Routine CheckConnectionCo()
    {
        // If the last request ended at 100 and someone asks at 104, this waits 6 seconds.
        double wait = nextCheckAt_ - Clock::Real();
        if (wait > 0) co_await RealSeconds(wait);

        // A redirect, as to a captive portal, does not count as a connection.
        WebRequest request(WebRequest::Method::Head, ApplicationUtil::pingUrl(), {.followRedirects = false});
        co_await Until([&request] { return request.Done(); });

        // Flag, time and list are all reset before the listeners run. One that asks again from its
        // callback then starts a new check, and does not add to the list being walked.
        isChecking_ = false;
        nextCheckAt_ = Clock::Real() + INTERNET_CONNECTION_CHECK_INTERVAL;
        DelegateUtil::Invoke(std::exchange(connectionCallbacks_, {}), request.Answer().status == 200);
    }

    Routine DetectCountryCo()
    {
        double start = Clock::Real();
        if (IsNetworkReachable() && !ApplicationUtil::countryUrl.empty()) {
            WebRequest request(WebRequest::Method::Get, ApplicationUtil::countryUrl);
            co_await Until([&request] { return request.Done(); });
            auto& answer = request.Answer();
            if (answer.status == 200) {
                countryCode_ = CountryIn(answer.body);
                if (countryCode_.empty())
                    Log::Error("Cannot parse country code: '" + answer.body.substr(0, 100) + "'");
            }
        }
        double seconds = Clock::Real() - start;
        Log::Info(countryCode_.empty()
                      ? Format("Could not detect country after {0:0.0}s", seconds)
                      : Format("Detected country {0} after {1:0.0}s", countryCode_, seconds));
        // Set before the listeners run, so that one that asks again is answered directly instead
        // of starting a second look-up.
        isCountryKnown_ = true;
        DelegateUtil::Invoke(std::exchange(countryCallbacks_, {}), countryCode_);
    }

    bool isChecking_ = false;
    double nextCheckAt_ = 0;
    std::vector<std::function<void(bool)>> connectionCallbacks_;

    bool isCountryKnown_ = false;  // also set when the lookup failed
    std::string countryCode_;
    std::vector<std::function<void(const std::string&)>> countryCallbacks_;
};

int ReadBuildNumber()
{
    auto bytes = Resources::Load("BuildNumber");
    if (!bytes) return 0;
    try {
        // std::stoi ignores what follows the digits, such as a line break. Text without a number
        // throws, is logged and counts as 0.
        return std::stoi(std::string(bytes->begin(), bytes->end()));
    } catch (...) {
        Log::Exception();
        return 0;
    }
}

}  // namespace

void ApplicationUtil::CheckInternetConnection(std::function<void(bool)> callback)
{
    ThreadUtil::RunOnMainThread([callback = std::move(callback)] {
        bool reachable = IsNetworkReachable();
        // Without a network the answer is false. With one but no address to ask, the network alone
        // counts as a connection.
        if (!reachable || !pingUrl || pingUrl().empty()) return callback(reachable);
        Services::Get().CheckConnection(callback);
    });
}

void ApplicationUtil::DetectCountryCode(std::function<void(const std::string&)> callback)
{
    Services::Get().DetectCountry(std::move(callback));
}

int ApplicationUtil::buildNumber()
{
    static const int number = ReadBuildNumber();
    return number;
}

std::string ApplicationUtil::versionWithBuildNumber()
{
    return Format("{0}.{1}", version, buildNumber());
}

void ApplicationUtil::OpenURL(const std::string& url)
{
    OpenAddress(url);
}

void ApplicationUtil::RequestStoreReview()
{
    if (!storePage.empty()) OpenURL(storePage);
}

void ApplicationUtil::SafeQuit()
{
    MinimizeWindow();
}

}  // namespace lumidor
