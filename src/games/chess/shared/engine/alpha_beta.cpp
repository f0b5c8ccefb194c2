/*
 * Finds a move by searching deeper step by step. IDASParallel starts with a full window and then
 * lets SearchAround try a narrow one around the last score. RootAlphaBetaTTParallel scores the
 * root's moves on several threads, and below it AlphaBetaTT and SearchMoves call each other until
 * Quiescence_Limited judges the leaves. At each half-move the score changes sign and the window is
 * negated and swapped. The transposition table is shared by the threads and kept from one search
 * to the next.
 */
#include "games/chess/shared/engine/alpha_beta.h"

#include <algorithm>
#include <thread>
#include <vector>

#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "foundation/time/timers.h"
#include "games/chess/shared/engine/evaluation.h"
#include "platform/base/jobs.h"

namespace lumidor::chess {
namespace {

constexpr int aspirationMargin = 30;

// Tries at most depthLeft captures in a row. The side to move may also decline them, so the
// standing evaluation is its lower limit.
int Quiescence_Limited(const Board& board, int alpha, int beta, int depthLeft)
{
    int stand = Evaluation2::EvaluateFromPerspectiveOf(board, board.sideToMove);
    if (depthLeft == 0) return stand;
    if (stand >= beta) return beta;
    alpha = std::max(alpha, stand);
    for (MoveCode move : board.GenerateCaptureMoves()) {
        Board next = board.After(move);
        // Capture moves may leave the mover's own king in check, so that is tested after the move.
        if (next.IsInCheck(board.sideToMove)) continue;
        int value = -Quiescence_Limited(next, -beta, -alpha, depthLeft - 1);
        if (value >= beta) return beta;
        alpha = std::max(alpha, value);
    }
    return alpha;
}

}  // namespace

// hardware_concurrency may return 0 if the number is unknown. Converted to int first, 0 - 2 is
// negative and the result is 2. Eight cores give 6.
AlphaBeta2::AlphaBeta2() : degreeOfParallelism_(std::max(int(std::thread::hardware_concurrency()) - 2, 2))
{
    Log::Info(Format("AlphaBeta2 using {0} processor cores.", degreeOfParallelism_));
}

SearchResult AlphaBeta2::IDASParallel(const Board& board, int handicap)
{
    Timer stopwatch;
    int depth = MinDepth;
    ScoredMove chosen = RootAlphaBetaTTParallel(board, depth, NegativeInfinity, PositiveInfinity, handicap);
    // Depth 3 is always searched, and depth 4 only if less than a second has passed. The clock is
    // read between depths, so a depth once begun is finished.
    do {
        chosen = SearchAround(chosen.score, board, ++depth, handicap);
    } while (depth < MaxDepth && stopwatch.Ms() < TimeLimitInMilliseconds);
    return {chosen, depth, stopwatch.Ms()};
}

ScoredMove AlphaBeta2::SearchAround(int expected, const Board& board, int depth, int handicap)
{
    // For an expected 50 the window is 20 to 80. A score on or outside an edge is only a bound, so
    // the same depth is searched again on that side, with the bound as the new edge.
    int alpha = expected - aspirationMargin, beta = expected + aspirationMargin;
    ScoredMove chosen = RootAlphaBetaTTParallel(board, depth, alpha, beta, handicap);
    if (chosen.score <= alpha)
        return RootAlphaBetaTTParallel(board, depth, NegativeInfinity, chosen.score, handicap);
    if (chosen.score >= beta)
        return RootAlphaBetaTTParallel(board, depth, chosen.score, PositiveInfinity, handicap);
    return chosen;
}

ScoredMove AlphaBeta2::RootAlphaBetaTTParallel(const Board& board, int depth, int alpha, int beta,
                                               int handicap)
{
    std::vector<ScoredMove> moves;
    for (MoveCode move : board.GenerateLegalMoves()) moves.push_back({move});
    // Mate or stalemate at the root. The choice at the end needs at least one move.
    if (moves.empty()) return {};

    // All get the same window: narrowing it would leave only the best move with a true score.
    auto search = [&](int i) {
        // Each task has its own killers and writes only its own score, so the table is all that
        // the threads share.
        Killers killers{};
        moves[i].score = -AlphaBetaTT(board.After(moves[i].move), -beta, -alpha, depth - 1, killers, 0);
    };
    Jobs::ForEach(int(moves.size()), search, degreeOfParallelism_);
    std::ranges::stable_sort(moves, std::greater(), &ScoredMove::score);
    // With 30 moves, a handicap of 0 takes index 0, 128 takes 15 and 255 takes 29, the last. The
    // clamp keeps the index inside the list.
    return moves[std::clamp(handicap, 0, 255) * moves.size() >> 8];
}

int AlphaBeta2::AlphaBetaTT(const Board& board, int alpha, int beta, int depthLeft, Killers& killers,
                            int level)
{
    auto known = transpositionTable_.Retrieve(board.ZobristHash);
    // An entry counts only if it was searched at least as deep as needed now. A bound narrows the
    // window, and settles the position if nothing is left of it.
    if (known.IsValid() && known.GetDepthSearched() >= depthLeft) {
        if (known.GetEntryType() == EntryTypeExactValue) return known.GetScore();
        if (known.GetEntryType() == EntryTypeLowerBound) alpha = std::max(alpha, known.GetScore());
        if (known.GetEntryType() == EntryTypeUpperBound) beta = std::min(beta, known.GetScore());
        if (alpha >= beta) return known.GetScore();
    }

    // One more capture at the even levels, so that every line ends with the opponent's move.
    ScoredMove best = depthLeft == 0
                          ? ScoredMove{InvalidMove, Quiescence_Limited(board, alpha, beta, (level + 1) % 2)}
                          : SearchMoves(board, alpha, beta, depthLeft, killers, level);
    // A best score that does not exceed alpha is only an upper limit, as the replies were cut off
    // early. One that reaches beta is a lower limit, as the remaining moves were not tried.
    EntryType type = best.score <= alpha  ? EntryTypeUpperBound
                     : best.score >= beta ? EntryTypeLowerBound
                                          : EntryTypeExactValue;
    // Leaves are stored too, with depth 0 and no move, so they serve only other leaves.
    transpositionTable_.Add(
        {board.ZobristHash, TranspositionTableEntry::ComposeData(best.score, best.move, depthLeft, type)});
    return best.score;
}

ScoredMove AlphaBeta2::SearchMoves(const Board& board, int alpha, int beta, int depthLeft, Killers& killers,
                                   int level)
{
    MoveCodes moves = board.GenerateMoves();
    // The move that last caused a cutoff at this level is tried first, if it exists here, since an
    // early cutoff saves the rest.
    if (auto* killer = std::ranges::find(moves, killers[level]); killer != moves.end())
        std::swap(*killer, moves[0]);
    // Killers of the next level came from another parent's replies. Up to MaxDepth this index
    // reaches 3, within the five entries.
    killers[level + 1] = InvalidMove;

    // Kept if no move is legal and the king is in check: mate at level 1 scores -99'999'999, at
    // level 3 -99'999'997.
    ScoredMove best{InvalidMove, NegativeInfinity + level};  // being mated later scores higher
    bool canMove = false;
    for (MoveCode move : moves) {
        Board next = board.After(move);
        if (next.IsInCheck(board.sideToMove)) continue;
        canMove = true;
        int value = -AlphaBetaTT(next, -beta, -alpha, depthLeft - 1, killers, level + 1);
        if (value > best.score) best = {move, value};
        alpha = std::max(alpha, best.score);
        if (best.score >= beta) {
            killers[level] = move;
            break;
        }
    }
    // Without a legal move and without check it is stalemate.
    if (!canMove && !board.IsInCheck(board.sideToMove)) best.score = DrawScore;
    return best;
}

}  // namespace lumidor::chess
