// A tactical search for the puzzle maker: deeper and more careful than the computer players of the game.
//
// Scores are in hundredths of a pawn, for the side to move. The same calls in the same order give the same
// answers.
#pragma once
#include <vector>

#include "games/chess/shared/engine/alpha_beta.h"

namespace lumidor::chess_puzzles {

using namespace chess;

constexpr int mateScore = 30'000;  // less the half-moves until the mate

// In how many of its own moves the side to move mates with that score; 0 when the score is no mate.
constexpr int MateDistance(int score)
{
    return score > mateScore - 200 ? (mateScore - score + 1) / 2 : 0;
}

// Exact, by trying every move.
bool MatesWithin(const Board& board, MoveCode move, int moves);
// What the side to move gains when both sides go on capturing on the move's target for as long as it pays.
int ExchangeGain(const Board& board, MoveCode move);

class Analyser {
public:
    // Depth 0 follows captures only.
    int Score(const Board& board, int depth);
    ScoredMove Best(const Board& board, int depth);
    bool Reaches(const Board& board, int score, int depth);
    bool AnotherMoveReaches(const Board& board, MoveCode except, int score, int depth);

private:
    struct Entry {
        std::uint64_t hash = 0;
        std::int16_t score = 0;
        MoveCode move = InvalidMove;
        std::int8_t depth = 0, type = 0;
    };
    static constexpr int maxPly = 64;

    int Search(const Board& board, int alpha, int beta, int depth, int ply);
    ScoredMove SearchMoves(const Board& board, MoveCode first, int alpha, int beta, int depth, int ply);
    int SearchCaptures(const Board& board, int alpha, int beta, int ply);
    bool CanPass(const Board& board, int beta, int depth, int ply);
    int Priority(const Board& board, MoveCode move, int ply) const;

    std::vector<Entry> table_ = std::vector<Entry>(1 << 17);
    std::array<MoveCode, maxPly> killers_{};
    std::array<std::array<int, 64>, 13> history_{};  // of cut-offs, by piece and target
    MoveCode bestAtRoot_ = InvalidMove;
};

}  // namespace lumidor::chess_puzzles
