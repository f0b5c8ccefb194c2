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
};

}  // namespace lumidor
