// Plays reversi: a person against the computer, or two people on one device. The starting side plays Black.
#pragma once
#include "games/board/reversi/board_view.h"
#include "games/board/reversi/computer_player.h"
#include "games/board/reversi/saved_game.h"
#include "games/board/shared/board_game_controller.h"
#include "platform/draw/text.h"

namespace lumidor::reversi {

// Keeps two names for each side: ReversiPlayer is the disc colour the rules use, Player the seat
// the host knows. PlayerOf translates, and calls to the host need the seat.
class ControllerReversi : public board::BoardGameController {
public:
    // Set by the scene.
    Ref<BoardView> boardGrid;
    Ref<Text> debugInfoText;

    void OnBoardClicked(Position pos);

    void OnStart() override;
    // Skips the load and the one-time setup of OnStart, so the listing with KeepSaved stays in
    // force.
    void Restart() override { GameInit(false); }
    std::string DescribeState() override;

private:
    GameState& Game() { return state_.game; }
    Player PlayerOf(ReversiPlayer color) const;

    void GameInit(bool hasLoadedState);
    void InitNewGame();
    void InitLoadedGame();
    void SetUpBot();
    void AddStartDiscs();
    void ShowWhoPlaysWhat();
    void SetScore();
    Routine StartGame(float secondsOfThought);
    Routine ShowFirstTurnCo();
    // The default of 0 serves turns in mid-game, when the animation has already given the player a
    // pause.
    void BeginTurn(float secondsOfThought = 0);
    void SetCurrentPlayer(ReversiPlayer color) { ShowTurn(PlayerOf(color)); }
    void BotMove(float secondsOfThought);
    Routine OnMoveMade(MoveInformation move);
    Routine ShowMove(MoveInformation move);
    Routine ShowTurnOutcome(ReversiPlayer mover);
    Routine ShowTurnSkipped();
    void ShowGameOver(ReversiPlayer winner);

    // What is saved: the game, who started and the bot's colour.
    LoadedGameState state_;
    Strength strength_;
    // True only while a person's move is awaited; a move, a restart or a load clears it.
    bool canMove_ = false;
    SmartToast& mustTapHighlightedSquareToast_ = CreateSmartToast(
        "mustTapHighlighted", "Tap on one of the highlighted empty squares to place a piece!", 8,
        {.yOffset = -210});
};

}  // namespace lumidor::reversi
