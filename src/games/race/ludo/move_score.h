// How good a move of BLUE is, to the computer.
#pragma once
#include "games/race/ludo/round.h"

namespace lumidor::ludo {

struct MoveInf {
    Piece piece;
    float value = 0;
    bool isWinning = false;  // it ends on the final square
    bool isTaking = false;

    std::string ToString(const Board& board) const;  // for logs
};

// The piece must be able to move by that roll.
MoveInf ScoreMove(const Round& round, Piece piece, int roll, bool requireFourToEndToWin);

}  // namespace lumidor::ludo
