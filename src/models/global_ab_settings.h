// The A/B values of the whole app, and what they mean.
#pragma once
#include <string>

#include "foundation/text/language.h"
#include "models/ab_settings.h"

namespace lumidor {

// The experiments by their stored index. Those that nothing reads any more have no name.
LUMIDOR_ENUM(GlobalAb, DefaultDifficulty = 0, ExitButton = 3, TutorialButtonsOld = 4,
             ToastsMoreTransparent = 7, AvoidTapsWhenScrolling = 10,
             BeLenientInCancelingDueToScrollStart = 11, HapticsEnabled = 12, ShowTutorialFirstTimeOld = 13,
             MoveBlockPuzzleUp = 14, NewGamesPositioning = 15, TutorialButtons = 16,
             ShowTutorialFirstTime = 17, InitializeAdsInParallelOld = 18, NoQuitForBetweenLevelAdsOldest = 19,
             DisableBackAfterInBetweenLevelAds = 20, NewGamesPositioning2 = 21,
             ShowMiniGameSettingsHintOld = 22, CountMiniGameSettingsHintCombinedOld = 23,
             HideToastsOnTouchDown = 25, FollowDarkModeSystemSetting = 26, StatisticsFor2p = 27,
             InitializeAdsInParallel = 28, NoQuitForBetweenLevelAdsOld = 29, MoveTapMatchUp = 30,
             UseBaseBannerHeight = 36, TokenBehaviour = 37, TokenShowPlusWhenZero = 38,
             TokenWaitTillRateMe = 39, NumberDropAutoFallDefault = 40,
             LoadAdsOnDevicesWithLessThan1500RAM = 41, ResetProgressEnabled = 43,
             ShowMiniGameSettingsHint = 44, CountMiniGameSettingsHintCombined = 45, DefaultToEnglish = 46,
             NoQuitForBetweenLevelAds = 47, ScoreOverGameOver = 48, ShowFavouriteToast = 49,
             FavouriteToastDuration = 50);

// Callers get either a plain variant, which is -1 when unset, or a translated answer. In a
// translated one the comparison decides what an unset player gets: "> 0" and "== 1" make it a no,
// "!= 0" makes it a yes, so these tests are not interchangeable.
class GlobalAbSettings {
    using Ab = GlobalAb;

public:
    static GlobalAbSettings& Instance();

    GlobalAbSettings();
    // A change of HapticsEnabled made through this reference reaches Haptic only when
    // ApplyHapticSetting is called afterwards.
    AbSettings& Values() { return set_; }
    // Corrections that have just been fetched.
    void ReapplyServerOverrides(const std::string& newServerOverrides);
    void AddGlobalAbSettings(Json& inf) const { set_.AddToExtraInf(inf, true); }

    // --- screens and hints ------------------------------------------------------------------------------
    static constexpr bool ShowProgressBar = true, AlphaBannerBackground = true;
    static constexpr bool ShowTokenButtonAtTopAlways = true;
    float ToastOpacity() const;
    // Only variant 3 hides them; unset and 0 to 2 don't.
    bool HideToastsOnTouchDown() const { return Get(Ab::HideToastsOnTouchDown) == 3; }
    bool ShowTutorialFirstTime() const;
    int CountMiniGameSettingsHintCombinedAbVal() const
    {
        // With both experiments unset the result is 1, which counts as combined.
        return FirstSet({Ab::CountMiniGameSettingsHintCombined, Ab::CountMiniGameSettingsHintCombinedOld}, 1);
    }
    int ShowMiniGameSettingsHint() const  // as often, at the most
    {
        // The newer experiment goes first, then the older, then 5. A stored 0 is an answer of its
        // own and is returned.
        return FirstSet({Ab::ShowMiniGameSettingsHint, Ab::ShowMiniGameSettingsHintOld}, 5);
    }
    bool CountMiniGameSettingsHintCombined() const { return CountMiniGameSettingsHintCombinedAbVal() == 1; }
    // Shares its value with CountMiniGameSettingsHintCombined, so at most one of the two is true;
    // with 0 neither is.
    bool ShowMiniGameSettingsHintOnlyForLudo() const { return CountMiniGameSettingsHintCombinedAbVal() == 2; }
    // From this start of a game on; below 2: never.
    int ShowFavouriteToast() const { return Get(Ab::ShowFavouriteToast); }
    int FavouriteToastDuration() const { return Get(Ab::FavouriteToastDuration); }  // a variant, not seconds
    bool DefaultToEnglish(Language deviceLanguage) const;  // until the player chooses
    int MoveBlockPuzzleUpAmount() const;                   // places in the list of games
    // The plain variant, 0 to 20, or -1 when unset; the caller has to handle both.
    int MoveTapMatchUpAbValue() const { return Get(Ab::MoveTapMatchUp); }

