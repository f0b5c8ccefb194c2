// Plays four in a row: a person against the computer, or two people on one device.
#pragma once
#include "games/board/four_in_a_row/board_view.h"
#include "games/board/four_in_a_row/saved_game.h"
#include "games/board/shared/board_game_controller.h"

namespace lumidor::four_in_a_row {

// A position for developers to try things out in.
struct Connect4TestData {
    Connect4LoadedData connect4LoadedData;
};

class ControllerConnect4 : public board::BoardGameController {
public:
    // Set by the scene.
    Ref<BoardView> boardView;
    float waitAfterPinHitsTheBottom = 1;  // seconds

    // A finger on the board, in the board's pixels; none when it is gone.
    void OnHold(std::optional<Vec2> finger);
    void PinRelease(Vec2 finger);
    void OnTestLevelChanged(const Connect4TestData& testData);

    void OnStart() override;
    void Restart() override { StartFreshGame(); }
    void TurnTimerCompleted() override;
    bool GameHasDoneSomething() override { return game_.board.NumDiscs() > 0; }
    std::string DescribeState() override;

private:
    bool TakesInput() const { return inputEnabled_ && canTap(); }

    void SetInputEnabled(bool enabled, float delay = 0);
    void PlaceControls();
    void StartFreshGame();
    Routine RestoreGameState(bool fromTestScenario);
    Routine CheckForFirstAction();
    void BeginTurn(float secondsOfThought);
    void ChangeCameraColorAndShowTurnAnimation(Player turn);
    void PerformBotPlay(float secondsOfThought);
    void PlayColumnPlayer(int column);
    void PlayColumnAi(int column);
    Connect4Pin& PlayTurn(int column);
    void NoteIfGameEnds();
    Routine SetInputActiveAfterPinHitBottom(Ref<Connect4Pin> pin);
    Connect4Pin& DropCoing(Player player, int column);
    Routine EndGame();

    Connect4LoadedData game_;
    bool inputEnabled_ = false;
    std::optional<Vec2> finger_;  // held over the board
    std::optional<int> lastHighlightedCol_;
};

}  // namespace lumidor::four_in_a_row
