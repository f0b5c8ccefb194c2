// Plays four in a row: a person against the computer, or two people on one device.
#pragma once
#include "games/board/four_in_a_row/board_view.h"
#include "games/board/four_in_a_row/saved_game.h"
#include "games/board/shared/board_game_controller.h"

namespace lumidor::four_in_a_row {

class ControllerConnect4 : public board::BoardGameController {
public:
    Ref<BoardView> boardView;  // set by the scene

    // A finger on the board, in the board's pixels; none when it is gone.
    void OnHold(std::optional<Vec2> finger);
    void PinRelease(Vec2 finger);

    void OnStart() override;
    void Restart() override { StartFreshGame(); }
    void TurnTimerCompleted() override;
    bool CanRestartRightNow() override { return !game_.board.CheckGameEnd(); }
    bool GameHasDoneSomething() override { return game_.board.NumDiscs() > 0; }
    std::string DescribeState() override;

private:
    bool TakesInput() const { return inputEnabled_ && canTap(); }

    void StartFreshGame();
    Routine RestoreGameState();
    Routine CheckForFirstAction();
    void BeginTurn(float secondsOfThought);
    void ChangeCameraColorAndShowTurnAnimation(Player turn);
    void PerformBotPlay(float secondsOfThought);
    Routine PlayTurn(int column);
    Connect4Pin& DropPin(Player player, int column);
    Routine EndGame();

    Connect4LoadedData game_;
    bool inputEnabled_ = false;
    std::optional<int> lastHighlightedCol_;
};

}  // namespace lumidor::four_in_a_row
