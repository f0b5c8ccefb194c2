// Plays games without a table, for tests and benchmarks.
#pragma once
#include <functional>

#include "games/cards/hearts/ai/simple_players.h"

namespace lumidor::hearts {

// A seat without a computer player plays as the simple one does. `afterStep` may replace the game.
inline void PlayRound(
    HsGame& game, const std::function<void()>& afterStep = [] {})
{
    game.StartNextRound(game.NextPassRule());
    afterStep();
    game.AiPickPassCards();
    if (auto& first = game.Players[0]; !first.Ai && game.CurrentRound->HasPassing())
        first.PassCards = HsPassCards::FirstThreeOf(first.Hand);
    game.PassCards();
    afterStep();
    while (!game.CurrentRound->IsComplete()) {
        for (game.StartTrick(); !game.CurrentTrick()->IsComplete(); afterStep()) {
            game.StartPlayerTurn();
            auto& player = game.CurrentPlayer();
            game.PlayCard((player.Ai ? player.Ai : HsAi::SimpleAi)->PickCard(game, player));
        }
        game.ResolveCurrentTrick();
        afterStep();
    }
    game.ResolveCurrentRound();
    afterStep();
}

inline int RoundPoints(const HsGame& game)
{
    int sum = 0;
    for (auto& takings : game.CurrentRound->PlayerStats) sum += takings.Points();
    return sum;
}

}  // namespace lumidor::hearts
