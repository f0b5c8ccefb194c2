// The main menu, and the shell's side of every game's life cycle: what comes between two games, and after the
// last.
#pragma once
#include "gameframework/host/game_menu.h"
#include "platform/scene/component.h"

namespace lumidor {

class MainView : public Component, public GameMenu {
public:
    static MainView& Build(SceneObject& scene);
    static MainView* Instance();

    bool useCombinedModeAndDifficultyPopup = true;  // for games for two

    void StartGame(const GameInfo& game);  // from the menu
    void StartMusic(float fadeTime);       // if the player wants any
    void StopMusic(float fadeTime);

    void OpenSettings();
    void ShowToastPopup(const std::string& text);
    Difficulty GetDefaultDifficultySetting() const;  // of a game for which none was chosen yet

    void Home() override;
    void GoHome();  // also fades the cover out
    Routine PlayAgainCo(NextPlay next) override;
    Routine ReturnFromGameCo(bool triggerRateApp) override;
    Routine FadeInCoverCo() override;
    Routine FadeOutCoverCo() override;
    void ShowBaseCamera(bool show) override;
    void ShowHouseAd(int countdownSeconds, RewardedAdReason reward, std::function<void()> onClosed) override;
    void OpenStatistics(const GameInfo& game, Difficulty difficulty, std::function<void()> onClosed) override;
    void ReportWord(const std::string& word, const std::string& gameId, const std::string& language,
                    std::function<void()> onReported) override;
    bool ShowingTokensPopup() const override;

    // Seconds until the next full-screen ad may come, between games or within one.
    double SecondsUntilNextAd(bool inGame) const;

    void OnCreate() override;
    void Initialize();  // once, when the menu's scene is loaded

private:
    Routine StartGameCo(std::string id, bool wentHome, bool justShowedInGameInterstitial,
                        bool justShowedBetweenLevelAd);
    Routine ShowAdRoutine(std::function<Routine()> doTeardown, bool inGame);
    Routine ShowAdBreakCo();
    Routine ShowRateAppPopup();
    bool CheckIfWantToRateApp(bool triggerRateApp) const;

    bool playingMusic_ = false;
    double adLastShownAt_ = 0;  // wall time; the start of the app at first
    bool shownAnyAd_ = false;
};

}  // namespace lumidor
