/*
 * Holds the app-wide A/B values and turns them into decisions such as opacities, offsets and
 * yes-or-no rules. The list of experiments gives the AbSettings member its ranges and retired
 * indices; the constructor then assigns, overrides and narrows single values, and later reads go
 * through Get, where -1 means unset. Several experiments have successors, and an older one is
 * asked when the newer is unset. The rules for ads combine a value with the class of the device.
 */
#include "models/global_ab_settings.h"

#include "foundation/log/enforce.h"
#include "foundation/text/texts.h"
#include "framework/haptic.h"
#include "models/container.h"
#include "models/experiment.h"
#include "models/remote_config.h"
#include "models/user.h"
#include "platform/os/system.h"

namespace lumidor {
namespace {

using UserSet = AbSettings::UserSet;
using enum GlobalAb;

// With their numbers of variants.
const ExperimentSet experiments({{StatisticsFor2p, 7},
                                 {InitializeAdsInParallel, 8},
                                 {MoveTapMatchUp, 21},
                                 {UseBaseBannerHeight, 2},
                                 {TokenBehaviour, 25},
                                 {NumberDropAutoFallDefault, 4},
                                 {ResetProgressEnabled, 3},
                                 {DefaultToEnglish, 10},
                                 {NoQuitForBetweenLevelAds, 8},
                                 {ScoreOverGameOver, 5},
                                 {ShowFavouriteToast, 6},
                                 {FavouriteToastDuration, 5}},
                                // No longer drawn; players keep theirs.
                                {{DefaultDifficulty, 3},
                                 {1, 3},
                                 {2, 8},
                                 {ExitButton, 4},
                                 {TutorialButtonsOld, 6},
                                 {5, 18},
                                 {6, 18},
                                 {ToastsMoreTransparent, 10},
                                 {8, 12},
                                 {9, 12},
                                 {AvoidTapsWhenScrolling, 11},
                                 {BeLenientInCancelingDueToScrollStart, 2},
                                 {HapticsEnabled, 8},
                                 {ShowTutorialFirstTimeOld, 3},
                                 {MoveBlockPuzzleUp, 17},
                                 {NewGamesPositioning, 5},
                                 {TutorialButtons, 8},
                                 {ShowTutorialFirstTime, 4},
                                 {InitializeAdsInParallelOld, 12},
                                 {NoQuitForBetweenLevelAdsOldest, 12},
                                 {DisableBackAfterInBetweenLevelAds, 12},
                                 {NewGamesPositioning2, 2},
                                 {ShowMiniGameSettingsHintOld, 6},
                                 {CountMiniGameSettingsHintCombinedOld, 3},
                                 {24, 4},
                                 {HideToastsOnTouchDown, 4},
                                 {FollowDarkModeSystemSetting, 2},
                                 {NoQuitForBetweenLevelAdsOld, 8},
                                 {31, 10},
                                 {32, 22},
                                 {33, 2},
                                 {34, 18},
                                 {35, 2},
                                 {TokenShowPlusWhenZero, 3},
                                 {TokenWaitTillRateMe, 2},
                                 {LoadAdsOnDevicesWithLessThan1500RAM, 3},
                                 {42, 3},
                                 {ShowMiniGameSettingsHint, 6},
                                 {CountMiniGameSettingsHintCombined, 3}});

// The minimum requirements of a device.
struct DeviceClass {
    int processors, memoryMegabytes, android;
};
// Each class asks no more than the one before it, so a device that meets highEnd meets the others
// too. One with 4 processors, 3500 MB and Android 12 fails highEnd but meets middle.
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
    // Unset is -1 and not among these values, so a player without the experiment gets false.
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

// The list of experiments above is built during static initialisation, so the first use of
// Instance() has to come after that.
GlobalAbSettings::GlobalAbSettings()
    : set_("MainView_global_ab", "Global", experiments.ranges,
           {.deprecated = experiments.deprecated,
            .serverOverrides = LumidorRemoteConfig::instance().abSettingsServerOverrides})
{
    set_.EnsureAbSettingSet(Ab::StatisticsFor2p);
    // These retired experiments are the exception to players keeping their value: they are set
    // back to unset at each construction.
    for (int index : {31, 32, 33, 34}) set_.OverrideValue(index, -1);
    for (auto index : {Ab::UseBaseBannerHeight, Ab::NumberDropAutoFallDefault, Ab::ResetProgressEnabled})
        set_.EnsureAbSettingSet(index);
    set_.ReduceRange(Ab::NumberDropAutoFallDefault, 2, UserSet::OnlyNewUsers);
    set_.ExcludeValue(Ab::StatisticsFor2p, 0, UserSet::OnlyNewUsers);
    for (auto index : {Ab::DefaultToEnglish, Ab::ScoreOverGameOver}) set_.EnsureAbSettingSet(index);
    Log::Info("Global AB Settings: " + set_.ToString());
    // Comes last because it reads HapticsEnabled from the values set up above.
    ApplyHapticSetting();
}

void GlobalAbSettings::ReapplyServerOverrides(const std::string& newServerOverrides)
{
    set_.UpdateServerOverrides(newServerOverrides);
    // The new overrides may change HapticsEnabled, and Haptic holds only a copy of what follows
    // from it.
    ApplyHapticSetting();
}

void GlobalAbSettings::ApplyHapticSetting() const
{
    Haptic::useKeyboardTapForLightFeedback = UseKeyboardTapForLightFeedback();
}

int GlobalAbSettings::FirstSet(std::initializer_list<Ab> indices, int otherwise) const
{
    // The order of the indices is their priority. A stored 0 counts as set: with values -1 and 0
    // the result is 0, not the fallback.
    for (auto index : indices)
        if (Get(index) != -1) return Get(index);
    return otherwise;
}

// From 98.5 % down to 89.5 %.
float GlobalAbSettings::ToastOpacity() const
{
    int value = Get(Ab::ToastsMoreTransparent);
    // Unset counts as variant 3, which gives 1 - 0.015 * 1 = 0.985; variant 9 gives 1 - 0.015 * 7
    // = 0.895.
    if (value == -1) value = 3;
    // Variants 0 to 2 are fully opaque and must not reach the range check, which starts at 3.
    return value >= 3 && Enforce::InRange(value, 3, 10) ? 1 - 0.015f * float(value - 2) : 1;
}

float GlobalAbSettings::AvoidTapsWhenScrollingVelocityThreshold() const
{
    int value = Get(Ab::AvoidTapsWhenScrolling);
    // Unset counts as variant 2: (3 * 2 + 60) * 0.675 = 44.55. Variant 10 gives 60.75, and an
    // unknown value gets the 40.5 of variant 0.
    if (value == -1) value = 2;
    bool known = value >= 0 && Enforce::InRange(value, 0, 11);
    return (float(known ? 3 * value : 0) + 60) * 0.675f;
}

bool GlobalAbSettings::ShowTutorialFirstTime() const
{
    // In the older experiment 1 and 2 both mean yes, in the newer one only 3 does. With neither
    // set, -1 > 0 gives false.
    if (Get(Ab::ShowTutorialFirstTime) == -1) return Get(Ab::ShowTutorialFirstTimeOld) > 0;
    if (Get(Ab::ShowTutorialFirstTime) > 3)
        Enforce::Fail(Format("Unexpected val for abVal17:{0}", Get(Ab::ShowTutorialFirstTime)));
    return Get(Ab::ShowTutorialFirstTime) == 3;
}

bool GlobalAbSettings::DefaultToEnglish(Language deviceLanguage) const
{
    // Variant 5 stands for the first language and variant 9 for the last, so this order is tied to
    // stored values.
    constexpr Language unwanted[] = {Language::Portuguese, Language::German, Language::Italian,
                                     Language::Spanish, Language::French};
    int value = Get(Ab::DefaultToEnglish);
    if (value <= 4) return false;
    if (!Enforce::InRange(value, 5, 10, "Unexpected value for DefaultLang")) return false;
    return deviceLanguage == unwanted[value - 5];
}

bool GlobalAbSettings::MoveNewGamesToBottom() const
{
    auto& user = User::instance();
    if (NewGamesPositioning2() == 0) return false;
    // Versions are compared number by number, so 2.10 counts as later than 2.4, which a comparison
    // of texts would get wrong.
    if (NewGamesPositioning2() == 1) return user.firstAppVersionAsVersion() >= std::vector{2, 4};
    // After the log entry an unexpected value is treated like an unset one: the older experiment
    // decides.
    if (NewGamesPositioning2() > 1)
        Log::Error(Format("Unexpected value for NewGamesPositioning2: {0}", NewGamesPositioning2()));
    int older = NewGamesPositioning();
    // Unset, 0 and 1 give false and 2 gives true whatever the player's first version; 3 and 4
    // depend on it.
    if (older <= 2) return older == 2;
    if (older <= 4) return user.firstAppVersion.starts_with("2.2");
    Log::Error(Format("MoveNewGamesToBottom - unexpected abVal: {0}!", older));
    return false;
}

int GlobalAbSettings::MoveBlockPuzzleUpAmount() const
{
    int value = Get(Ab::MoveBlockPuzzleUp);
    if (value > 16) {
        Log::Error(Format("MoveBlockPuzzleUpAmount - Unexpected abVal for MoveBlockPuzzleUp: {0}", value));
        return 0;
    }
    // Variants 1 to 5 are the number of places itself. From 6 on 2 is added, so 6 gives 8 and 16
    // gives 18.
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
    switch (Get(Ab::TokenBehaviour)) {
        case 0: return TokenBehaviourType::AlwaysShowPopup;
        case 1:
        case 2: return TokenBehaviourType::OnlyOnceInSession;
    }
    // Reached when unset and from variant 3 on.
    return TokenBehaviourType::Never;
}

bool GlobalAbSettings::InitializeAdsInParallel() const
{
    // A set value decides alone, even when it says no. Variant 6 means no here but yes in the
    // older experiment, so numbers can't be carried from one to the other.
    if (int value = Get(Ab::InitializeAdsInParallel); value != -1)
        return value != 4 && value != 6 && DeviceIs(highEnd);
    return DeviceQualifiesWithAbOld(Get(Ab::InitializeAdsInParallelOld));
}

bool GlobalAbSettings::NoQuitForBetweenLevelAds() const
{
    // Variant 7 holds on every device, 6 asks for lowEnd and 0 to 5 ask for middle.
    if (int value = Get(Ab::NoQuitForBetweenLevelAds); value != -1)
        return value == 7 || DeviceIs(value == 6 ? lowEnd : middle);
    // Here 4 and 6 mean no, 0 and 1 ask for middle, and the other variants ask for highEnd.
    if (int value = Get(Ab::NoQuitForBetweenLevelAdsOld); value != -1)
        return value != 4 && value != 6 && DeviceIs(value <= 1 ? middle : highEnd);
    return DeviceQualifiesWithAbOld(Get(Ab::NoQuitForBetweenLevelAdsOldest));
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
    // Keeps what stands before the first point or comma, so "17.2" gives 17. Without either,
    // find_first_of returns npos and substr takes the whole word.
    return VersionOrReport(ParseNumber<int>(words[1].substr(0, words[1].find_first_of(".,"))), "iOS", os);
}

int GlobalAbSettings::AndroidVersionIn(const std::string& os)
{
    auto words = Split(ToLowerSafe(os), ' ');
    if (words.empty() || words[0] != "android") return -1;
    // The version is the third word, after "android os". A text such as "Android 13" lacks the
    // "os", so it is logged as an error and gives -1.
    bool hasVersion = words.size() >= 3 && words[1] == "os";
    return VersionOrReport(hasVersion ? ParseNumber<int>(words[2]) : std::nullopt, "Android OS", os);
}

// --- for developers ---------------------------------------------------------------------------------

void GlobalAbSettings::SetShowTutorialFirstTime(bool on)
{
    // Writes to the experiment that the getter will read, with the number that means yes there: 1
    // in the older, 3 in the newer.
    if (Get(Ab::ShowTutorialFirstTime) == -1)
        Set(Ab::ShowTutorialFirstTimeOld, on);
    else
        Set(Ab::ShowTutorialFirstTime, on ? 3 : 0);
}

void GlobalAbSettings::SetShowMiniGameSettingsHint(int value)
{
    // Compares with the value in effect, so asking for 5 while both experiments are unset stores
    // nothing.
    if (value == ShowMiniGameSettingsHint()) return;
    // Keeps the older value from showing through: if the newer one is then -1, the getter gives
    // its default of 5.
    Set(Ab::ShowMiniGameSettingsHintOld, -1);
    Set(Ab::ShowMiniGameSettingsHint, value);
}

void GlobalAbSettings::SetTokenBehaviour(TokenBehaviourType behaviour)
{
    // Never is 5 in the enumeration but stored as 4, which TokenBehaviour reads as Never. The
    // other two are stored as their own numbers, 0 and 1.
    Set(Ab::TokenBehaviour, behaviour == TokenBehaviourType::Never ? 4 : int(behaviour));
}

void GlobalAbSettings::SetHapticsEnabledAbValue(int value)
{
    Set(Ab::HapticsEnabled, value);
    ApplyHapticSetting();
}

}  // namespace lumidor
