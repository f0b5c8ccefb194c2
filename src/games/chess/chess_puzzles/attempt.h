// The moves made on a puzzle's board: along the solution, and after the puzzle also beside it and back again.
#pragma once
#include "games/chess/chess_puzzles/puzzle.h"
#include "games/chess/shared/engine/board.h"

namespace lumidor::chess_puzzles {

class Attempt {
public:
    Attempt() = default;
    explicit Attempt(const PuzzleCompact& puzzle)
        : solution_(puzzle.Moves()), boardStates_{chess::Board(puzzle.Fen())}
    {}

    const chess::Board& Position() const { return boardStates_.back(); }
    int PlayerSide() const { return -boardStates_[0].sideToMove; }
    int MoveN() const { return int(played_.size()); }
    PuzzleMove LastMove() const { return played_.back(); }

    // None at the solution's end, and while the moves differ from it.
    std::optional<PuzzleMove> NextMove() const;
    bool IsCorrect(PuzzleMove move) const;  // the solution's move, or any mate

    void Play(PuzzleMove move);                       // a legal one
    bool CanTakeBack() const { return MoveN() > 1; }  // the opponent's first move stays
    void TakeBack();

private:
    chess::Board After(PuzzleMove move) const
    {
        return Position().After(Position().EncodeMove(move.from, move.to));
    }

    std::vector<PuzzleMove> solution_, played_;
    std::vector<chess::Board> boardStates_ = {chess::Board()};  // at the start, and after each move
};

}  // namespace lumidor::chess_puzzles
