#include "models/global_ab_settings.h"

#include "foundation/log/enforce.h"
#include "foundation/text/texts.h"
#include "framework/haptic.h"
#include "models/container.h"
#include "models/remote_config.h"
#include "models/user.h"
#include "platform/os/system.h"

namespace lumidor {
namespace {

using UserSet = AbSettings::UserSet;

// The numbers of variants, ten in a row.
const std::vector<int> ranges = {
    3,  3,  8,  4, 6,  18, 18, 10, 12, 12,  // 0
    11, 2,  8,  3, 17, 5,  8,  4,  12, 12,  // 10
    12, 2,  6,  3, 4,  4,  2,  7,  8,  8,   // 20
    21, 10, 22, 2, 18, 2,  2,  25, 3,  2,   // 30
    4,  3,  3,  3, 6,  3,  10, 8,  5,  6,   // 40
    5,                                      // 50
};
const std::vector<int> live = {27, 28, 30, 36, 37, 40, 43, 46, 47, 48, 49, 50};

std::vector<int> Deprecated()
{
    std::vector<int> deprecated;
    for (int i = 0; i < int(ranges.size()); ++i)
        if (std::find(live.begin(), live.end(), i) == live.end()) deprecated.push_back(i);
    return deprecated;
}

// The minimum requirements of a device.
struct DeviceClass {
    int processors, memoryMegabytes, android;
};
constexpr DeviceClass highEnd{4, 4000, 13}, middle{4, 3000, 12}, lowEnd{2, 2000, 11};

bool DeviceIs(const DeviceClass& wanted)
{
    auto& device = System();
    return device.processors >= wanted.processors && device.memoryMegabytes >= wanted.memoryMegabytes &&
           GlobalAbSettings::AndroidVersionIn(device.os) >= wanted.android;
}

// How the two oldest experiments about ads chose their devices.
bool DeviceQualifiesWithAbOld(int abValue)
{
    return (abValue == 0 || abValue == 2 || abValue == 6) && DeviceIs(highEnd);
}

int VersionOrReport(std::optional<int> version, const char* system, const std::string& os)
{
    if (!version) Log::Error(Format("Error parsing {0} string: {1}", system, os));
    return version.value_or(-1);
}

}  // namespace

GlobalAbSettings& GlobalAbSettings::Instance()
{
    return Container::GetInstance<GlobalAbSettings>();
}

GlobalAbSettings::GlobalAbSettings()
    : set_("MainView_global_ab", "Global", ranges,
           {.deprecated = Deprecated(),
            .serverOverrides = LumidorRemoteConfig::instance().abSettingsServerOverrides})
{
    set_.EnsureAbSettingSet(27);
    for (int index : {31, 32, 33, 34}) set_.OverrideValue(index, -1);
    for (int index : {36, 40, 43}) set_.EnsureAbSettingSet(index);
    set_.ReduceRange(40, 2, UserSet::OnlyNewUsers);
    set_.ExcludeValue(27, 0, UserSet::OnlyNewUsers);
    for (int index : {46, 48}) set_.EnsureAbSettingSet(index);
    Log::Info("Global AB Settings: " + set_.ToString());
    ApplyHapticSetting();
}

void GlobalAbSettings::ReapplyServerOverrides(const std::string& newServerOverrides)
{
    set_.UpdateServerOverrides(newServerOverrides);
    ApplyHapticSetting();
}

void GlobalAbSettings::ApplyHapticSetting() const
{
    Haptic::useKeyboardTapForLightFeedback = UseKeyboardTapForLightFeedback();
}

int GlobalAbSettings::FirstSet(std::initializer_list<int> indices, int otherwise) const
{
    for (int index : indices)
        if (Get(index) != -1) return Get(index);
    return otherwise;
}

bool GlobalAbSettings::ShowTutorialFirstTime() const
{
    if (Get(17) == -1) return Get(13) > 0;
    if (Get(17) > 3) Enforce::Fail(Format("Unexpected val for abVal17:{0}", Get(17)));
    return Get(17) == 3;
}

bool GlobalAbSettings::DefaultToEnglish(Language deviceLanguage) const
{
    constexpr Language unwanted[] = {Language::Portuguese, Language::German, Language::Italian,
                                     Language::Spanish, Language::French};
    int value = Get(46);
    if (value <= 4) return false;
    if (!Enforce::InRange(value, 5, 10, "Unexpected value for DefaultLang")) return false;
    return deviceLanguage == unwanted[value - 5];
}

bool GlobalAbSettings::MoveNewGamesToBottom() const
{
    auto& user = User::instance();
    if (NewGamesPositioning2() == 0) return false;
    if (NewGamesPositioning2() == 1) return user.firstAppVersionAsVersion() >= std::vector{2, 4};
    if (NewGamesPositioning2() > 1)
        Log::Error(Format("Unexpected value for NewGamesPositioning2: {0}", NewGamesPositioning2()));
    int older = NewGamesPositioning();
    if (older <= 2) return older == 2;
    if (older <= 4) return user.firstAppVersion.starts_with("2.2");
    Log::Error(Format("MoveNewGamesToBottom - unexpected abVal: {0}!", older));
    return false;
}

int GlobalAbSettings::MoveBlockPuzzleUpAmount() const
{
    int value = Get(14);
    if (value > 16) {
        Log::Error(Format("MoveBlockPuzzleUpAmount - Unexpected abVal for MoveBlockPuzzleUp: {0}", value));
        return 0;
    }
    return value <= 0 ? 0 : value <= 5 ? value : value + 2;
}

bool GlobalAbSettings::Doing2pStats(bool gameKeepsThem) const
{
    if (StatisticsFor2p() > 6) {
        Log::Error(Format("Unexpected abVal for statisticsFor2p:{0}", StatisticsFor2p()));
        return false;
    }
    return StatisticsFor2p() > 0 && gameKeepsThem;
}

GlobalAbSettings::TokenBehaviourType GlobalAbSettings::TokenBehaviour() const
{
    switch (Get(37)) {
        case 0: return TokenBehaviourType::AlwaysShowPopup;
        case 1:
        case 2: return TokenBehaviourType::OnlyOnceInSession;
    }
    return TokenBehaviourType::Never;
}

bool GlobalAbSettings::InitializeAdsInParallel() const
{
    if (int value = Get(28); value != -1) return value != 4 && value != 6 && DeviceIs(highEnd);
    return DeviceQualifiesWithAbOld(Get(18));
}

bool GlobalAbSettings::NoQuitForBetweenLevelAds() const
{
    if (int value = Get(47); value != -1) return value == 7 || DeviceIs(value == 6 ? lowEnd : middle);
    if (int value = Get(29); value != -1)
        return value != 4 && value != 6 && DeviceIs(value <= 1 ? middle : highEnd);
    return DeviceQualifiesWithAbOld(Get(19));
}

// --- the device -------------------------------------------------------------------------------------

bool GlobalAbSettings::DeviceIsHighEnd()
{
    return DeviceIs(highEnd);
}

bool GlobalAbSettings::DeviceIsHighEndOrMidIncludingMidAndroid()
{
    return DeviceIs(middle);
}

bool GlobalAbSettings::DeviceIsLowEndAndroid()
{
    return DeviceIs(lowEnd);
}

int GlobalAbSettings::GetIOSVersion(const std::string& os)
{
    auto words = Split(ToLowerSafe(os), ' ');
    if (words.size() < 2 || (words[0] != "ios" && words[0] != "ipados")) return -1;
    return VersionOrReport(ParseNumber<int>(words[1].substr(0, words[1].find_first_of(".,"))), "iOS", os);
}

int GlobalAbSettings::AndroidVersionIn(const std::string& os)
{
    auto words = Split(ToLowerSafe(os), ' ');
    if (words.empty() || words[0] != "android") return -1;
    bool hasVersion = words.size() >= 3 && words[1] == "os";
    return VersionOrReport(hasVersion ? ParseNumber<int>(words[2]) : std::nullopt, "Android OS", os);
}

// --- for developers ---------------------------------------------------------------------------------

void GlobalAbSettings::SetShowTutorialFirstTime(bool on)
{
    if (Get(17) == -1)
        set_.OverrideValue(13, on);
    else
        set_.OverrideValue(17, on ? 3 : 0);
}

void GlobalAbSettings::SetShowMiniGameSettingsHint(int value)
{
    if (value == ShowMiniGameSettingsHint()) return;
    set_.OverrideValue(22, -1);
    set_.OverrideValue(44, value);
}

void GlobalAbSettings::SetTokenBehaviour(TokenBehaviourType behaviour)
{
    set_.OverrideValue(37, behaviour == TokenBehaviourType::Never ? 4 : int(behaviour));
}

void GlobalAbSettings::SetHapticsEnabledAbValue(int value)
{
    set_.OverrideValue(12, value);
    ApplyHapticSetting();
}

}  // namespace lumidor