    // --- touches ----------------------------------------------------------------------------------------
    float AvoidTapsWhenScrollingVelocityThreshold() const;  // canvas pixels a second
    bool BeLenientInCancelingDueToScrollStart() const
    {
        // Unset counts as yes; only variant 0 turns it off.
        return Get(Ab::BeLenientInCancelingDueToScrollStart) != 0;
    }
    // Copies the derived choice into a static flag of Haptic, so it has to run again after each
    // change of HapticsEnabled.
    void ApplyHapticSetting() const;
    bool HapticsEnabledByDefault() const
    {
        // Variants 0 and 1 turn haptics off; unset and the variants from 2 on leave them on.
        return Get(Ab::HapticsEnabled) != 0 && Get(Ab::HapticsEnabled) != 1;
    }
    bool UseKeyboardTapForLightFeedback() const
    {
        // Variants 0 to 3 cover the four combinations with HapticsEnabledByDefault: 0 is neither,
        // 1 the keyboard tap alone, 2 haptics alone, 3 both. Unset reads like 2.
        return Get(Ab::HapticsEnabled) != -1 && Get(Ab::HapticsEnabled) != 0 && Get(Ab::HapticsEnabled) != 2;
    }

    // --- games ------------------------------------------------------------------------------------------
    int StatisticsFor2p() const { return Get(Ab::StatisticsFor2p); }
    bool Doing2pStats(bool gameKeepsThem) const;
    int NumberDropAutoFallDefaultAbValue() const { return Get(Ab::NumberDropAutoFallDefault); }
    // Variants 1 and 2 both turn it on; unset leaves it off.
    bool ResetProgressEnabled() const { return Get(Ab::ResetProgressEnabled) > 0; }
    int ScoreOverGameOver() const { return Get(Ab::ScoreOverGameOver); }

    // --- tokens and ads ---------------------------------------------------------------------------------
    enum class TokenBehaviourType { AlwaysShowPopup = 0, OnlyOnceInSession = 1, Never = 5 };
    TokenBehaviourType TokenBehaviour() const;
    bool TokenShowPlusWhenZero() const { return Get(Ab::TokenShowPlusWhenZero) > 0; }
    // Unset counts as yes here, unlike in TokenShowPlusWhenZero just above.
    bool TokenWaitTillRateMe() const { return Get(Ab::TokenWaitTillRateMe) != 0; }
    bool UseBaseBannerHeight() const { return Get(Ab::UseBaseBannerHeight) == 1; }
    bool LoadAdsOnDevicesWithLessThan1500RAM() const
    {
        // Unset and variant 2 give false, just as 0 does.
        return Get(Ab::LoadAdsOnDevicesWithLessThan1500RAM) == 1;
    }
    // Whichever experiment decides, a yes also needs a high-end device, so the result is false off
    // Android.
    bool InitializeAdsInParallel() const;
    // Off Android only variant 7 of the newest experiment gives true, as the other ways to a yes
    // need a device class.
    bool NoQuitForBetweenLevelAds() const;
    int DisableBackAfterInBetweenLevelAds() const { return Get(Ab::DisableBackAfterInBetweenLevelAds); }

    // --- the device; no class holds off Android ---------------------------------------------------------
    static bool DeviceIsHighEnd();
    // The version in "Android OS 13 / API-33" or in "iOS 17.2"; -1 for any other system.
    static int AndroidVersionIn(const std::string& os);
    // Takes iPadOS as well: "iPadOS 16.1" gives 16. A version that can't be read is logged and
    // gives -1.
    static int GetIOSVersion(const std::string& os);

