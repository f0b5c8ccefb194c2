/*
 * Searches positions for the computer's move with several strategies over the same board
 * interface. Two of them return a score for each root move and leave the choice to the caller; the
 * others keep a best move themselves. The class-based searches hold hash keys and a score table as
 * members, so what one root move stores can serve the next, and later calls on the same object.
 */
#include "games/board/reversi/searches.h"

#include <algorithm>
#include <limits>

namespace lumidor::reversi {
namespace {

constexpr int lowest = std::numeric_limits<int>::min(), highest = std::numeric_limits<int>::max();

// The lowest score is its own negative.
int Negated(int score)
{
    // Negating the smallest int would overflow, which is undefined behaviour.
    return score == lowest ? lowest : -score;
}

AIGameState Passed(const AIGameState& aiGame)
{
    return {aiGame.Board, Opponent(aiGame.CurrentPlayer)};
}

// The first move with the highest score above a floor.
struct BestMove {
    int score = lowest;
    std::optional<Position> position;

    void Consider(int value, Position move)
    {
        if (value > score) *this = {value, move};
    }
};

// The first move sets alpha; a later one is first asked just whether it beats alpha. With alpha 10
// and beta 50 it is tried on 10 to 11, and a result of 11 is searched again on 11 to 50 for its
// real score.
int NegaScout(const AIGameState& aiGame, int depth, int alpha, int beta)
{
    if (depth == 0 || aiGame.IsGameOver()) return aiGame.SimpleEvaluateScore(aiGame.CurrentPlayer);
    auto search = [depth](const AIGameState& child, int low, int high) {
        // The child scores for the other side, so the bounds swap and change sign: 10 to 50
        // becomes -50 to -10.
        return Negated(NegaScout(child, depth - 1, Negated(high), Negated(low)));
    };
    auto moves = aiGame.GetValidMoves(aiGame.CurrentPlayer);
    // A pass uses up one level of depth, just as a move does.
    if (moves.empty()) return search(Passed(aiGame), alpha, beta);

    alpha = std::max(alpha, search(aiGame.MakeBotMove(moves.front()), alpha, beta));
    for (std::size_t i = 1; i < moves.size() && alpha < beta; ++i) {
        auto child = aiGame.MakeBotMove(moves[i]);
        int value = search(child, alpha, alpha + 1);
        if (alpha < value && value < beta) value = search(child, value, beta);
        alpha = std::max(alpha, value);
    }
    return alpha;
}

int CountFlippedPieces(const AIGameState& aiGame, Position pos)
{
    return int(aiGame.Board.Outflanked(pos, aiGame.CurrentPlayer).size());
}

// Both sides maximize, and nothing is ever cut off.
BestMove Minimax(const AIGameState& aiGame, int depth)
{
    // At depth 0 there is a score but no position, so a caller that wants a move needs a depth of
    // at least 1.
    if (depth == 0 || aiGame.IsGameOver()) return {aiGame.SimpleEvaluateScore(aiGame.CurrentPlayer), {}};
    BestMove best;
    for (auto move : aiGame.GetValidMoves(aiGame.CurrentPlayer))
        best.Consider(Minimax(aiGame.MakeBotMove(move), depth - 1).score, move);
    return best;
}

}  // namespace

std::vector<ScoredMove> ReversiNegamax::GetBestMove(const AIGameState& root, int depth)
{
    std::vector<ScoredMove> allMoves;
    // The window starts at -highest because a plain minus on the lowest int would overflow.
    // Siblings don't narrow it, since the caller gets a score for each move. The depth must be at
    // least 1: children get one less, and the depth test stops at exactly 0.
    for (auto move : root.GetValidMoves(root.CurrentPlayer))
        allMoves.push_back({-Negamax(root.MakeBotMove(move), depth - 1, -highest, highest), move});
    return allMoves;
}

int ReversiNegamax::Negamax(const AIGameState& aiGame, int depth, int alpha, int beta)
{
    auto hash = hash_.ComputeHash(aiGame.Board);
    if (auto known = table_.TryGet(hash, depth)) return *known;
    if (depth == 0 || aiGame.IsGameOver())
        return table_.Store(hash, aiGame.SimpleEvaluateScore(aiGame.CurrentPlayer), depth);

    auto moves = aiGame.GetValidMoves(aiGame.CurrentPlayer);
    // Without moves the score of the pass is the result and the loop is skipped. Otherwise lowest
    // is just a start value that the first move replaces.
    int best = moves.empty() ? -Negamax(Passed(aiGame), depth - 1, -beta, -alpha) : lowest;
    for (auto move : moves) {
        best = std::max(best, -Negamax(aiGame.MakeBotMove(move), depth - 1, -beta, -alpha));
        alpha = std::max(alpha, best);
        // The opponent already has a line that holds this side to beta, so further moves can't
        // matter.
        if (alpha >= beta) break;
    }
    return table_.Store(hash, best, depth);
}

std::vector<ScoredMove> ReversiMinimax::GetBestMove(const AIGameState& root, int depth, bool isMaximizing)
{
    std::vector<ScoredMove> allMoves;
    for (auto move : root.GetValidMoves(root.CurrentPlayer)) {
        auto child = root.MakeBotMove(move);
        allMoves.push_back(
            {CalculateBestMove(child, root.CurrentPlayer, depth - 1, lowest, highest, isMaximizing), move});
    }
    return allMoves;
}

// The squares come from `player`'s moves, the discs on them from the board's side to move.
int ReversiMinimax::CalculateBestMove(const AIGameState& aiGame, ReversiPlayer player, int depth, int alpha,
                                      int beta, bool isMaximizing)
{
    auto hash = hash_.ComputeHash(aiGame.Board);
    if (auto known = table_.TryGet(hash, depth)) return *known;
    if (depth == 0 || aiGame.IsGameOver()) return table_.Store(hash, aiGame.EvaluateScore(player), depth);

    int best = isMaximizing ? lowest : highest;
    for (auto move : aiGame.GetValidMoves(player)) {
        // Scores are not negated here; levels alternate between raising alpha and lowering beta.
        // If alpha is 30 from an earlier branch, a reply worth 20 brings beta to 20 and ends the
        // loop.
        if (alpha >= beta) break;
        int value = CalculateBestMove(aiGame.MakeBotMove(move), Opponent(player), depth - 1, alpha, beta,
                                      !isMaximizing);
        if (isMaximizing) {
            best = std::max(best, value);
            alpha = std::max(alpha, value);
        } else {
            best = std::min(best, value);
            beta = std::min(beta, value);
        }
    }
    return table_.Store(hash, best, depth);
}

std::optional<Position> ReversiNegaScout::GetBestMove(const AIGameState& root, int depth)
{
    BestMove best;
    for (auto move : root.GetValidMoves(root.CurrentPlayer))
        best.Consider(Negated(NegaScout(root.MakeBotMove(move), depth - 1, lowest, best.score)), move);
    return best.position;
}

std::optional<Position> ReversiBot::GetBestMove(const AIGameState& root, int depth)
{
    return Minimax(root, depth).position;
}

std::optional<Position> ReversiGreedy::GetBestMove(const AIGameState& root)
{
    // The floor of 0 rules out a move whose square costs as much as its discs bring. Three discs
    // on a square worth -20 make 280 and beat two on a square worth 70, with 270.
    BestMove best{0, {}};
    for (auto move : root.GetValidMoves(root.CurrentPlayer))
        best.Consider(BoardPositionScore(move) + 100 * CountFlippedPieces(root, move), move);
    return best.position;
}

}  // namespace lumidor::reversi
