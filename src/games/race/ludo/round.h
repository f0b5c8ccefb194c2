// A game in progress: the board, whose turn it is and how far that turn has come.
#pragma once
#include "games/race/ludo/board.h"

namespace lumidor::ludo {

LUMIDOR_ENUM(TurnStage, PlayersTurn, PlayerRolledAwaitingChoosePiece, PlayerMoving);

struct Round {
    static constexpr int noRoll = -1;

    Board board;
    Player currentPlayer = Player::RED;
    TurnStage stage = TurnStage::PlayersTurn;
    int lastDiceRoll = noRoll;
    int sequenceOf6 = 0;                      // in this turn
    std::optional<Piece> currentMovingPiece;  // on its old square until MovePiece
    int turnNumber = 0;                       // RED's rolls against the computer
    // Rolls in a row without a six, while the side had no piece on its way.
    int turnsWithout6Red = 0, turnsWithout6Blue = 0;

    friend bool operator==(const Round&, const Round&) = default;
    int& TurnsWithout6() { return currentPlayer == Player::RED ? turnsWithout6Red : turnsWithout6Blue; }
    int TurnsWithout6() const { return currentPlayer == Player::RED ? turnsWithout6Red : turnsWithout6Blue; }
    std::vector<Piece> Movable() const { return board.Movable(currentPlayer, lastDiceRoll); }
    bool IsThirdSix() const { return sequenceOf6 >= 3; }  // it is not played
    bool HasWon(Player player, bool requireFourToEndToWin) const;
    bool HasBegun() const;  // a piece has left its yard, or a roll is being played
    Square currentMovingPieceStartSlot() const;

    void NoteRoll(int value);
    void NotePieceSelected(std::optional<Piece> piece);
    // Moves the selected piece, and tells whether the side rolls again: after a capture or a six.
    bool MovePiece();
    void ChangeTurn();

    // For logs.
    std::string CurrentTurnState() const;
    std::string CurrentTurnStateExt() const;  // with all pieces
};

}  // namespace lumidor::ludo
