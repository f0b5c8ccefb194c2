/*
 * Picks the computer's move. ChooseMove settles a forced move at once and otherwise runs the
 * search named by the strength. Negamax and Minimax return every move with a score, from which
 * SelectMove draws one; the other searches name a single move themselves. If no search yields a
 * move, the square weights decide. All randomness comes from the Random passed in.
 */
#include "games/board/reversi/computer_player.h"

#include <algorithm>

#include "foundation/log/timed_log.h"
#include "foundation/random_pick.h"

namespace lumidor::reversi {
namespace {

// The search ranks and SelectMove weakens: even a deep search plays below its best when
// bestMoveProb is small or easyDifficulty is set.
std::optional<Position> GetNegamaxPosition(const AIGameState& root, const Strength& strength, Random& random)
{
    DisposableTimer timer("Reversi.GetNegamaxPosition()",
                          {.limitForWarning = 300, .logTimeTakenAsInfo = true});
    auto moves = ReversiNegamax(random).GetBestMove(root, strength.depth);
    return AIManager::SelectMove(moves, strength.bestMoveProb, strength.easyDifficulty, random);
}

std::optional<Position> GetMinimaxPosition(const AIGameState& root, const Strength& strength, Random& random)
{
    DisposableTimer timer("Reversi.GetMinimaxPosition()",
                          {.limitForWarning = 400, .logTimeTakenAsInfo = true});
    auto moves = ReversiMinimax(random).GetBestMove(root, strength.depth, true);
    // SelectMove can only draw from what it is given, so each legal move must have come back with
    // a score.
    Enforce::Equal(moves.size(), root.GetValidMoves(root.CurrentPlayer).size());
    // The -1 means that this search ignores the strength's easyDifficulty and goes by bestMoveProb
    // alone.
    return AIManager::SelectMove(moves, strength.bestMoveProb, -1, random);
}

std::optional<Position> GetNegaScoutPosition(const AIGameState& root, int depth)
{
    DisposableTimer timer("Reversi.GetNegaScoutPosition()", {.logTimeTakenAsInfo = true});
    return ReversiNegaScout::GetBestMove(root, depth);
}

std::optional<Position> GetBotPosition(const AIGameState& root, int depth)
{
    DisposableTimer timer("Reversi.GetBotPosition()", {.logTimeTakenAsInfo = true});
    return ReversiBot::GetBestMove(root, depth);
}

std::optional<Position> GetGreedyPosition(const AIGameState& root)
{
    return ReversiGreedy::GetBestMove(root);
}

// NegaScout, ReversiBot and Greedy get neither `random` nor bestMoveProb, so the weakening
// settings don't touch them. An empty result sends ChooseMove to its fallback.
std::optional<Position> Search(const AIGameState& root, const Strength& strength, Random& random)
{
    switch (strength.botType) {
        case BotType::Negamax: return GetNegamaxPosition(root, strength, random);
        case BotType::Minimax: return GetMinimaxPosition(root, strength, random);
        case BotType::NegaScout: return GetNegaScoutPosition(root, strength.depth);
        case BotType::ReversiBot: return GetBotPosition(root, strength.depth);
        case BotType::Greedy: return GetGreedyPosition(root);
    }
    return {};
}

// What an `easyDifficulty` makes of the probability, and from which end it walks the ranking.
struct Choosing {
    float probability;
    bool worstFirst = false;
};

// Turns the two settings into one chance per move. For example, 2 gives 0.3 from the best down,
// and 8 gives 0.3 from the worst up; -1 keeps bestMoveProb, but not below 0.05.
Choosing ChoosingOf(float bestMoveProb, int easyDifficulty)
{
    constexpr float least = 0.05f;
    // Indexed by easyDifficulty. The 0 at index 5 is a placeholder, as SelectMove handles that
    // value before it comes here.
    constexpr float probabilities[] = {0.5f, 0.4f, 0.3f, 0.2f, 0.12f, 0, 0.12f, 0.2f, 0.3f, 0.4f, 0.5f, 0.6f};
    if (!Enforce::GreaterThan(bestMoveProb, least)) bestMoveProb = least;
    if (easyDifficulty == -1) return {bestMoveProb};
    if (easyDifficulty >= 0 && easyDifficulty < int(std::size(probabilities)))
        return {probabilities[easyDifficulty], easyDifficulty > 5};
    Enforce::Fail(Format("SelectMove() - unexpected value for easyDifficulty:{0}", easyDifficulty));
    return easyDifficulty < 0 ? Choosing{bestMoveProb} : Choosing{0.2f, true};
}

}  // namespace

// Leaves botType at its default, so a strength made from a difficulty uses Negamax.
Strength Strength::Of(Difficulty difficulty, const Variants& variants)
{
    return {.depth = variants.SearchDepth(difficulty),
            .bestMoveProb = variants.BestMoveProb(difficulty),
            .easyDifficulty = variants.EasyDifficulty(difficulty)};
}

// Needs at least one legal move, since the fallback dereferences the best of the candidates.
Position AIManager::ChooseMove(const GameState& game, const Strength& strength, Random& random)
{
    auto candidates = game.LegalMoves();
    if (candidates.size() == 1) return candidates.front();
    auto found = Search({game.Board, game.CurrentPlayer}, strength, random);
    return found ? *found : GetRandomPositionByHighScore(candidates);
}

std::optional<Position> AIManager::SelectMove(std::vector<ScoredMove> allMoves, float bestMoveProb,
                                              int easyDifficulty, Random& random)
{
    constexpr int anyMove = 5, mostPasses = 50;
    if (allMoves.empty()) return {};
    if (easyDifficulty == anyMove) return GetRandomElement(allMoves, random).position;

    auto [probability, worstFirst] = ChoosingOf(bestMoveProb, easyDifficulty);
    // The stable sort keeps the shuffled order among equal scores, so ties fall differently from
    // draw to draw. Without the shuffle the search's own order would decide them.
    Shuffle(allMoves, random);
    std::ranges::stable_sort(allMoves, std::greater(), &ScoredMove::score);
    if (worstFirst) std::ranges::reverse(allMoves);
    // At 0.5 the first move is taken half the time, the second a quarter, and so on; after the
    // last move the walk starts again. The limit on passes bounds the loop: with two moves at
    // 0.05, all 100 draws fail in about 0.6% of cases.
    for (int pass = 0; pass < mostPasses; ++pass)
        for (auto& move : allMoves)
            if (random.Value() <= probability) return move.position;

    // The front is the worst move, not the best, when the ranking was reversed.
    auto [score, first] = allMoves.front();
    Log::Error(Format("SelectMove() - gave up after 50 repeats, so returning first:[{0},{1} score:{2}]",
                      first.Row, first.Col, score));
    return first;
}

Position AIManager::GetRandomPositionByHighScore(const std::vector<Position>& possiblePositions)
{
    DisposableTimer timer("Reversi.GetRandomPositionByHighScore()", {.logTimeTakenAsInfo = true});
    // max_element returns the first of equal maxima, so walking backwards yields the last one in
    // the list. The choice involves no chance.
    return *std::ranges::max_element(possiblePositions.rbegin(), possiblePositions.rend(), {},
                                     BoardPositionScore);
}

}  // namespace lumidor::reversi
