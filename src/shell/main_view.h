// The main menu, and the shell's side of every game's life.
#pragma once
#include "gameframework/game_info.h"
#include "gameframework/game_menu.h"
#include "platform/scene/component.h"

namespace lumidor {

class MainView : public Component, public GameMenu {
public:
    static MainView& Build(SceneObject& scene);
    static MainView* Instance();

    void StartGame(const GameInfo& game);  // from the menu
    Routine StartGameCo(std::string id, bool wentHome, bool justShowedInGameInterstitial,
                        bool justShowedBetweenLevelAd);

    void Home() override;
    Routine PlayAgainCo(NextPlay next) override;
    Routine ReturnFromGameCo(bool triggerRateApp) override;
    Routine FadeInCoverCo() override;
    Routine FadeOutCoverCo() override;
    void ShowBaseCamera(bool show) override;
    void ShowHouseAd(int countdownSeconds, std::function<void()> onClosed) override;
    void OpenStatistics(const GameInfo& game, Difficulty difficulty, std::function<void()> onClosed) override;
    void ReportWord(const std::string& word, const std::string& gameId, const std::string& language,
                    std::function<void()> onReported) override;
    bool ShowingTokensPopup() const override { return false; }

    void OnCreate() override;

private:
    Ref<SceneObject> list_;
};

}  // namespace lumidor
