// Chooses the computer's move in reversi: a search ranks the moves, and a random draw may skip the best.
#pragma once
#include "games/board/reversi/game_state.h"
#include "games/board/reversi/searches.h"
#include "games/board/reversi/variants.h"

namespace lumidor::reversi {

enum class BotType { Minimax, NegaScout, ReversiBot, Greedy, Negamax };

struct Strength {
    BotType botType = BotType::Negamax;
    int depth = 1;
    float bestMoveProb = 1;
    int easyDifficulty = -1;  // how Easy picks weaker moves, see SelectMove

    static Strength Of(Difficulty difficulty, const Variants& variants = {});
};

namespace AIManager {

// A legal move for the side to move, in a game that is not over.
Position ChooseMove(const GameState& game, const Strength& strength, Random& random);

// Walks down the ranking and takes each move with the given probability. `easyDifficulty` 0 to 4 lowers that,
// 5 takes any move, and 6 to 11 begin with the worst.
std::optional<Position> SelectMove(std::vector<ScoredMove> allMoves, float bestMoveProb, int easyDifficulty,
                                   Random& random);

// The fallback: the last of the squares with the highest weight.
Position GetRandomPositionByHighScore(const std::vector<Position>& possiblePositions);

}  // namespace AIManager
}  // namespace lumidor::reversi
