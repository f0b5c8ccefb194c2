// How good a position looks to the bitboard engine: material, and a bonus for where each piece stands.
//
// Only a side's own pieces earn a bonus, so White's score is in general not the negative of Black's.
#pragma once
#include "games/chess/shared/engine/board.h"

namespace lumidor::chess::Evaluation2 {

constexpr int PawnValue = 100, KnightValue = 320, BishopValue = 330, RookValue = 500, QueenValue = 900;
constexpr int KingValue = 20000;

constexpr int ValueOf(Kind kind)
{
    constexpr int values[] = {0, KingValue, QueenValue, RookValue, BishopValue, KnightValue, PawnValue};
    return values[kind];
}

int EvaluateFromPerspectiveOf(const Board& board, int side);
inline int EvaluateForWhite(const Board& board)
{
    return EvaluateFromPerspectiveOf(board, White);
}
inline int EvaluateForBlack(const Board& board)
{
    return EvaluateFromPerspectiveOf(board, Black);
}

// The two parts of that score.
int MaterialBalance(const Board& board, int side);
int PlacementBonus(const Board& board, int side);

}  // namespace lumidor::chess::Evaluation2
