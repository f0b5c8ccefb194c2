#include "games/board/reversi/computer_player.h"

#include <algorithm>

#include "foundation/log/timed_log.h"
#include "foundation/random_pick.h"

namespace lumidor::reversi {
namespace {

using enum AbIndexes;

// On Easy, Medium and Hard.
constexpr Experiment<std::array<int, 3>, 5> searchDepth{
    SearchDepth, {1, 2, 3}, {{1, 2, 4}, {1, 2, 4}, {1, 2, 4}, {1, 2, 3}, {2, 3, 4}}};

constexpr Experiment<float, 10> hardBestMoveProb{HardBestMoveProb,
                                                 0.96,
                                                 {1, 0.98, 0.96, 0.96, 0.96, 0.94, 0.92, 0.9, 0.88, 0.86},
                                                 "Unexpected abVal for HardBestMoveProb: {0}"};
constexpr float reductions[] = {0.03, 0.06, 0.09, 0.12, 0.15, 0.18, 0.21,
                                0.21, 0.21, 0.21, 0.24, 0.27, 0.3,  0.33};
constexpr auto complaint = "Unexpected abVal for GetBestMoveProb({1}): {0}";
constexpr Experiment mediumReduction{MediumReduction, 0.21f, reductions, complaint};
constexpr Experiment easyReduction{EasyReduction, 0.21f, reductions, complaint};

constexpr NumberExperiment easyMode{EasyDifficulty, 12};  // see ChoosingOf

int DepthOf(Difficulty difficulty, const std::vector<int>& abValues)
{
    auto depths = searchDepth.In(abValues);
    return int(difficulty) < std::ssize(depths) ? depths[int(difficulty)] : 3;
}

// One step down in difficulty.
float GetBestMoveProb(float baseProb, const Experiment<float, 14>& reduction,
                      const std::vector<int>& abValues)
{
    return baseProb - reduction.In(abValues);
}

float MediumBestMoveProb(const std::vector<int>& abValues)
{
    return GetBestMoveProb(hardBestMoveProb.In(abValues), mediumReduction, abValues);
}

float EasyBestMoveProb(const std::vector<int>& abValues)
{
    return GetBestMoveProb(MediumBestMoveProb(abValues), easyReduction, abValues);
}

float BestMoveProb(Difficulty difficulty, const std::vector<int>& abValues)
{
    if (difficulty == Difficulty::Easy) return EasyBestMoveProb(abValues);
    if (difficulty == Difficulty::Medium) return MediumBestMoveProb(abValues);
    if (difficulty != Difficulty::Hard) Enforce::Fail(Format("Unexpected difficulty: {0}", difficulty));
    return hardBestMoveProb.In(abValues);
}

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
    Enforce::Equal(moves.size(), root.GetValidMoves(root.CurrentPlayer).size());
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

Choosing ChoosingOf(float bestMoveProb, int easyDifficulty)
{
    constexpr float least = 0.05f;
    constexpr float probabilities[] = {0.5f, 0.4f, 0.3f, 0.2f, 0.12f, 0, 0.12f, 0.2f, 0.3f, 0.4f, 0.5f, 0.6f};
    if (!Enforce::GreaterThan(bestMoveProb, least)) bestMoveProb = least;
    if (easyDifficulty == -1) return {bestMoveProb};
    if (easyDifficulty >= 0 && easyDifficulty < int(std::size(probabilities)))
        return {probabilities[easyDifficulty], easyDifficulty > 5};
    Enforce::Fail(Format("SelectMove() - unexpected value for easyDifficulty:{0}", easyDifficulty));
    return easyDifficulty < 0 ? Choosing{bestMoveProb} : Choosing{0.2f, true};
}

}  // namespace

const ExperimentSet Strength::experiments{searchDepth.Retired(), hardBestMoveProb, mediumReduction,
                                          easyReduction.Retired(), easyMode};

Strength Strength::Of(Difficulty difficulty, const std::vector<int>& abValues)
{
    return {.depth = DepthOf(difficulty, abValues),
            .bestMoveProb = BestMoveProb(difficulty, abValues),
            .easyDifficulty = difficulty == Difficulty::Easy ? easyMode.In(abValues) : -1};
}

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
    Shuffle(allMoves, random);
    std::ranges::stable_sort(allMoves, std::greater(), &ScoredMove::score);
    if (worstFirst) std::ranges::reverse(allMoves);
    for (int pass = 0; pass < mostPasses; ++pass)
        for (auto& move : allMoves)
            if (random.Value() <= probability) return move.position;

    auto [score, first] = allMoves.front();
    Log::Error(Format("SelectMove() - gave up after 50 repeats, so returning first:[{0},{1} score:{2}]",
                      first.Row, first.Col, score));
    return first;
}

Position AIManager::GetRandomPositionByHighScore(const std::vector<Position>& possiblePositions)
{
    DisposableTimer timer("Reversi.GetRandomPositionByHighScore()", {.logTimeTakenAsInfo = true});
    return *std::ranges::max_element(possiblePositions.rbegin(), possiblePositions.rend(), {},
                                     BoardPositionScore);
}

}  // namespace lumidor::reversi
