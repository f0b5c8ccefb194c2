// How the computer plays draughts: by a search of two plies, or at random.
#pragma once
#include "games/board/draughts/position.h"
#include "platform/base/random.h"

namespace lumidor::draughts {

// Counts what a move wins, with its chain followed to the end, less the opponent's best reply.
class CheckersEngine {
public:
    struct MoveWithScore {
        std::optional<Move> move;  // none: stop the chain here
        int score = 0;
    };

    explicit CheckersEngine(const Board& board) : board_(board) {}

    // One of the best. None when the chain is best stopped, or there is no move.
    std::optional<Move> GetGoodMoveForPlayer(Player player, std::optional<Vec2i> mustContinueFrom,
                                             Random& random) const;
    // All that share the best score. Never a step where there is a capture, compulsory or not.
    std::vector<MoveWithScore> GetBestMovesForPlayer(Player player, bool andFactorInResponse,
                                                     std::optional<Vec2i> mustContinueFrom = {}) const;
    int GetMoveScore(Move move, bool andFactorInResponse) const;
    int GetNonMoveScore(Player player, bool andFactorInResponse) const;

private:
    std::vector<Move> Moves(Player player, std::optional<Vec2i> mustContinueFrom) const;
    void AddMovesForSquare(Vec2i square, std::vector<Move>& moves, bool mustBeJump) const;

    Board board_;
};

struct Strength {
    float engineMoveProbability = 0;
    float crowningProbability = 0;  // that a random move is made with a man one step from its crown
};

// The next step of the side to move; none to end its turn in the middle of a chain.
std::optional<Move> ChooseMove(const Position& position, Strength strength, Random& random);
Move RandomMove(const Position& position, float crowningProbability, Random& random);

}  // namespace lumidor::draughts
