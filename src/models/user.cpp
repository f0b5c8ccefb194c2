/*
 * Gives access to the stored user and settings records, and keeps an anonymous id beside them in
 * the preferences. Loading the user starts from the A/B default and lets the stored record
 * override it. Version texts are turned into lists of numbers, which compare part by part.
 */
#include "models/user.h"

#include "foundation/application_util.h"
#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "foundation/text/texts.h"
#include "models/container.h"
#include "models/global_ab_settings.h"
#include "platform/os/secure_random.h"
#include "platform/store/preferences.h"

namespace lumidor {

User& User::instance()
{
    return Container::GetInstance<User>();
}

bool User::defaultHapticFeedbackEnabled()
{
    return GlobalAbSettings::Instance().HapticsEnabledByDefault();
}

void User::Load()
{
    // Must come before the record is loaded, or it would overwrite the user's own choice.
    haptic = defaultHapticFeedbackEnabled();
    RecordModel::Load();
}

std::vector<int> User::firstAppVersionAsVersion() const
{
    if (auto version = ParseVersion(firstAppVersion)) return *version;
    if (!firstAppVersion.empty()) Log::Warning("Cannot parse version: " + firstAppVersion);
    // No version that ParseVersion accepts sorts below this, so an unknown one counts as the
    // oldest. An empty text gives it without a warning.
    return {0, 0};
}

// Writes to the store on first use although it is const. The 16 random bytes become 32 hexadecimal
// digits, 10 for instance giving "0A", and later calls return the stored text.
std::string User::id() const
{
    constexpr const char* key = "AnalyticsUserId";
    auto& store = Preferences::Current();
    std::string id = store.GetText(key);
    if (!id.empty()) return id;
    std::uint8_t bytes[16];
    FillWithSecureRandom(bytes);
    for (int byte : bytes) id += Format("{0:X2}", byte);
    store.SetText(key, id);
    return id;
}

// Each call replaces the version, so a repeated call after an update would lose the first one.
void User::AppInstalled()
{
    firstAppVersion = ApplicationUtil::version;
    Save();
}

SettingsModel& SettingsModel::instance()
{
    return Container::GetInstance<SettingsModel>();
}

std::optional<std::vector<int>> ParseVersion(std::string_view text)
{
    std::vector<int> version;
    for (auto& part : Split(text, '.')) {
        auto number = ParseNumber<int>(part);
        if (!number || *number < 0) return {};
        version.push_back(*number);
    }
    // "1.2.3" gives {1, 2, 3}, while "7" and "1.x" give nothing. As numbers, 1.10 sorts after 1.9;
    // 1.2 sorts before 1.2.0, being shorter.
    if (version.size() < 2 || version.size() > 4) return {};
    return version;
}

}  // namespace lumidor
