#include "models/remote_config.h"

#include <algorithm>

#include "foundation/application_util.h"
#include "foundation/routine_util.h"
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

constexpr double shortestRetry = 30;  // seconds

void ReadText(const std::string& text, std::string& field)
{
    field = text;
}
template<class Number>
void ReadText(const std::string& text, Number& field)
{
    if (auto number = ParseNumber<double>(text))
        field = Number(*number);
    else
        throw JsonError("not a number: " + text);
}

// {"1.2.0": 10, "*": 100}: for this version, or for all others.
int SamplingIn(const std::string& text)
{
    auto samplings = Json::Parse(text);
    samplings.AsObject();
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
    auto begin = [this](CloudServices* services) {
        services_ = services;
        if (!services) {
            state_.Transition(State::WaitForCloudServices, State::Failed);
            return Log::Error("Cannot initialize RemoteConfig - CloudServices not available!");
        }
        services->SetUserProperty("first_app_version", User::instance().firstAppVersion);
        state_.Transition(State::WaitForCloudServices, State::Fetch);
        Fetch();
    };
    if (cloudServices)
        cloudServices(begin);
    else
        begin(nullptr);
}

void LumidorRemoteConfig::Fetch()
{
    services_->Fetch([this](bool success, double retryAfter) {
        ThreadUtil::RunOnMainThread([this, success, retryAfter] {
            if (success) {
                RetrieveValues();
                initializationDelay_ = float(Clock::Real() - initializeStartedAt_);
                state_.Transition(State::Fetch, State::Initialized);
                return;
            }
            state_.Transition(State::Fetch, State::FetchRetry);
            ThreadUtil::CallLater(std::max(shortestRetry, retryAfter), [this] {
                if (state_.Transition(State::FetchRetry, State::Fetch)) Fetch();
            });
        });
    });
}

void LumidorRemoteConfig::RetrieveValues()
{
    auto take = [this](const std::string& key, auto&& read) {
        auto text = services_->FetchedValue(key);
        if (text) Guarded("remote setting " + key, [&] { read(*text); });
    };
    ForEachMember(*this, [&](auto name, auto& field) {
        take(std::string(name), [&](const std::string& text) { ReadText(text, field); });
    });
    take("trackingsHttpEventSamplings",
         [this](const std::string& text) { trackingsHttpEventSampling = SamplingIn(text); });
    Save();

    services_->SetUserProperty("test_group", testGroup);
    GlobalAbSettings::Instance().ReapplyServerOverrides(abSettingsServerOverrides);
    MinigameSettings::Instance().ReapplyServerOverrides(abSettingsServerOverrides);
}

Routine LumidorRemoteConfig::WaitForInitializedCo(double timeout)
{
    co_await Until([this] { return initialized(); }, timeout);
    if (!initialized()) Log::Warning(Format("RemoteConfigModel not initialized after {0}s", timeout));
}

bool LumidorRemoteConfig::isAppVersionExpired() const
{
    if (expiredVersions.empty()) return false;
    auto own = ParseVersion(ApplicationUtil::version);
    for (auto& entry : Split(expiredVersions, ',')) {
        std::string text = Trimmed(entry);
        bool before = text.starts_with('<');
        if (before || text.starts_with('=')) text = Trimmed(text.substr(1));
        auto version = ParseVersion(text);
        if (!version)
            Log::Error("Invalid version in expiredVersions: " + entry);
        else if (before ? own < version : own == version)
            return true;
    }
    return false;
}

}  // namespace lumidor
