/*
 * Asks for consent through a replaceable `sdk` and answers what that consent allows. At the start
 * ShowOnStartCo runs two requests in turn; AskCo turns each one's callback into a wait and leaves
 * the outcome in `failed_`, which has to be read before the next request overwrites it. The status
 * is asked of the sdk anew each time. Apart from that, the stored purpose flags are read and the
 * tracking permission is granted once per session.
 */
#include "services/consent/consent_manager.h"

#include <algorithm>
#include <optional>

#include "foundation/log/log.h"
#include "models/container.h"
#include "platform/base/clock.h"
#include "platform/base/report.h"
#include "platform/store/preferences.h"

namespace lumidor {

ConsentManager& ConsentManager::instance()
{
    return Container::GetInstance<ConsentManager>();
}

ConsentStatus ConsentManager::Status() const
{
    ConsentStatus status = ConsentStatus::NotRequired;
    Guarded("ConsentManager", [&] { status = sdk->Status(); });
    return status;
}

bool ConsentManager::consentNotRequired() const
{
    return Status() == ConsentStatus::NotRequired;
}

bool ConsentManager::privacyOptionsConfigureable() const
{
    auto status = Status();
    return status == ConsentStatus::Required || status == ConsentStatus::Obtained;
}

bool ConsentManager::canRequestAds() const
{
    // Stays false if the sdk throws, so a failing service means no ads.
    bool can = false;
    Guarded("ConsentManager", [&] { can = sdk->CanRequestAds(); });
    return can;
}

// The form is only tried after a successful update. `noteTime` is called for a failed step too,
// and must not be empty.
Routine ConsentManager::ShowOnStartCo(std::function<void(const char*)> noteTime)
{
    co_await AskCo(&ConsentSdk::Update);
    noteTime("consent_update");
    if (failed_) {
        Log::Error("ConsentManager: ConsentInformation.Update not returned or error");
        co_return;
    }
    co_await AskCo(&ConsentSdk::LoadAndShowFormIfRequired);
    noteTime("consent_load_and_show");
    if (!failed_) Log::Info("ConsentManager: ConsentInformation shown");
}

Routine ConsentManager::AskCo(void (ConsentSdk::*request)(ConsentSdk::Done))
{
    // Three cases: no value is no answer yet, an empty text is success, any other text is the
    // error.
    auto error = std::make_shared<std::optional<std::string>>();  // an answer may come after the time-out
    auto note = [error](const std::string& answer) { *error = answer; };
    failed_ = !Guarded("ConsentManager", [&] { (*sdk.*request)(note); });
    if (failed_) co_return;

    // An answer given during the request itself skips the loop. While the form shows, `since`
    // moves along, so a player who reads for 60 seconds still leaves the full 10 seconds for the
    // answer after closing it.
    for (double since = Clock::Real(); !*error && Clock::Real() - since < timeout;) {
        co_await NextFrame();
        if (sdk->IsFormShowing()) since = Clock::Real();
    }
    std::string text = error->value_or("ConsentManager: no answer in time");
    failed_ = !text.empty();
    if (failed_) Log::Error(text);
}

void ConsentManager::ChangePrivacyOptions()
{
    Log::Info("ConsentManager: Showing privacy options form");
    sdk->ShowPrivacyOptionsForm([](const std::string& error) {
        if (!error.empty())
            Log::Error("ConsentManager: Error showing privacy options form with error: " + error);
    });
}

bool IABTCFUtil::hasConsentsOrNotSet(std::initializer_list<PurposeConsent> purposes)
{
    std::string consents = Preferences::Current().GetText(purposeConsentsKey);
    Log::Info("IABTCF purpose consents: " + consents);
    if (consents.empty()) return true;
    // Purpose 1 is at index 0. With "11000000000", purpose 2 reads index 1 and is given; purpose 4
    // reads index 3 and isn't. In a shorter text at() throws, and `areGiven` stays false.
    auto isGiven = [&](int purpose) { return consents.at(purpose - 1) == '1'; };
    bool areGiven = false;
    Guarded("IABTCFUtil", [&] { areGiven = std::ranges::all_of(purposes, isGiven); });
    return areGiven;
}

TrackingPrivacy& TrackingPrivacy::instance()
{
    return Container::GetInstance<TrackingPrivacy>();
}

Routine TrackingPrivacy::RequestTrackingAuthorizationCo()
{
    if (std::exchange(trackingAuthorizationRequestedInThisSession_, true))
        throw std::logic_error("RequestTrackingAuthorization called twice in this session!");
    trackingAuthorized = true;
    // Nothing is awaited here, so this line is what makes the method a coroutine.
    co_return;
}

}  // namespace lumidor
