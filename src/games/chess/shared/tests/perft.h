// Counts the move sequences of a given length with each engine, for comparing with published counts.
#pragma once
#include "games/chess/shared/engine/board.h"
#include "games/chess/shared/second_engine/board.h"

namespace lumidor::chess {

inline std::int64_t Perft(const Board& board, int depth)
{
    std::int64_t count = 0;
    for (MoveCode move : board.GenerateMoves()) {
        Board next = board.After(move);
        if (!next.IsInCheck(board.sideToMove)) count += depth == 1 ? 1 : Perft(next, depth - 1);
    }
    return count;
}

inline std::int64_t Perft(const second::Board& board, int depth)
{
    std::int64_t count = 0;
    board.CollectMoves([&](second::Move move) {
        second::Board next(board, move);
        if (!next.IsChecked(board.SideToMove())) count += depth == 1 ? 1 : Perft(next, depth - 1);
    });
    return count;
}

}  // namespace lumidor::chess
