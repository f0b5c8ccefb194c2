// The A/B values of the whole app, and what they mean.
#pragma once
#include <string>

#include "foundation/text/language.h"
#include "models/ab_settings.h"

namespace lumidor {

class GlobalAbSettings {
public:
    static GlobalAbSettings& Instance();

    GlobalAbSettings();
    AbSettings& Values() { return set_; }
    // Corrections that have just been fetched.
    void ReapplyServerOverrides(const std::string& newServerOverrides);
    void AddGlobalAbSettings(Json& inf) const { set_.AddToExtraInf(inf, true); }

    // --- screens and hints ------------------------------------------------------------------------------
    static constexpr bool ShowProgressBar = true, AlphaBannerBackground = true;
    static constexpr bool ShowTokenButtonAtTopAlways = true;
    int ToastsMoreTransparentAbValue() const { return Get(7); }
    bool HideToastsOnTouchDown() const { return Get(25) == 3; }
    bool ShowTutorialFirstTime() const;
    bool FollowDarkModeSystemSetting() const { return Get(26) == 1; }
    int CountMiniGameSettingsHintCombinedAbVal() const { return FirstSet({45, 23}, 1); }
    int ShowMiniGameSettingsHint() const { return FirstSet({44, 22}, 5); }  // as often, at the most
    bool CountMiniGameSettingsHintCombined() const { return CountMiniGameSettingsHintCombinedAbVal() == 1; }
    bool ShowMiniGameSettingsHintOnlyForLudo() const { return CountMiniGameSettingsHintCombinedAbVal() == 2; }
    int ShowFavouriteToast() const { return Get(49); }      // from this start of a game on; below 2: never
    int FavouriteToastDuration() const { return Get(50); }  // a variant, not seconds
    bool DefaultToEnglish(Language deviceLanguage) const;   // until the player chooses
    int NewGamesPositioning() const { return Get(15); }
    int NewGamesPositioning2() const { return Get(21); }
    bool MoveNewGamesToBottom() const;
    int MoveBlockPuzzleUpAbValue() const { return Get(14); }
    int MoveBlockPuzzleUpAmount() const;  // places in the list of games
    int MoveTapMatchUpAbValue() const { return Get(30); }

    // --- touches ----------------------------------------------------------------------------------------
    int AvoidTapsWhenScrollingVelocityThresholdAbValue() const { return Get(10); }
    bool BeLenientInCancelingDueToScrollStart() const { return Get(11) != 0; }
    int HapticsEnabledAbValue() const { return Get(12); }
    void ApplyHapticSetting() const;
    bool HapticsEnabledByDefault() const { return Get(12) != 0 && Get(12) != 1; }
    bool UseKeyboardTapForLightFeedback() const { return Get(12) != -1 && Get(12) != 0 && Get(12) != 2; }

    // --- games ------------------------------------------------------------------------------------------
    int StatisticsFor2p() const { return Get(27); }
    bool Doing2pStats(bool gameKeepsThem) const;
    int NumberDropAutoFallDefaultAbValue() const { return Get(40); }
    bool ResetProgressEnabled() const { return Get(43) > 0; }
    int ScoreOverGameOver() const { return Get(48); }

    // --- tokens and ads ---------------------------------------------------------------------------------
    enum class TokenBehaviourType { AlwaysShowPopup = 0, OnlyOnceInSession = 1, Never = 5 };
    TokenBehaviourType TokenBehaviour() const;
    bool TokenShowPlusWhenZero() const { return Get(38) > 0; }
    bool TokenWaitTillRateMe() const { return Get(39) != 0; }
    bool UseBaseBannerHeight() const { return Get(36) == 1; }
    bool LoadAdsOnDevicesWithLessThan1500RAM() const { return Get(41) == 1; }
    bool InitializeAdsInParallel() const;
    bool NoQuitForBetweenLevelAds() const;
    int DisableBackAfterInBetweenLevelAds() const { return Get(20); }

    // --- the device; no class holds off Android ---------------------------------------------------------
    static bool DeviceIsHighEnd();
    static bool DeviceIsHighEndOrMid() { return DeviceIsHighEnd(); }
    static bool DeviceIsHighEndOrMidIncludingMidAndroid();
    static bool DeviceIsLowEndAndroid();
    // The version in "Android OS 13 / API-33" or in "iOS 17.2"; -1 for any other system.
    static int AndroidVersionIn(const std::string& os);
    static int GetIOSVersion(const std::string& os);

    // --- for developers and tests -----------------------------------------------------------------------
    void SetToastsMoreTransparentAbValue(int value) { set_.OverrideValue(7, value); }
    void SetAvoidTapsWhenScrollingVelocityThresholdAbValue(int value) { set_.OverrideValue(10, value); }
    void SetMoveBlockPuzzleUpAbValue(int value) { set_.OverrideValue(14, value); }
    void SetNewGamesPositioning(int value) { set_.OverrideValue(15, value); }
    void SetDisableBackAfterInBetweenLevelAds(int value) { set_.OverrideValue(20, value); }
    void SetNewGamesPositioning2(int value) { set_.OverrideValue(21, value); }
    void SetStatisticsFor2p(int value) { set_.OverrideValue(27, value); }
    void SetMoveTapMatchUpAbValue(int value) { set_.OverrideValue(30, value); }
    void SetNumberDropAutoFallDefaultAbValue(int value) { set_.OverrideValue(40, value); }
    void SetCountMiniGameSettingsHintCombinedAbVal(int value) { set_.OverrideValue(45, value); }
    void SetScoreOverGameOver(int value) { set_.OverrideValue(48, value); }
    void SetShowFavouriteToast(int value) { set_.OverrideValue(49, value); }
    void SetFavouriteToastDuration(int value) { set_.OverrideValue(50, value); }
    void SetBeLenientInCancelingDueToScrollStart(bool on) { set_.OverrideValue(11, on); }
    void SetFollowDarkModeSystemSetting(bool on) { set_.OverrideValue(26, on); }
    void SetUseBaseBannerHeight(bool on) { set_.OverrideValue(36, on); }
    void SetTokenShowPlusWhenZero(bool on) { set_.OverrideValue(38, on); }
    void SetTokenWaitTillRateMe(bool on) { set_.OverrideValue(39, on); }
    void SetLoadAdsOnDevicesWithLessThan1500RAM(bool on) { set_.OverrideValue(41, on); }
    void SetResetProgressEnabled(bool on) { set_.OverrideValue(43, on); }
    void SetHideToastsOnTouchDown(bool on) { set_.OverrideValue(25, on ? 3 : 0); }
    void SetInitializeAdsInParallel(bool on) { set_.OverrideValue(28, on ? 0 : 6); }
    void SetNoQuitForBetweenLevelAds(bool on) { set_.OverrideValue(29, on ? 0 : 6); }
    void SetShowTutorialFirstTime(bool on);
    void SetShowMiniGameSettingsHint(int value);
    void SetTokenBehaviour(TokenBehaviourType behaviour);
    void SetHapticsEnabledAbValue(int value);
    void SetUseKeyboardTapForLightFeedback(bool on)
    {
        SetHapticsEnabledAbValue(2 * HapticsEnabledByDefault() + on);
    }

private:
    int Get(int index) const { return set_.GetAbSetting(index); }
    int FirstSet(std::initializer_list<int> indices, int otherwise) const;

    AbSettings set_;
};

}  // namespace lumidor
