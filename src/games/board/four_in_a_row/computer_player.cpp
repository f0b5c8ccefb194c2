/*
 * Chooses BLUE's column by trying each free one and scoring the position after it with an
 * alpha-beta search. The search drops discs on one board and takes each back before the next, so
 * the discs are as before when it returns. PlayMinMaxAi then draws at random among the columns
 * with the best score or, with some probability, among the next best.
 */
#include "games/board/four_in_a_row/computer_player.h"

#include "collections/list_extensions.h"
#include "foundation/random_pick.h"

namespace lumidor::four_in_a_row {
namespace {

constexpr int deepest = 7, beyondAnyScore = 100;
constexpr int middleFirst[] = {3, 2, 4, 1, 5, 0, 6};  // cuts off earliest

// Exact between alpha and beta.
int Search(Connect4Board& board, int depth, bool maximizing, int alpha, int beta)
{
    // A win reached here would be worth 0 as well, so it needs no check.
    if (depth < 1) return 0;
    if (auto winner = board.Winner()) return winner == Player::BLUE ? depth : -depth;
    if (board.IsFull()) return 0;

    // Not an infinite start: if every column leads BLUE to -4, best stays at -1.
    int best = maximizing ? -1 : 1;
    for (int column : middleFirst) {
        if (maximizing)
            alpha = std::max(alpha, best);
        else
            beta = std::min(beta, best);
        if (alpha >= beta) break;
        if (!board.DropCoin(maximizing ? Player::BLUE : Player::RED, column)) continue;
        int value = Search(board, depth - 1, !maximizing, alpha, beta);
        board.RemoveTopCoin(column);
        best = maximizing ? std::max(best, value) : std::min(best, value);
    }
    return best;
}

struct ScoredColumn {
    int column, score;
};

// Takes those with the highest score out of the list.
std::vector<int> TakeBest(std::vector<ScoredColumn>& moves)
{
    int maxScore = MaxElement(moves, &ScoredColumn::score).score;
    std::vector<int> best;
    for (auto [column, score] : moves)
        if (score == maxScore) best.push_back(column);
    std::erase_if(moves, [maxScore](auto move) { return move.score == maxScore; });
    return best;
}

}  // namespace

Strength Strength::Of(Difficulty difficulty, float high, const Variants& variants)
{
    // Cut down to whole plies: a high of 0.5 gives 3, and 1 gives 7.
    return {.depth = int(deepest * high),
            .shallowerProbability = variants.ShallowerProbability(difficulty),
            .nextBestProbability = variants.NextBestProbability(difficulty)};
}

int Ai::MinMax(int depth, Connect4Board board, bool maximizingPlayer)
{
    return Search(board, depth, maximizingPlayer, -beyondAnyScore, beyondAnyScore);
}

std::optional<int> PlayMinMaxAi(Connect4Board board, const Strength& strength, Random& random)
{
    if (board.CheckGameEnd()) return {};
    // The comparison counts as 1 when it holds, which takes off one ply.
    int depth = strength.depth - (random.Value() < strength.shallowerProbability);
    std::vector<ScoredColumn> moves;
    for (int column = 0; column < Connect4Board::Columns; ++column) {
        if (!board.DropCoin(Player::BLUE, column)) continue;
        // Each column is searched with the full window, so equal scores are true ties.
        moves.push_back({column, Ai::MinMax(depth, board, false)});
        board.RemoveTopCoin(column);
    }
    auto best = TakeBest(moves);
    // The first call has taken out the best columns; if all were tied, nothing is left and they
    // stay.
    if (random.Value() < strength.nextBestProbability && !moves.empty()) best = TakeBest(moves);
    return GetRandomElement(best, random);
}

}  // namespace lumidor::four_in_a_row
