// Plays reversi: a person against the computer, or two people on one device. Who begins plays Black.
#pragma once
#include "games/board/reversi/board_view.h"
#include "games/board/reversi/saved_game.h"
#include "games/board/shared/board_game_controller.h"

namespace lumidor::reversi {

class ControllerReversi : public board::BoardGameController {
public:
    Ref<BoardView> boardGrid;  // set by the scene

    void OnBoardClicked(Position pos);

    void OnStart() override;
    void Restart() override { GameInit(false); }
    bool CanRestartRightNow() override { return !Game().GameOver(); }
    std::string DescribeState() override;

private:
    GameState& Game() { return state_.game; }
    Player PlayerOf(ReversiPlayer color) const;

    void GameInit(bool hasLoadedState);
    void InitNewGame();
    void InitLoadedGame();
    void AddStartDiscs();
    void SetScore();
    Routine StartGame(float secondsOfThought);
    void BeginTurn(float secondsOfThought = 0);
    void BotMove(float secondsOfThought);
    Routine OnMoveMade(MoveInformation move);
    Routine ShowMove(MoveInformation move);
    void ShowTurnOutcome();
    void ShowGameOver(ReversiPlayer winner);

    LoadedGameState state_;
    bool canMove_ = false;
    SmartToast& mustTapHighlightedSquareToast_ = CreateSmartToast(
        "mustTapHighlighted", "Tap on one of the highlighted empty squares to place a piece!", 8,
        {.yOffset = -210});
};

}  // namespace lumidor::reversi
