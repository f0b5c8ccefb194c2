/*
 * Brings settings from the cloud services into the stored fields, step by step along a state
 * machine. Initialize asks for the services; from there defaults, setup, fetch, a look at the
 * result, activation and reading follow, mostly through callbacks made by Then. A pending,
 * throttled or failed fetch loops back after a delay. Reading overwrites the fields for which the
 * service has a value and saves them, so the next run starts from them. User properties and values
 * both need services_, which is set when the services arrive.
 */
#include "models/remote_config.h"

#include <algorithm>
#include <cmath>

#include "foundation/application_util.h"
#include "foundation/text/texts.h"
#include "foundation/thread_util.h"
#include "models/cloud_services.h"
#include "models/container.h"
#include "models/global_ab_settings.h"
#include "models/minigame_settings.h"
#include "models/user.h"
#include "platform/base/clock.h"
#include "platform/base/report.h"

namespace lumidor {
namespace {

constexpr double shortestRetry = 30, whilePending = 3;  // seconds
constexpr double largestNumber = 1e9;                   // larger ones only mean "never"

void ReadText(const std::string& text, std::string& field)
{
    field = text;
}
template<class Number>
void ReadText(const std::string& text, Number& field)
{
    auto number = ParseNumber<double>(text);
    // clamp would let NaN through, and converting that to an int is undefined.
    if (!number || std::isnan(*number)) throw JsonError("not a number: " + text);
    // The limit also keeps the cast within an int: 1e12 becomes 1e9, below 2147483647.
    field = Number(std::clamp(*number, -largestNumber, largestNumber));
}

// {"1.2.0": 10, "*": 100}: for this version, or for all others.
int SamplingIn(const std::string& text)
{
    auto samplings = Json::Parse(text);
    samplings.AsObject();
    // The own version goes first: with the example, 1.2.0 gets 10 and 1.3.0 gets 100. With neither
    // key it is 1.
    for (const char* version : {ApplicationUtil::version, "*"})
        if (auto* sampling = samplings.Find(version)) return sampling->To<int>();
    return 1;
}

}  // namespace

LumidorRemoteConfig& LumidorRemoteConfig::instance()
{
    return Container::GetInstance<LumidorRemoteConfig>();
}

void LumidorRemoteConfig::Initialize()
{
    if (!state_.Transition(State::Blank, State::WaitForCloudServices))
        return Log::Error("Initialize already started!");
    initializeStartedAt_ = Clock::Real();
    if (cloudServices)
        cloudServices([this](CloudServices* services) { OnCloudServices(services); });
    else
        OnCloudServices(nullptr);
}

void LumidorRemoteConfig::OnCloudServices(CloudServices* services)
{
    // Set before the properties below, which SetUserProperty refuses while this is null.
    services_ = services;
    state_.Transition(State::WaitForCloudServices, services ? State::SetDefaults : State::Failed);
    if (!services) return Log::Error("Cannot initialize RemoteConfig - CloudServices not available!");
    SetUserProperty("first_app_version", User::instance().firstAppVersion);
    std::string apiLevel = std::to_string(ApplicationUtil::GetAndroidSDKVersion());
    SetUserProperty("android_api_level", apiLevel);
    Log::Info("RemoteConfigBase SetUserPropterty android_api_level to " + apiLevel);
    SetUserProperty("is_tablet", isTablet() ? "1" : "0");
    services->SetDefaults(Then(State::SetDefaults, State::EnsureInit, &LumidorRemoteConfig::EnsureInit));
}

std::function<void()> LumidorRemoteConfig::Then(State from, State to, void (LumidorRemoteConfig::*step)())
{
    return [=, this] {
        // The transition is tested on the main thread just before the step, so a callback that
        // finds the state moved on does nothing.
        ThreadUtil::RunOnMainThread([=, this] {
            if (state_.Transition(from, to)) (this->*step)();
        });
    };
}

void LumidorRemoteConfig::EnsureInit()
{
    // Guarded logs what is thrown, so the fetch goes ahead even if this fails.
    Guarded("RemoteConfig", [this] { services_->EnsureInitialized(); });
    if (state_.Transition(State::EnsureInit, State::Fetch)) Fetch();
}

void LumidorRemoteConfig::Fetch()
{
    services_->Fetch(Then(State::Fetch, State::CheckFetchResult, &LumidorRemoteConfig::CheckFetchResult));
}

void LumidorRemoteConfig::CheckFetchResult()
{
    using Self = LumidorRemoteConfig;
    using enum CloudServices::FetchStatus;
    auto [status, throttledFor] = services_->LastFetch();
    switch (status) {
        case Success:
            state_.Transition(State::CheckFetchResult, State::Activate);
            return services_->Activate(Then(State::Activate, State::RetrieveValues, &Self::RetrieveValues));
        case Pending:
            // Back to Fetch, the state from which the delayed callback starts; it looks at the
            // result again after 3 seconds rather than starting another fetch.
            state_.Transition(State::CheckFetchResult, State::Fetch);
            return ThreadUtil::CallLater(
                whilePending, Then(State::Fetch, State::CheckFetchResult, &Self::CheckFetchResult));
        case Throttled:
        case Error:
            state_.Transition(State::CheckFetchResult, State::FetchRetry);
            // Throttled for 0 seconds waits 30, for 600 waits 600.
            return ThreadUtil::CallLater(std::max(shortestRetry, throttledFor),
                                         Then(State::FetchRetry, State::Fetch, &Self::Fetch));
        case OtherFailure: return;
    }
}

void LumidorRemoteConfig::RetrieveValues()
{
    // The field's type picks the ReadText overload. Each value is guarded on its own: an
    // unreadable one leaves its field as it was and the rest are still read.
    ForEachMember(*this, [&](auto name, auto& field) {
        GetConfigValue(std::string(name), [&](const std::string& text) { ReadText(text, field); });
    });
    // Comes after the loop, so the value picked for this version replaces one read under the
    // singular name.
    GetConfigValue("trackingsHttpEventSamplings",
                   [this](const std::string& text) { trackingsHttpEventSampling = SamplingIn(text); });
    GetConfigValue("testGroup", [this](const std::string& text) { SetUserProperty("test_group", text); });
    GetConfigValue("abSettingsServerOverrides", [](const std::string& text) {
        Log::Info("LumidorRemoteConfig - received abSettingsServerOverrides string: " + text);
        GlobalAbSettings::Instance().ReapplyServerOverrides(text);
        MinigameSettings::Instance().ReapplyServerOverrides(text);
    });
    Save();
    initializationDelay_ = float(Clock::Real() - initializeStartedAt_);
    state_.Transition(State::RetrieveValues, State::Initialized);
}

void LumidorRemoteConfig::GetConfigValue(const std::string& key,
                                         const std::function<void(const std::string&)>& successCallback)
{
    Guarded("remote setting " + key, [&] {
        if (auto text = services_ ? services_->FetchedValue(key) : std::nullopt) successCallback(*text);
    });
}

void LumidorRemoteConfig::SetUserProperty(const std::string& key, const std::string& value)
{
    if (!services_) return Log::Warning("RemoteConfigBase.SetUserProperty: CloudServices is not ready");
    // try_emplace leaves an existing entry alone; exchange then stores the new value and yields
    // the old one. Setting A, A, B sends A and B.
    auto [entry, isNew] = setUserProperties_.try_emplace(key, value);
    if (isNew || std::exchange(entry->second, value) != value) services_->SetUserProperty(key, value);
}

Routine LumidorRemoteConfig::WaitForInitializedCo(double timeout)
{
    co_await Until([this] { return initialized(); }, timeout);
    if (!initialized()) Log::Warning(Format("RemoteConfigModel not initialized after {0}s", timeout));
}

bool LumidorRemoteConfig::isAppVersionExpired() const
{
    if (expiredVersions.empty()) return false;
    // With "<1.2.0, =1.3.1", 1.1.9 and 1.3.1 are expired, 1.2.0 is not. An entry without a sign
    // means equality; a malformed one is logged and skipped.
    auto own = ParseVersion(ApplicationUtil::version);
    for (auto& entry : Split(expiredVersions, ',')) {
        std::string text = Trimmed(entry);
        bool before = text.starts_with('<');
        if (before || text.starts_with('=')) text = Trimmed(text.substr(1));
        auto version = ParseVersion(text);
        if (!version || version->size() != 3)
            Log::Error("Invalid version in expiredVersions: " + entry);
        else if (before ? own < version : own == version)
            return true;
    }
    return false;
}

}  // namespace lumidor
