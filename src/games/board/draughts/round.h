// One game of draughts: turns, capture chains and the end, with what undo and a claim of a draw need.
#pragma once
#include "collections/deque.h"
#include "games/board/draughts/position.h"

namespace lumidor::draughts {

struct MoveResult {
    Move move;
    bool promoted = false;
    bool chainGoesOn = false;  // otherwise the turn has passed, or the game is over
};

class Round {
public:
    explicit Round(bool takesForced = true) : Round(Position{.board = Board::BuildNewGameBoard(takesForced)})
    {}
    explicit Round(Position start);
    // A saved game goes on, with its undos and repetitions. Throws when their text is damaged.
    static Round Restored(Position position, const std::string& history);
    std::string SerializeStateHistory() const;

    const Position& Now() const { return position_; }
    std::optional<Player> Winner() const { return winner_; }

    MoveResult MovePiece(Move move);  // a legal one
    void EndTurn();                   // also stops a chain where captures are not compulsory

    bool ShouldOfferDraw(int drawMovesThreshold) const;

    bool NoMovesToUndo() const;
    // In RED's turn: back to the start of RED's turn before, or in a chain to the start of this one.
    void Undo();

private:
    void DeserializeStateHistory(const std::string& text);
    void BeginTurn();

    Position position_;
    std::optional<Player> winner_;
    Deque<std::uint64_t> stateHistory_;    // the board's hash at the start of each turn
    Deque<std::string> prevStateForUndo_;  // the position at the start of each of RED's turns
};

}  // namespace lumidor::draughts
