// The board on which the computer players search, and its two evaluation functions.
#pragma once
#include "games/board/reversi/squares.h"

namespace lumidor::reversi {

enum class GamePhase { Opening, Middle, Ending, Finishing };

// Small enough to be copied at every node. It has no passing: after a move it is always the other side's
// turn.
struct AIGameState {
    Squares Board;
    ReversiPlayer CurrentPlayer = ReversiPlayer::Black;  // whose disc MakeBotMove places

    std::vector<Position> GetValidMoves(ReversiPlayer player) const { return Board.FindLegalMoves(player); }
    bool IsGameOver() const;
    [[nodiscard]] AIGameState MakeBotMove(Position pos) const;  // legal or not

    // Corners, discs that close a run, and discs next to an empty square.
    int SimpleEvaluateScore(ReversiPlayer player) const;
    // Squares, mobility, edges, stability and parity, weighted by the phase of the game.
    int EvaluateScore(ReversiPlayer player) const;
    GamePhase CurrentGamePhase() const;
};

// What a square is worth regardless of the position, for the players that don't search.
int BoardPositionScore(Position pos);

}  // namespace lumidor::reversi
