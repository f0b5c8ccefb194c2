// The computer against itself, for tests and the benchmark.
#pragma once
#include "games/board/draughts/computer_player.h"
#include "games/board/draughts/round.h"
#include "games/board/draughts/variants.h"

namespace lumidor::draughts {

inline Strength StrengthAt(Difficulty difficulty)
{
    return {Variants().EngineMoveProbability(difficulty), difficulty == Difficulty::Easy ? 0.25f : 0.75f};
}

// The winner; none where a draw could be claimed.
inline std::optional<Player> Duel(Difficulty red, Difficulty blue, Random& random, bool takesForced = true)
{
    Round round(takesForced);
    while (!round.Winner() && !round.ShouldOfferDraw(Variants().DrawMovesThreshold())) {
        auto strength = StrengthAt(round.Now().turno == Player::RED ? red : blue);
        if (auto move = ChooseMove(round.Now(), strength, random))
            round.MovePiece(*move);
        else
            round.EndTurn();
    }
    return round.Winner();
}

}  // namespace lumidor::draughts