    // --- for games to come ------------------------------------------------------------------------------
    int ToastsMoreTransparentAbValue() const { return Get(Ab::ToastsMoreTransparent); }
    bool FollowDarkModeSystemSetting() const { return Get(Ab::FollowDarkModeSystemSetting) == 1; }
    int NewGamesPositioning() const { return Get(Ab::NewGamesPositioning); }
    int NewGamesPositioning2() const { return Get(Ab::NewGamesPositioning2); }
    bool MoveNewGamesToBottom() const;
    int MoveBlockPuzzleUpAbValue() const { return Get(Ab::MoveBlockPuzzleUp); }
    int AvoidTapsWhenScrollingVelocityThresholdAbValue() const { return Get(Ab::AvoidTapsWhenScrolling); }
    int HapticsEnabledAbValue() const { return Get(Ab::HapticsEnabled); }
    static bool DeviceIsHighEndOrMid() { return DeviceIsHighEnd(); }
    // Asks for 4 processors, 3000 MB and Android 12 at least.
    static bool DeviceIsHighEndOrMidIncludingMidAndroid();
    // These are minimums, so a high-end device gives true as well.
    static bool DeviceIsLowEndAndroid();
    void SetToastsMoreTransparentAbValue(int value) { Set(Ab::ToastsMoreTransparent, value); }
    // Takes a variant, not a velocity: 2 leads to a threshold of 44.55.
    void SetAvoidTapsWhenScrollingVelocityThresholdAbValue(int value)
    {
        Set(Ab::AvoidTapsWhenScrolling, value);
    }
    // Takes a variant, not a number of places: 6 leads to 8 places.
    void SetMoveBlockPuzzleUpAbValue(int value) { Set(Ab::MoveBlockPuzzleUp, value); }
    void SetNewGamesPositioning(int value) { Set(Ab::NewGamesPositioning, value); }
    void SetDisableBackAfterInBetweenLevelAds(int value)
    {
        Set(Ab::DisableBackAfterInBetweenLevelAds, value);
    }
    void SetNewGamesPositioning2(int value) { Set(Ab::NewGamesPositioning2, value); }
    void SetStatisticsFor2p(int value) { Set(Ab::StatisticsFor2p, value); }
    void SetMoveTapMatchUpAbValue(int value) { Set(Ab::MoveTapMatchUp, value); }
    void SetNumberDropAutoFallDefaultAbValue(int value) { Set(Ab::NumberDropAutoFallDefault, value); }
    void SetCountMiniGameSettingsHintCombinedAbVal(int value)
    {
        Set(Ab::CountMiniGameSettingsHintCombined, value);
    }
    void SetScoreOverGameOver(int value) { Set(Ab::ScoreOverGameOver, value); }
    void SetShowFavouriteToast(int value) { Set(Ab::ShowFavouriteToast, value); }
    void SetFavouriteToastDuration(int value) { Set(Ab::FavouriteToastDuration, value); }
    void SetBeLenientInCancelingDueToScrollStart(bool on)
    {
        // The bool is stored as 1 or 0. Both count as set, so false is not the same as unset,
        // which means yes here.
        Set(Ab::BeLenientInCancelingDueToScrollStart, on);
    }
    void SetFollowDarkModeSystemSetting(bool on) { Set(Ab::FollowDarkModeSystemSetting, on); }
    void SetUseBaseBannerHeight(bool on) { Set(Ab::UseBaseBannerHeight, on); }
    void SetTokenShowPlusWhenZero(bool on) { Set(Ab::TokenShowPlusWhenZero, on); }
    void SetTokenWaitTillRateMe(bool on) { Set(Ab::TokenWaitTillRateMe, on); }
    void SetLoadAdsOnDevicesWithLessThan1500RAM(bool on) { Set(Ab::LoadAdsOnDevicesWithLessThan1500RAM, on); }
    void SetResetProgressEnabled(bool on) { Set(Ab::ResetProgressEnabled, on); }
    // Stores 3 because the getter takes no other value as a yes.
    void SetHideToastsOnTouchDown(bool on) { Set(Ab::HideToastsOnTouchDown, on ? 3 : 0); }
    // The getter reads 0 as a yes on a high-end device only, and 6 as a no on every device.
    void SetInitializeAdsInParallel(bool on) { Set(Ab::InitializeAdsInParallel, on ? 0 : 6); }
    void SetNoQuitForBetweenLevelAds(bool on) { Set(Ab::NoQuitForBetweenLevelAdsOld, on ? 0 : 6); }
    void SetShowTutorialFirstTime(bool on);
    void SetShowMiniGameSettingsHint(int value);
    void SetTokenBehaviour(TokenBehaviourType behaviour);
    void SetHapticsEnabledAbValue(int value);
    void SetUseKeyboardTapForLightFeedback(bool on)
    {
        // Haptics count 2 and the keyboard tap counts 1. From unset, where haptics are on by
        // default, true stores 2 * 1 + 1 = 3 and false stores 2. The setter used here also updates
        // Haptic.
        SetHapticsEnabledAbValue(2 * HapticsEnabledByDefault() + on);
    }

private:
    // Each getter that translates a value has to settle what -1, for unset, leads to.
    int Get(Ab index) const { return set_.GetAbSetting(index); }
    // Leaves the flag in Haptic as it is, which is why HapticsEnabled has a setter of its own that
    // updates both.
    void Set(Ab index, int value) { set_.OverrideValue(index, value); }
    int FirstSet(std::initializer_list<Ab> indices, int otherwise) const;

    // The only state of an object: answers are worked out from it at each call, so an override
    // counts from the next read on.
    AbSettings set_;
};

}  // namespace lumidor
