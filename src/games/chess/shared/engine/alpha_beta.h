// The search of the bitboard engine: two to four half-moves deep, the root's moves in parallel.
//
// Every move at the root gets a score, so that a handicap can pick a weaker one from the sorted list. Scores
// are those of the side to move.
#pragma once
#include "games/chess/shared/engine/board.h"
#include "games/chess/shared/engine/transposition_table.h"

namespace lumidor::chess {

constexpr int NegativeInfinity = -100'000'000, PositiveInfinity = 100'000'000, DrawScore = 0;

struct ScoredMove {
    MoveCode move = InvalidMove;
    int score = NegativeInfinity;
};

struct SearchResult : ScoredMove {
    int depth = 0;
    std::int64_t elapsedMs = 0;
};

// Searches may overlap: one that a restart has dropped can still be running when the next begins.
class AlphaBeta2 {
public:
    static constexpr int MinDepth = 2, MaxDepth = 4, TimeLimitInMilliseconds = 1000;

    AlphaBeta2();
    void WarmUp() const { transpositionTable_.Populate(); }

    // Iterative deepening with aspiration windows. The handicap runs from 0, the best move, to 255, the
    // worst.
    SearchResult IDASParallel(const Board& board, int handicap);
    // Without a legal move the score is NegativeInfinity.
    ScoredMove RootAlphaBetaTTParallel(const Board& board, int depth, int alpha, int beta, int handicap);

private:
    using Killers = std::array<MoveCode, MaxDepth + 1>;  // by level

    ScoredMove SearchAround(int expected, const Board& board, int depth, int handicap);
    int AlphaBetaTT(const Board& board, int alpha, int beta, int depthLeft, Killers& killers, int level);
    ScoredMove SearchMoves(const Board& board, int alpha, int beta, int depthLeft, Killers& killers,
                           int level);

    int degreeOfParallelism_;
    TranspositionTable transpositionTable_;  // never cleared
};

}  // namespace lumidor::chess
