// How a game for two is played: against the computer or with a friend beside you.
#pragma once
#include "shell/menu/difficulty_popup.h"

namespace lumidor {

// The difficulty popup with one more way to play.
class GameModeAndDifficultyPopupView : public GameDifficultyPopupView {
public:
    GameModeAndDifficultyPopupView();
    void OnPlayButtonClicked() override;
    void OnPlayVsFriendButtonClicked();

private:
    bool CloseAlwaysGoesHome() const override { return true; }
};

// Only the two ways; against the computer leads on to the difficulty popup. For a menu without the combined
// one.
class GameModePopupView : public MenuScreenPopupView {
public:
    GameModePopupView();
    void UpdateGameInfo(const GameInfo& gameInfo);  // before it opens
    void OnPlayVsComputerClicked();
    void OnPlayVsFriendButtonClicked();
    void ClosePressed() override;

private:
    const GameInfo* gameInfo_ = nullptr;
    Ref<GameHead> head_;
    bool startingGame_ = false;
};

}  // namespace lumidor
