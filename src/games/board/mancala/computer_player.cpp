/*
 * Plays out every line of moves to a fixed depth on copies of the board and ranks BLUE's moves by
 * the store lead that each leads to. ChoosePit runs MiniMax, which scores each first move with
 * Search, and then turns a random number into a place in that ranking through the curve of the
 * difficulty.
 */
#include "games/board/mancala/computer_player.h"

#include <algorithm>
#include <limits>

#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "foundation/time/timers.h"
#include "platform/motion/curve.h"

namespace lumidor::mancala {
namespace {

// From a random number to a place in the ranking: 0 is the worst move, 1 the best.
const Curve easyCurve = Curve::Linear(0, 0.25f, 1, 0.9f);
// With six moves, easy runs from rank int(1.5) = 1 up to 5, medium starts at int(3.6) = 3, and
// hard at int(5.4) = 5, the best.
const Curve mediumCurve = Curve::Linear(0, 0.6f, 1, 1);
const Curve hardCurve = Curve::Linear(0, 0.9f, 1, 1);

const Curve& CurveOf(Difficulty difficulty)
{
    if (difficulty == Difficulty::Easy) return easyCurve;
    return difficulty == Difficulty::Medium ? mediumCurve : hardCurve;
}

void ReportSearchTime(std::int64_t ms)
{
    Log::Info(Format("Mancala generation took {0} ms", ms));
    if (ms > 1000) Log::Error(Format("Mancala generation took more than {0} seconds!", ms / 1000));
}

}  // namespace

int Bot::Score(const Board& board)
{
    return board.ScoreOf(Player::BLUE) - board.ScoreOf(Player::RED);
}

int Bot::Search(const Board& board, int depth)
{
    ++recursiveCalls_;
    if (depth == 0 || board.IsGameOver()) return Score(board);

    // The side comes from the board and not from the depth, since an extra turn lets the same side
    // move twice in a row.
    bool maximizing = board.currentPlayer == Player::BLUE;
    int best = maximizing ? std::numeric_limits<int>::min() : std::numeric_limits<int>::max();
    for (int pit = 0; pit < numHoles; ++pit) {  // not GetMoves, which would allocate at every node
        if (!board.CanPlay(pit)) continue;
        Board next = board;
        next.Move(pit);
        int value = Search(next, depth - 1);
        best = maximizing ? std::max(best, value) : std::min(best, value);
    }
    return best;
}

std::vector<Bot::RankedMove> Bot::MiniMax(Board board, int maxDepth)
{
    // The depth must be at least 1: Search gets one less and stops at exactly 0.
    board.currentPlayer = Player::BLUE;
    Bot bot;
    std::vector<RankedMove> moves;
    for (int pit : board.GetMoves()) {
        Board next = board;
        next.Move(pit);
        moves.push_back({pit, bot.Search(next, maxDepth - 1), next.currentPlayer == Player::BLUE});
    }
    Log::Info(Format("Number of recursive calls: {0}", bot.recursiveCalls_));
    std::ranges::stable_sort(moves, {},
                             [](auto& move) { return std::pair(move.score, move.givesExtraTurn); });
    return moves;
}

std::vector<int> Bot::MiniMaxIndexes(const Board& board)
{
    std::vector<int> pits;
    for (auto& move : MiniMax(board, 5)) pits.push_back(move.pit);
    return pits;
}

int Bot::ChoosePit(const Board& board, Difficulty difficulty, Random& random)
{
    Timer timer;
    auto moves = MiniMax(board, usualDepth);
    ReportSearchTime(timer.Ms());
    int count = int(moves.size()), rank = int(CurveOf(difficulty).At(random.Value()) * count);
    // A curve value of 1 gives rank == count, one past the end, hence the min. BLUE must have a
    // move, as at() throws on an empty list.
    return moves.at(std::min(rank, count - 1)).pit;
}

}  // namespace lumidor::mancala
