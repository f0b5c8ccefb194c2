// A position of draughts, and its bit-packed text, which serves for saved games and undo snapshots.
#pragma once
#include "games/board/draughts/board.h"

namespace lumidor::draughts {

struct Position {
    Board board;
    Player turno = Player::RED;  // the side to move
    int turnNumber = 1;
    std::optional<Vec2i> chainPiece;  // has just captured, and can capture again
    int movesSinceCapturedOrMovedNonKing = 0;

    // The pieces that may move now, and where one of them may go.
    std::vector<Vec2i> PiecesEligibleToMove() const;
    bool CanPieceBeMoved(Vec2i piece) const;
    std::vector<Vec2i> Targets(Vec2i piece) const;

    friend bool operator==(const Position&, const Position&) = default;
};

std::string SerializeState(const Position& position);
// Throws when the text is damaged, or holds a position from which no game could go on.
Position DeserializeState(const std::string& text, bool takesForced);

}  // namespace lumidor::draughts
