// The five ways in which the computer can look for a move. `root` has the computer as its side to move.
//
// Those that choose a move themselves give none where every line scores lowest.
#pragma once
#include "games/board/reversi/ai_game_state.h"
#include "games/board/reversi/transposition_table.h"

namespace lumidor::reversi {

struct ScoredMove {
    int score = 0;
    Position position;
};

// Alpha-beta over the simple evaluation. The one that the game plays with.
class ReversiNegamax {
public:
    explicit ReversiNegamax(Random& random) : hash_(random) {}
    std::vector<ScoredMove> GetBestMove(const AIGameState& root, int depth);

private:
    int Negamax(const AIGameState& aiGame, int depth, int alpha, int beta);

    ReversiBotZobristHash hash_;
    ReversiBotTranspositionTable table_;
};

// Alpha-beta over the evaluation by phases.
class ReversiMinimax {
public:
    explicit ReversiMinimax(Random& random) : hash_(random) {}
    std::vector<ScoredMove> GetBestMove(const AIGameState& root, int depth, bool isMaximizing);

private:
    int CalculateBestMove(const AIGameState& aiGame, ReversiPlayer player, int depth, int alpha, int beta,
                          bool isMaximizing);

    ReversiBotZobristHash hash_;
    ReversiBotTranspositionTable table_;
};

// Tries all moves but the first with a null window.
namespace ReversiNegaScout {
std::optional<Position> GetBestMove(const AIGameState& root, int depth);
}

// Maximizes at every node: takes the move with the highest score that any line reaches.
namespace ReversiBot {
std::optional<Position> GetBestMove(const AIGameState& root, int depth);
}

// Turns over as many discs as it can, on the best square for that.
namespace ReversiGreedy {
std::optional<Position> GetBestMove(const AIGameState& root);
}

}  // namespace lumidor::reversi
