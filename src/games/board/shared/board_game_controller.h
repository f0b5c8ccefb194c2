// The base of the board games that are saved and restart in place: against the computer, or for two people.
#pragma once
#include "gameframework/controller/level_controller_ext.h"

namespace lumidor::board {

class BoardGameController : public LevelControllerExt {
public:
    void OnStart() override;
    bool CanRestart() override { return true; }

protected:
    std::string SlotKey(std::string_view game) const;  // "reversi_Hard", "reversi_2p"
    // Waits until the countdown is over and the player has answered any question, such as whether to resume.
    Routine ReadyCo();
};

// What the games of this family have in common in the menu and the top bar.
GameInfo TwoPlayerGameInfo();

}  // namespace lumidor::board
