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
    if (depth < 1) return 0;
    if (auto winner = board.Winner()) return winner == Player::BLUE ? depth : -depth;
    if (board.IsFull()) return 0;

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

Strength Strength::Of(Difficulty difficulty, float high, const board::AbValues& variants)
{
    constexpr float nextBest[] = {0, 0.04f, 0.08f, 0.12f, 0.16f, 0.2f, 0.24f, 0.28f, 0.32f};
    constexpr float shallower[] = {0, 0.2f, 0.4f, 0.6f, 0.8f, 1};
    constexpr float easyShallower[] = {0.05f, 0.1f, 0.15f, 0.2f, 0.2f, 0.2f, 0.25f, 0.3f, 0.35f};
    auto pick = [&](int index, auto& table) {
        return variants.Pick(index, table, "Unexpected ab-value for setting {1}").value_or(0);
    };

    Strength strength{.depth = int(deepest * high)};
    if (difficulty == Difficulty::Medium) strength.shallowerProbability = pick(MediumShallower, shallower);
    if (difficulty == Difficulty::Easy) {
        strength.nextBestProbability = pick(EasyNextBest, nextBest);
        strength.shallowerProbability = variants[EasyShallower] == variants.unset
                                            ? pick(OldEasyShallower, shallower)
                                            : variants.Pick(EasyShallower, easyShallower).value_or(0);
    }
    return strength;
}

int Ai::MinMax(int depth, Connect4Board board, bool maximizingPlayer)
{
    return Search(board, depth, maximizingPlayer, -beyondAnyScore, beyondAnyScore);
}

std::optional<int> PlayMinMaxAi(Connect4Board board, const Strength& strength, Random& random)
{
    if (board.CheckGameEnd()) return {};
    int depth = strength.depth - (random.Value() < strength.shallowerProbability);
    std::vector<ScoredColumn> moves;
    for (int column = 0; column < Connect4Board::Columns; ++column) {
        if (!board.DropCoin(Player::BLUE, column)) continue;
        moves.push_back({column, Ai::MinMax(depth, board, false)});
        board.RemoveTopCoin(column);
    }
    auto best = TakeBest(moves);
    if (random.Value() < strength.nextBestProbability && !moves.empty()) best = TakeBest(moves);
    return GetRandomElement(best, random);
}

}  // namespace lumidor::four_in_a_row
