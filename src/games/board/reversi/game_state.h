// One game of reversi: whose move it is, the automatic pass, and the end.
#pragma once
#include <optional>

#include "games/board/reversi/squares.h"

namespace lumidor::reversi {

struct MoveInformation {
    ReversiPlayer player;
    Position position;
    std::vector<Position> OutflankedDiscs;
};

struct GameState {
    Squares Board = Squares::Opening();
    ReversiPlayer CurrentPlayer = ReversiPlayer::Black;  // None once neither side can move

    bool GameOver() const { return CurrentPlayer == ReversiPlayer::None; }
    ReversiPlayer FindWinner() const;  // who has more discs; None at a draw
    std::vector<Position> LegalMoves() const;

    // Nothing, and no change, when the square is not legal.
    std::optional<MoveInformation> MakeMove(Position pos);

    friend bool operator==(const GameState&, const GameState&) = default;

private:
    void ChangePlayer() { CurrentPlayer = Opponent(CurrentPlayer); }
    void PassTurn();
};

}  // namespace lumidor::reversi
